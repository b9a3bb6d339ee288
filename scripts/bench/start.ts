/*
 * Measures how the app starts: which of its modules are evaluated before the first tab, how long
 * that tab takes compared with an empty page, and how large the Android bundle is. The modules are
 * noted in the page by a wrapper around Metro's `__d`, and the source maps of the web build turn
 * their ids into file names. The timed starts use phones of their own and alternate with the empty
 * page, so that a busy spell of the machine touches both.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { SourceMap } from 'node:module'
import { join } from 'node:path'

import type { Bench, Measure } from '../measuring/Measure'
import { median, slowDown } from '../measuring/timing'

/**
 * Declares a type only: the array itself is created in the page by `noteEvaluations`, and Node has
 * none.
 */
declare global {
  var evaluated: number[]
}

export const measure: Measure = async (bench) => {
  const modules = await modulesBeforeFirstTab(bench)
  console.log(`Evaluated before the first tab: ${modules.join(' ')}`)
  const app: number[] = []
  const empty: number[] = []
  for (let run = 0; run < 3; run++) {
    app.push(await timeToText(await bench.newPhone(), '首页'))
    empty.push(await timeToText(await bench.newPhone('empty'), 'empty'))
  }
  const megabytes = async (build: 'android') =>
    filesOf(await bench.folderOf(build)).reduce((sum, file) => sum + statSync(file).size, 0) / 1e6
  return [
    { what: "the app's own modules evaluated before the first tab of a signed-in user", figure: modules.length, atMost: 150 },
    { what: 'the first tab shows', figure: median(app), unit: 'ms' },
    { what: 'times as long as an empty page', figure: median(app) / median(empty) },
    { what: 'Android bundle', figure: await megabytes('android'), unit: 'MB' },
  ]
}

type NewPhone = Awaited<ReturnType<Bench['newPhone']>>

/**
 * The listing goes through all depths and names folders too, which the last filter drops.
 */
const filesOf = (build: string) =>
  readdirSync(join(build, '_expo'), { recursive: true, encoding: 'utf8' })
    .map((file) => join(build, '_expo', file))
    .filter((file) => statSync(file).isFile())

/** Opens the app and gives the value of an expression in the frame that first shows a text. */
async function whenShown<T>({ page, address }: NewPhone, text: string, expression: string): Promise<T> {
  // An init script runs before the page's own scripts, so the observer misses nothing. The text
  // goes in as a quoted literal, while the expression goes in as code and is evaluated in the
  // page.
  await page.addInitScript(`new MutationObserver((_, watcher) => {
    if (!document.getElementById('root')?.textContent.includes(${JSON.stringify(text)})) return
    watcher.disconnect()
    requestAnimationFrame(() => console.info('shown ' + JSON.stringify(${expression})))
  }).observe(document, { childList: true, subtree: true })`)
  // The page tells by itself: asking it would run Playwright's own scripts there, slowed down too, in the time measured.
  const [shown] = await Promise.all([page.waitForEvent('console', (line) => line.text().startsWith('shown ')), page.goto(address)])
  // "shown [3,7]" becomes the list of 3 and 7, so the expression must have a value that JSON can
  // hold.
  return JSON.parse(shown.text().slice('shown '.length))
}

async function timeToText(phone: NewPhone, text: string) {
  await phone.keep({ HAS_ACCEPT_KEY: true })
  await slowDown(phone.page)
  return whenShown<number>(phone, text, 'performance.now()')
}

async function modulesBeforeFirstTab({ newPhone, folderOf }: Bench): Promise<string[]> {
  const phone = await newPhone()
  await phone.openSignedIn('noodle')
  // `whenShown` loads the page anew, and what is only in memory is lost by that; the user has to
  // be in localStorage first.
  await phone.page.waitForFunction(() => localStorage.getItem('root')?.includes('noodle'))
  await phone.page.addInitScript(noteEvaluations)
  const ids = await whenShown<number[]>(phone, '首页', 'evaluated')
  const files = moduleFiles(await folderOf('web'))
  // "/src/pages/Home.tsx" becomes "pages/Home". Modules from other folders and ids without a file
  // give an empty list, which `flatMap` leaves out.
  const own = ids.flatMap((id) => files.get(id)?.match(/^\/src\/(.*)\.tsx?$/)?.[1] ?? [])
  if (!own.length) throw new Error('No module was found in the source maps; a ready build needs --source-maps')
  return own.sort()
}

/** Runs in the page. Metro hands each module to `__d`, as a function that it calls when the module is first required. */
function noteEvaluations() {
  type Define = (factory: (...values: unknown[]) => void, id: number, ...rest: unknown[]) => void
  let define: Define | undefined
  const noting: Define = (factory, id, ...rest) =>
    define!(
      (...values) => {
        // Noted as the factory is called and not as the module is defined, so a module that is
        // never required stays out.
        evaluated.push(id)
        factory(...values)
      },
      id,
      ...rest,
    )
  globalThis.evaluated = []
  // Reading `__d` gives undefined until Metro has set its own function; from then on each
  // definition goes through `noting`, which passes it on.
  Object.defineProperty(globalThis, '__d', { get: () => define && noting, set: (metros) => (define = metros) })
}

/** The file of each module of a browser build, by its id. */
function moduleFiles(build: string): Map<number, string> {
  const files = new Map<number, string>()
  for (const file of filesOf(build).filter((name) => name.endsWith('.js.map'))) {
    const map = new SourceMap(JSON.parse(readFileSync(file, 'utf8')))
    readFileSync(file.replace(/\.map$/, ''), 'utf8')
      .split('\n')
      .forEach((line, index) => {
        // A line such as "},42,[1,2]);" closes module 42, and the map tells from which file the
        // start of that line comes.
        const id = line.match(/^\},(\d+),[[{]/)?.[1]
        const entry = id && map.findEntry(index, 0)
        // `findEntry` gives an empty object where nothing is mapped, which is why the property is
        // looked for.
        if (entry && 'originalSource' in entry) files.set(Number(id), entry.originalSource)
      })
  }
  return files
}
