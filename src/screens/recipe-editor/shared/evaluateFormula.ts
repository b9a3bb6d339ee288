const TOKEN = /(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?|\S/gi

/**
 * The value of an arithmetic expression in N; none for any other text. Formulas are the server's text, so they are read here and
 * never run as code.
 */
export function evaluateFormula(formula: string, N: number): number | undefined {
  const tokens = formula.match(TOKEN) ?? []
  let next = 0
  const take = (...wanted: string[]) => (wanted.includes(tokens[next] ?? '') ? tokens[next++] : undefined)

  function sum(): number {
    let value = product()
    for (let operator; (operator = take('+', '-'));) value = operator === '+' ? value + product() : value - product()
    return value
  }
  function product(): number {
    let value = factor()
    for (let operator; (operator = take('*', '/'));) value = operator === '*' ? value * factor() : value / factor()
    return value
  }
  function factor(): number {
    const sign = take('+', '-') === '-' ? -1 : 1
    if (take('N')) return sign * N
    if (!take('(')) return sign * Number(tokens[next++])
    const inner = sum()
    return take(')') ? sign * inner : NaN
  }

  const value = sum()
  return next === tokens.length && Number.isFinite(value) ? value : undefined
}
