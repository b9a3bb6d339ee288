/*
 * Drives the popup list through one kind, "Confirm", and reads which titles are due. The list is
 * module state, so each step builds on the one before.
 */
import { confirm, hidePopups, popups } from './popup'
import type { Translated } from './translated'

const titles = () => popups.open().map(({ options }) => (options as { title?: string }).title)
const ask = (title: string, waits = false) => confirm({ title: title as Translated, waits })
const tell = (title: string) => ask(title, true)
const answer = () => popups.remove(popups.open()[0]!.id)

test('late results are told one by one, never in the place of a question, and end with the session', () => {
  ask('name?')
  tell('test failed')
  tell('share failed')
  expect(titles()).toEqual(['name?'])
  answer()
  expect(titles()).toEqual(['test failed'])
  // Takes the place of no waiting result: "test failed" stays in the list and is due again after
  // the answer.
  ask('signed out')
  expect(titles()).toEqual(['signed out'])
  answer()
  expect(titles()).toEqual(['test failed'])
  answer()
  expect(titles()).toEqual(['share failed'])
  // "share failed" still waits behind this question, so the empty list below shows that waiting
  // ones go too.
  ask('name?')
  hidePopups()
  expect(titles()).toEqual([])
})
