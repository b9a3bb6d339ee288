/** Phones have neither a mouse wheel nor arrow keys. */
export const onSteps = (_view: unknown, _step: (rows: number) => void) => () => {}
