/**
 * Builds the HTML of a shared report from a payload that already holds labels and formatted
 * figures. Metrics become a grid of blocks and the detail rows a table, both put together as
 * strings and set into one template with its styles inline. Each value from the payload passes
 * through element, which escapes it, so new values should take the same way.
 */
type Shown = string | number | boolean | null | undefined

export type ReportSharePayload = {
  reportId: string | number
  reportName: string
  displayTime?: Shown
  orgName?: Shown
  metrics: { label: Shown; value: Shown; trendText: Shown }[]
  detailTabLabel?: Shown
  tableColumns: { key: string; label: Shown }[]
  tableRows: Record<string, Shown>[]
}

/**
 * Has to cover exactly the marks in the pattern of element, which looks up each match here without
 * a fallback.
 */
const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }

/**
 * Null and undefined leave the element empty, while 0 and false are written out. All marks are
 * replaced in a single pass, so the ampersand of a new entity isn't escaped again. The tag itself
 * is inserted as it is and must come from the code.
 */
const element = (tag: string, value: Shown) => `<${tag}>${String(value ?? '').replace(/[&<>"']/g, (mark) => entities[mark]!)}</${tag}>`

const styleSheet = `
  body { margin: 0; background: #f5f6f8; color: #2c2f34; font: 14px/1.5 system-ui, sans-serif }
  main { max-width: 750px; margin: 0 auto; padding: 12px; box-sizing: border-box }
  section { margin-bottom: 12px; padding: 14px; border: 1px solid #e5e5e5; border-radius: 12px; background: #fff }
  header { display: flex; align-items: baseline; justify-content: space-between; gap: 12px }
  h1 { margin: 0; font-size: 18px }
  h2 { margin: 4px 0 12px; color: #1a73e8; font-size: 14px; font-weight: 500 }
  time { color: #7b8794 }
  ul { display: grid; grid-template-columns: repeat(4, minmax(0, 1fr)); gap: 1px; margin: 0; padding: 0; background: #e5e5e5 }
  li { display: grid; padding: 10px 2px; background: #fff; font-size: 12px; text-align: center; overflow-wrap: anywhere }
  strong { font-size: 17px }
  small { min-height: 1.5em; color: #22b24b; font-size: 11px }
  table { width: 100%; font-size: 13px; table-layout: fixed; border-collapse: collapse }
  th, td { padding: 6px; border: 1px solid #e5e5e5; text-align: left; overflow-wrap: anywhere }
  th { background: #f5f6f8 }
`

/** A report as one web page that needs nothing else. */
export function buildDataReportShareHtml(payload?: ReportSharePayload | null): string {
  // An id of 0 or an empty name is refused like a missing payload.
  if (!payload?.reportId || !payload.reportName) throw new Error('invalid report share payload')
  const { reportName, displayTime, orgName, metrics, detailTabLabel, tableColumns, tableRows } = payload
  const blocks = metrics.map(
    ({ label, value, trendText }) => `<li>${element('span', label)}${element('strong', value)}${element('small', trendText)}</li>`,
  )
  // The columns set the order of the cells. A row without a value for a column still gets an empty
  // cell, which keeps the later ones under their headings.
  const rows = tableRows.map((row) => `<tr>${tableColumns.map(({ key }) => element('td', row[key])).join('')}</tr>`)
  return `<!DOCTYPE html>
<html lang="zh-CN">
<head>
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
${element('title', reportName)}
<style>${styleSheet}</style>
</head>
<body>
<main>
<section>
<header>${element('h1', reportName)}${element('time', displayTime)}</header>
${element('h2', orgName)}
<ul>${blocks.join('')}</ul>
</section>
<section>
${element('h2', detailTabLabel)}
<table>
<thead><tr>${tableColumns.map(({ label }) => element('th', label)).join('')}</tr></thead>
<tbody>${rows.join('\n')}</tbody>
</table>
</section>
</main>
</body>
</html>`
}
