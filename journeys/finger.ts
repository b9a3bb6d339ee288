import type { Page } from '@playwright/test'

type Point = { x: number; y: number }

/** A finger that goes down at a point, passes through others in the given time, in milliseconds, and lifts, perhaps after a look. */
export async function drag(page: Page, from: Point, to: Point | Point[], time = 160, look?: () => Promise<unknown>) {
  const finger = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints })
  const stops = [from, ...[to].flat()]
  const steps = Math.max(1, Math.round(time / 16 / (stops.length - 1)))
  // The finger doesn't wait for the page.
  const moves = [touch('touchStart', from)]
  for (const [index, stop] of stops.slice(1).entries()) {
    const last = stops[index]!
    for (let step = 1; step <= steps; step++) {
      await new Promise((resolve) => setTimeout(resolve, 16))
      moves.push(touch('touchMove', { x: last.x + ((stop.x - last.x) * step) / steps, y: last.y + ((stop.y - last.y) * step) / steps }))
    }
  }
  await Promise.all(moves)
  await look?.()
  await touch('touchEnd')
  await finger.detach()
}
