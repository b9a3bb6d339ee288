/*
 * Measures how smoothly a long text streams into a recipe's editor, and how many steps of a
 * technique one keystroke draws. Both parts change the sandbox's world before they open the page
 * that shows it: the stream is set up ahead of the photo, the thirty steps ahead of their editor.
 */
import { freeText, idsOf, sendPhoto } from '../../journeys/ai/writing'
import { button } from '../../journeys/controls'
import { drawsDuring } from '../measuring/components'
import type { Measure } from '../measuring/Measure'
import { framesDuring } from '../measuring/timing'

export const measure: Measure = async ({ signedIn, sandbox }) => {
  const phone = await signedIn('noodle')
  const { page } = phone
  // A line has 30 characters with its line break, so 100 of them make the 3,000.
  const text = '下牛柳500克，加生抽15克，中速搅拌40秒至变色后转小火\n'.repeat(100)
  sandbox.world.aiStream = { pause: 33, outcome: 'whole', text }
  await phone.navigate('NaturalEditor', idsOf(phone, '麻婆豆腐'))
  await sendPhoto(phone)
  await page.getByText('图片识别中').waitFor()
  // Waiting for an element would search the slowed-down page all the while.
  const { latePercent } = await framesDuring(page, () =>
    page.waitForEvent('requestfinished', (request) => request.url().endsWith('/stream')),
  )
  await button(page, '生成中').waitFor({ state: 'hidden' })
  // A stream that lost a part would have drawn less, and its share of late frames would say
  // nothing.
  if ((await freeText(page).inputValue()) !== text) throw new Error('The text did not arrive whole')

  const technique = sandbox.world.glossary.techniques.find(({ level }) => level === 'merchant')!
  technique.steps = Array.from({ length: 30 }, () => technique.steps[0]!)
  await phone.navigate('TermEdit', { termId: technique.id, level: 'merchant' })
  const note = page.getByLabel('步骤12')
  await note.focus()
  // Cards mounted anew count like redrawn ones, and the lower limit of 1 makes a keystroke that
  // draws nothing a miss too.
  const { mounted, redrawn } = await drawsDuring(page, 'StepCard', () => note.press('a'))

  return [
    { what: 'late frames while a photo’s 3,000 characters stream in as 600 events', figure: latePercent, unit: '%', atMost: 5 },
    { what: 'steps drawn by a keystroke in a technique with 30', figure: mounted + redrawn, atLeast: 1, atMost: 1 },
  ]
}
