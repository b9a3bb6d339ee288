import { showHomeScreen } from '../browser/homeScreen.web'

const handlers: (() => boolean)[] = []

/** Handlers answer newest first; one that returns true ends the press. */
export function onBackButton(handler: () => boolean): () => void {
  const entry = () => handler()
  handlers.push(entry)
  return () => {
    const index = handlers.indexOf(entry)
    if (index >= 0) handlers.splice(index, 1)
  }
}

/** Does what the back button does, but for leaving the app; gives whether anything answered. */
export const pressBackButton = () => [...handlers].reverse().some((handler) => handler())

export const leaveApp = () => showHomeScreen()

function press() {
  if (!pressBackButton()) leaveApp()
}

// The browser's back button only moves through its history, so some entries of our own lie ahead of the page;
// each step down them is a press. More are laid when the user touches the page: browsers skip those that were
// added without a touch.
const spareEntries = 6
const depth = () => Number(history.state?.backDepth ?? 0)
let lastDepth = 0

function layEntries(count = spareEntries) {
  for (let next = depth() + 1; next <= count; next++) history.pushState({ backDepth: next }, '')
  lastDepth = depth()
}

if (typeof window !== 'undefined' && typeof history !== 'undefined') {
  layEntries(1)
  window.addEventListener('pointerdown', () => layEntries(), true)
  window.addEventListener('popstate', () => {
    const now = depth()
    const back = now < lastDepth
    lastDepth = now
    if (now === 0) layEntries()
    if (back) press()
  })
  // On its way down: a text field lets no key bubble up.
  window.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape' || event.isComposing) return
      event.preventDefault()
      press()
    },
    true,
  )
}
