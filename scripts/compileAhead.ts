import { createHash } from 'node:crypto'
import { readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { numbersOf, scripts } from './lateSharedFile'
import { firstIdleId } from './moduleIds.cjs'

/** Smaller pieces compile no sooner: the threads then wait for each other. */
const pieceLength = 340_000
const compileWhole = '//# allFunctionsCalledOnLoad\n'

/** A bundle as several scripts: the runtime, then the modules, then the calls that start them. */
function piecesOf(bundle: string): string[] {
  const [runtime = '', ...parts] = bundle.split(/^(?=__[dr]\()/m)
  const calls = parts.filter((part) => part.startsWith('__r('))
  const pieces = [compileWhole + runtime]
  let idle = ''
  for (const module of parts.filter((part) => part.startsWith('__d('))) {
    if (Number(numbersOf(module.trimEnd()).id) >= firstIdleId) idle += module
    else if (pieces.at(-1)!.length + module.length > pieceLength) pieces.push(compileWhole + module)
    else pieces[pieces.length - 1] += module
  }
  return [...pieces, idle + calls.join('')]
}

/** Has Chromium compile what a page runs at the start beside the main thread, in pieces that its threads take side by side. */
export function compileAhead(folder: string) {
  const page = join(folder, 'index.html')
  const paths: string[] = []
  const html = readFileSync(page, 'utf8').replace(/<script src="([^"]+)" defer><\/script>/g, (_, path: string) => {
    paths.push(path)
    return ''
  })
  const bundle = paths.map((path) => `${readFileSync(join(folder, path), 'utf8')}\n`).join('')
  paths.forEach((path) => rmSync(join(folder, path)))

  const tags = piecesOf(bundle).map((piece) => {
    const path = `/${scripts}/start-${createHash('md5').update(piece).digest('hex')}.js`
    writeFileSync(join(folder, path), piece)
    return `<script src="${path}" defer fetchpriority="high"></script>`
  })
  writeFileSync(page, html.replace('</body>', `${tags.join('')}</body>`))
}
