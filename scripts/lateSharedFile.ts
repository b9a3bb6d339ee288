import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'

export const scripts = '_expo/static/js/web'
/** The numbers that a bundled module bears and depends on. */
export const numbersOf = (line: string) => {
  const [, id, dependencies = ''] = /,(\d+),([[{].*[\]}])?\);?$/.exec(line) ?? []
  return { id, dependencies: dependencies.replace(/"paths".*/, '').match(/(?<=[[,:])\d+/g) ?? [] }
}
/** The places, in its own list of dependencies, of what a module imports only when it is needed. */
const lateImports = (line: string) => [...line.matchAll(/\((\w+)\[(\d+)\],\1\.paths/g)].map(([, , place]) => Number(place))

/**
 * What several lazily loaded screens share lies in one file, which Expo's page loads at the start, whether a screen needs it
 * or not. This makes the page load it just before the first screen that does.
 */
export function loadSharedFileLate(folder: string) {
  const page = join(folder, 'index.html')
  const html = readFileSync(page, 'utf8')
  const [tag, shared] = /<script src="([^"]*__common[^"]*)" defer><\/script>/.exec(html) ?? []
  if (!tag || !shared) return

  const files = readdirSync(join(folder, scripts)).filter((file) => file.endsWith('.js'))
  const modules = Object.fromEntries(
    files.map((file) => [
      file,
      readFileSync(join(folder, scripts, file), 'utf8')
        .split('\n')
        .filter((line) => line.startsWith('__d(')),
    ]),
  )
  const sharedIds = new Set(modules[basename(shared)]!.map((line) => numbersOf(line).id))
  const isLateToo = Object.values(modules)
    .flat()
    .some((line) => lateImports(line).some((place) => sharedIds.has(numbersOf(line).dependencies[place])))
  if (isLateToo) {
    console.warn('A file is imported both directly and by import(): what lazily loaded screens share loads at the start.')
    return
  }

  const needing = files.filter((file) => modules[file]!.some((line) => numbersOf(line).dependencies.some((id) => sharedIds.has(id))))
  const loader = `<script>
      {
        const needing = ${JSON.stringify(needing)}
        let load
        Object.defineProperty(globalThis, '__loadBundleAsync', {
          set: (given) => (load = given),
          get: () => async (path) => {
            if (needing.some((file) => path.endsWith(file))) await load('${shared}')
            await load(path)
          },
        })
        // Fetched for later, once it takes nothing from the start.
        const prefetch = () => document.head.insertAdjacentHTML('beforeend', '<link rel="prefetch" as="script" href="${shared}">')
        addEventListener('load', () => setTimeout(prefetch, 1000))
      }
    </script>`
  writeFileSync(page, html.replace(tag, '').replace('</head>', `${loader}</head>`))
}
