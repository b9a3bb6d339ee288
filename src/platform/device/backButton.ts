import { BackHandler } from 'react-native'

/** Handlers answer newest first; one that returns true ends the press. */
export function onBackButton(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
  return () => subscription.remove()
}

export const leaveApp = () => BackHandler.exitApp()
