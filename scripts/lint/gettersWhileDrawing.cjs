const isFunction = ({ type }) => /^(FunctionDeclaration|FunctionExpression|ArrowFunctionExpression)$/.test(type)
const runsAtOnce = /^(map|flatMap|filter|find|findLast|findIndex|some|every|forEach|reduce|sort|toSorted|from)$/

/** What a function is called: by itself, or by the variable, property or attribute that holds it. */
function nameOf({ id, parent }) {
  if (id) return id.name
  if (parent.type === 'JSXExpressionContainer') return parent.parent.name?.name
  if (parent.type === 'CallExpression' && /^(memo|forwardRef)$/.test(parent.callee.name)) return parent.parent.id?.name
  return parent.id?.name ?? parent.key?.name
}

/**
 * The React Compiler remembers what was computed while drawing, so a value that a getter reads from the store there goes
 * stale. The option names the getters, each with the hook to take instead. Helpers are followed within their file.
 */
module.exports = {
  meta: { type: 'problem', schema: [{ type: 'object', additionalProperties: { type: 'string' } }] },
  create(context) {
    const hookFor = new Map(Object.entries(context.options[0]))
    const { sourceCode } = context

    /** Whether the function that this name or expression stands for is run by the drawing. */
    function isRunWhileDrawing(use, seen) {
      const { parent } = use
      if (parent.type === 'JSXExpressionContainer') return /^render/.test(parent.parent.name?.name)
      if (parent.type !== 'CallExpression') return false
      const isRun = parent.callee === use || runsAtOnce.test(parent.callee.property?.name)
      return isRun && isInDrawing(parent, seen)
    }

    function isInDrawing(node, seen) {
      const around = sourceCode.getAncestors(node).findLast(isFunction)
      if (!around || around.async || seen.has(around)) return false
      seen.add(around)
      if (/^([A-Z]|use[A-Z]|render[A-Z])/.test(nameOf(around) ?? '') || isRunWhileDrawing(around, seen)) return true
      const declaration = around.type === 'FunctionDeclaration' ? around : around.parent
      if (declaration !== around && declaration.type !== 'VariableDeclarator') return false
      const [variable] = sourceCode.getDeclaredVariables(declaration)
      return variable?.references.some(({ identifier }) => isRunWhileDrawing(identifier, seen)) ?? false
    }

    return {
      ImportSpecifier(specifier) {
        const getter = specifier.imported.name
        if (!hookFor.has(getter)) return
        for (const { identifier } of sourceCode.getDeclaredVariables(specifier)[0].references) {
          if (isRunWhileDrawing(identifier, new Set())) {
            context.report({ node: identifier, message: `What ${getter} gives while drawing goes stale: take ${hookFor.get(getter)}.` })
          }
        }
      },
    }
  },
}
