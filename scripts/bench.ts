/*
 * Runs the chosen measures and prints their figures beside the limits wanted of them. Names from
 * the command line are checked before anything is measured; each measure is then imported and run,
 * and its rows become lines that are printed together at the end. One that throws gets a FAILED
 * line and sets the exit code while the others still run, whereas a missed limit is only marked in
 * the table.
 */
import { readdirSync } from 'node:fs'
import { parse } from 'node:path'

import type { Measure, Row } from './measuring/Measure'
import { folderOf, runMeasure } from './measuring/runMeasure'
import { SLOW_DOWN } from './measuring/timing'

// `bench.ts [name…]`: the measures of these files in scripts/bench, or all of them.
const known = readdirSync('scripts/bench').map((file) => parse(file).name)
const asked = process.argv.slice(2)
const unknown = asked.find((name) => !known.includes(name))
if (unknown) {
  console.error(`There is no measure "${unknown}"; there are: ${known.join(', ')}`)
  process.exit(1)
}

/**
 * A limit left out becomes an infinity and stays out of the wanted column. The unrounded figure is
 * what counts: 1.004 with at most 1 is shown as 1 and still MISSED.
 */
function lineOf({ what, figure, unit = '', atMost = Infinity, atLeast = -Infinity }: Row) {
  const wanted = [atLeast > -Infinity && `at least ${atLeast}`, atMost < Infinity && `at most ${atMost}`].filter(Boolean).join(', ')
  const shown = Number(figure.toFixed(figure < 10 ? 2 : 0))
  const isMet = figure >= atLeast && figure <= atMost
  return `  ${String(shown).padStart(7)} ${unit.padEnd(3)} ${wanted.padEnd(13)} ${(isMet ? '' : 'MISSED').padEnd(6)}  ${what}`
}

// Awaited before the first clock starts, so this is not part of the seconds noted for a measure.
if (!asked.length) await Promise.all((['web', 'kit', 'empty', 'android'] as const).map(folderOf))

const lines = [`\nWith the processor slowed down ${SLOW_DOWN} times:\n\n   figure     wanted`]
// One after the other: side by side they would slow each other down.
for (const name of asked.length ? asked : known) {
  console.log(`Measuring ${name}`)
  const start = Date.now()
  try {
    const { measure }: { measure: Measure } = await import(`./bench/${name}.ts`)
    const rows = await runMeasure(measure)
    lines.push(`${name} (${Math.round((Date.now() - start) / 1000)} s)`, ...rows.map(lineOf))
  } catch (failure) {
    console.error(failure)
    lines.push(`${name} FAILED: ${String(failure).split('\n')[0]}`)
    process.exitCode = 1
  }
}
console.log(lines.join('\n'))
