/*
 * Looks for texts that can not be read whole, in every piece of the kit, in three languages and at
 * two widths. findCut runs inside the page and returns a line for each fault, so an empty list
 * means that all is well. The second group of tests does the same for what the buttons of some
 * pieces open, pressing them one by one.
 */
import { readdirSync } from 'node:fs'

import type { Page } from '@playwright/test'

import { atOnce } from '../controls'
import { expect, type OpenPiece, test } from '../phone'

/**
 * Read from the folder, so a new piece is tested without being listed here. The path is relative
 * to the directory the tests are started from.
 */
const pieces = readdirSync('kit/pieces').map((file) => file.replace('.tsx', ''))
/** Each of their buttons opens a piece of the kit over the screen. */
const lists = ['ActionSheets', 'ConfirmInput', 'Dialogs', 'Pickers', 'Sheets']

/** Opens a piece, and gives what comes in slowly its time. */
async function openWhole(page: Page, openPiece: OpenPiece, piece: string, language: string) {
  await openPiece(piece, language)
  await page.clock.runFor(500)
}

/** The texts of which a part is cut away, or lies under another text. */
const findCut = (page: Page) =>
  page.evaluate(() => {
    const found = new Set<string>()
    const shown: { text: string; element: Element; left: number; right: number; top: number; bottom: number }[] = []
    for (const element of Array.from(document.querySelectorAll('body *'))) {
      // Only elements with text of their own count, otherwise each text would be found again in
      // all its ancestors.
      const words = Array.from(element.childNodes).filter((node) => node.nodeType === Node.TEXT_NODE && node.textContent!.trim())
      if (!words.length || !element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue
      // The range measures the words themselves, which may be wider or higher than the element's
      // box.
      const range = document.createRange()
      range.setStartBefore(words[0]!)
      range.setEndAfter(words.at(-1)!)
      let { left, right, top, bottom } = range.getBoundingClientRect()
      // Gives null for a point outside the window, so texts scrolled out of sight are skipped
      // below.
      const atPoint = document.elementFromPoint((left + right) / 2, (top + bottom) / 2)
      // Tips lie over everything, but take no finger.
      if (!element.contains(atPoint) && element.role !== 'alert') continue

      const text = element.textContent!
      for (let around: Element | null = element; around; around = around.parentElement) {
        const { overflowX, overflowY } = getComputedStyle(around)
        if (overflowX === 'visible') continue
        const frame = around === document.documentElement ? new DOMRect(0, 0, innerWidth, innerHeight) : around.getBoundingClientRect()
        if (overflowX === 'hidden' && (left < frame.left - 1 || right > frame.right + 1)) found.add(`${text}: too long`)
        if (overflowY === 'hidden' && (top < frame.top - 2 || bottom > frame.bottom + 2)) found.add(`${text}: too high`)
        // From here outwards only the part that this frame leaves visible counts. A row half
        // scrolled out of a list is thus not blamed on a frame around the list.
        left = Math.max(left, frame.left)
        right = Math.min(right, frame.right)
        top = Math.max(top, frame.top)
        bottom = Math.min(bottom, frame.bottom)
      }
      for (const other of shown) {
        const width = Math.min(right, other.right) - Math.max(left, other.left)
        const height = Math.min(bottom, other.bottom) - Math.max(top, other.top)
        // Line boxes may touch a little: an overlap of 40 by 3 pixels passes, 40 by 4 is reported.
        // Text inside an element that has text itself is no overlap.
        if (width > 2 && height > 3 && !other.element.contains(element)) found.add(`${text}: over ${other.text}`)
      }
      shown.push({ text, element, left, right, top, bottom })
    }
    return [...found]
  })

test.use({ viewport: { width: 360, height: 780 } })

for (const language of ['zh', 'en', 'de']) {
  for (const width of [360, 430]) {
    test(`on a phone ${width} wide every text of the kit can be read whole: ${language}`, async ({ page, openPiece }) => {
      test.slow()
      await page.clock.install()
      await page.setViewportSize({ width, height: 780 })
      for (const piece of pieces) {
        await openWhole(page, openPiece, piece, language)
        // A soft check notes the failure and goes on, so one run names all the pieces at fault.
        expect.soft(await findCut(page), piece).toEqual([])
      }
    })
  }
}

for (const piece of lists) {
  test(`so can those of what opens over a screen, in the language of the longest words: ${piece}`, async ({ page, openPiece }) => {
    await page.clock.install()
    await openWhole(page, openPiece, piece, 'de')
    const buttons = page.getByRole('button')
    for (let index = (await buttons.count()) - 1; index >= 0; index--) {
      await atOnce(page, async () => {
        await buttons.nth(index).tap()
        await page.clock.runFor(600)
        expect.soft(await findCut(page), `${piece}, button ${index + 1}`).toEqual([])
      })
      // What the button opened covers the others, so the piece is opened afresh before the next.
      await openWhole(page, openPiece, piece, 'de')
    }
  })
}
