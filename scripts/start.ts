import { totalmem } from 'node:os'

import { originOf, ports } from '../sandbox/settings'
import { delay } from '../src/core/delay'
import { runWithSandbox } from './runWithSandbox'

const app = originOf(ports.app)

/** Asks for the page before the browser does, and then for one after the other of the parts that it loads when they are opened. */
async function buildAhead() {
  let page: Response | undefined
  while (!page) page = await fetch(app).catch(() => delay(200).then(() => undefined))
  const bundle = /src="([^"]*\.bundle[^"]*)"/.exec(await page.text())?.[1]?.replaceAll('&amp;', '&') ?? ''
  const code = await (await fetch(app + bundle)).text()
  for (const [, part] of code.matchAll(/"(\/[^"]*\.bundle\?platform=web[^"]*)"/g)) {
    // The answer begins when the part is built; what it holds is for the browser.
    await (await fetch(app + part)).body?.cancel()
  }
}
// The build server keeps what it has built, in the end some 3.5 GB: too much for a machine with 12 GB of memory.
// What fails to be built is told by whoever builds it.
if (totalmem() > 12.9e9) buildAhead().catch(() => {})

await runWithSandbox(
  // Else the whole network could read the source.
  ['start', '--localhost'],
  `${app}  (the first opening takes a while: the app is built then)
                Escape is the phone's back button`,
  // That a part has been built is no news.
  (line) => !/Bundled \d+ms (?!index)/.test(line),
)
