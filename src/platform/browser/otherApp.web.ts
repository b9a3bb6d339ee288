import { onBackButton } from '../device/backButton.web'

/** Shows another app of the phone over this one, which is in the background until the returned function, or back, closes it. */
export function showOtherApp(page: HTMLElement): () => void {
  const setVisible = (state: DocumentVisibilityState) => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  const close = () => {
    stopListening()
    page.remove()
    setVisible('visible')
    // Removes the played value, so that the browser's own `visibilityState` counts again.
    delete (document as { visibilityState?: unknown }).visibilityState
  }
  const stopListening = onBackButton(() => {
    close()
    return true
  })
  document.body.append(page)
  setVisible('hidden')
  return close
}
