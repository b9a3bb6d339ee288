import { originOf, ports } from '../sandbox/settings'
import { delay } from '../src/core/delay'
import { runWithSandbox } from './runWithSandbox'

const app = originOf(ports.app)

/** Asks for the page before the browser does, and then for all that it loads later: what has been built once comes quickly. */
async function buildAhead() {
  const read = (path: string) => fetch(app + path).then((answer) => answer.text())
  let page: string | undefined
  while (!page) page = await read('/').catch(() => delay(200).then(() => undefined))
  const bundle = /src="([^"]*\.bundle[^"]*)"/.exec(page)?.[1]?.replaceAll('&amp;', '&') ?? ''
  await read(bundle)
  await read(bundle.replace('lazy=true', 'lazy=false'))
}
// A build that fails is told by whoever builds.
buildAhead().catch(() => {})

await runWithSandbox(
  // Else the whole network could read the source.
  ['start', '--localhost'],
  `${app}  (the first opening takes a while: the app is built then)
                Escape is the phone's back button`,
)
