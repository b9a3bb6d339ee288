const { existsSync } = require('node:fs')
const { join } = require('node:path')

/** A Babel plugin for the browser's build: each picture that has larger sizes is required through `forThisScreen`. */
module.exports = ({ template }) => ({
  visitor: {
    CallExpression: {
      exit(call) {
        const name = call.get('callee').isIdentifier({ name: 'require' }) && call.node.arguments[0]?.value?.match(/^@\/(.*)\.png$/)?.[1]
        if (!name || !existsSync(join(__dirname, `../src/${name}@3x.png`))) return
        if (call.parent.callee?.property?.name === 'forThisScreen') return
        call.replaceWith(template.expression.ast`require('@/platform/browser/forThisScreen.web').forThisScreen(${call.node})`)
      },
    },
  },
})
