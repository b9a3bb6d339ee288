import { BackHandler } from 'react-native'

const handlers = new Set<() => boolean>()

/** Handlers answer newest first; one that returns true ends the press. */
export function onBackButton(handler: () => boolean): () => void {
  const entry = () => handler()
  const subscription = BackHandler.addEventListener('hardwareBackPress', entry)
  handlers.add(entry)
  return () => {
    subscription.remove()
    handlers.delete(entry)
  }
}

/** Does what the back button does, but for leaving the app; gives whether anything answered. */
export const pressBackButton = () => [...handlers].reverse().some((handler) => handler())

export const leaveApp = () => BackHandler.exitApp()
