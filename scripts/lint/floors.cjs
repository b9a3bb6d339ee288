const { dirname, join, relative, resolve, sep } = require('node:path')

/** The floors of src/, from the ground up. */
const floors = ['assets', 'platform', 'core', 'i18n', 'services', 'store', 'components', 'screens', 'app']
const src = join(__dirname, '../../src')

const placeOf = (file) => relative(src, file).split(sep)

function faultOf([floor, subsystem], [toFloor, toSubsystem, toRoom]) {
  if (toFloor === '..') return /\.json$/.test(toSubsystem) ? undefined : 'The app holds nothing from outside src/.'
  if (floors.indexOf(toFloor) > floors.indexOf(floor)) return `"${floor}" stands below "${toFloor}", and imports nothing of it.`
  if (floor === 'screens' && toFloor === 'screens' && toSubsystem !== subsystem && toRoom !== 'shared') {
    return `"${subsystem}" may use "${toSubsystem}" only through its shared/.`
  }
}

/** A floor imports only what stands below it, and a subsystem only what another one shares, however the path is written. */
module.exports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    function judge(node) {
      // A path with a computed end is judged by its beginning.
      const path = node?.value ?? node?.quasis?.[0].value.cooked ?? node?.literal?.value
      if (typeof path !== 'string' || !/^(@\/|\.)/.test(path)) return
      const target = path.startsWith('@/') ? join(src, path.slice(2)) : resolve(dirname(context.filename), path)
      const message = faultOf(placeOf(context.filename), placeOf(target))
      if (message) context.report({ node, message })
    }
    return {
      'ImportDeclaration, ImportExpression, ExportNamedDeclaration, ExportAllDeclaration': ({ source }) => judge(source),
      TSImportType: (node) => judge(node.source ?? node.argument),
      'CallExpression[callee.name="require"]': (call) => judge(call.arguments[0]),
    }
  },
}
