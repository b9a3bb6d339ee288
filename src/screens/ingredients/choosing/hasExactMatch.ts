/** Whether there is nothing to create: the keyword is empty, or a row bears it already. */
export const hasExactMatch = <Row>(rows: readonly Row[], field: keyof Row, keyword: string): boolean =>
  !keyword || rows.some((row) => row[field] === keyword)
