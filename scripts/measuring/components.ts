import type { Page } from '@playwright/test'

type Fiber = {
  tag: number
  flags: number
  type: { displayName?: string; name?: string; render?: { name: string } }
  child: Fiber | null
  sibling: Fiber | null
  alternate: Fiber | null
}

/** How many, by the component's name. */
type Tally = Record<string, number>
type Drawing = { mounted: Tally; redrawn: Tally }

declare global {
  var components: { standing(): Tally; drawing?: Drawing }
}

/** Runs in the page before React does, and takes the place of its developer tools. */
export function watchComponents() {
  // Functions, classes, `forwardRef` and `memo`.
  const componentTags = [0, 1, 11, 15]
  const performedWork = 1
  const roots = new Set<{ current: Fiber }>()

  function count(tally: Tally, { tag, type }: Fiber) {
    if (!componentTags.includes(tag)) return
    const name = type.displayName ?? type.render?.name ?? type.name ?? ''
    tally[name] = (tally[name] ?? 0) + 1
  }
  function countAll(tally: Tally, fiber: Fiber) {
    count(tally, fiber)
    for (let child = fiber.child; child; child = child.sibling) countAll(tally, child)
  }
  function countChanges(drawing: Drawing, fiber: Fiber) {
    if (!fiber.alternate) return countAll(drawing.mounted, fiber)
    if (fiber.flags & performedWork) count(drawing.redrawn, fiber)
    if (fiber.child !== fiber.alternate.child) for (let child = fiber.child; child; child = child.sibling) countChanges(drawing, child)
  }

  globalThis.components = {
    standing() {
      const tally: Tally = {}
      roots.forEach((root) => countAll(tally, root.current))
      return tally
    },
  }
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
        roots.add(root)
        if (components.drawing) countChanges(components.drawing, root.current)
      },
    },
  })
}

/** How many of a component are mounted now. */
export async function mountedNow(page: Page, component: string): Promise<number> {
  const count = (await page.evaluate(() => components.standing()))[component]
  if (!count) throw new Error(`No "${component}" is mounted`)
  return count
}

/**
 * How often a component was drawn again, and how many were newly mounted, while something was done; `act` waits for its
 * own result. A name that is nowhere on the page fails, so that a renamed row can't pass as never redrawn.
 */
export async function drawsDuring(page: Page, component: string, act: () => Promise<unknown>) {
  const before = await page.evaluate(() => {
    components.drawing = { mounted: {}, redrawn: {} }
    return components.standing()
  })
  await act()
  const { mounted, redrawn } = await page.evaluate(() => {
    const { drawing } = components
    components.drawing = undefined
    return drawing!
  })
  if (!before[component] && !mounted[component]) throw new Error(`No "${component}" was on the page`)
  return { mounted: mounted[component] ?? 0, redrawn: redrawn[component] ?? 0 }
}
