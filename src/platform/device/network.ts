import { addNetworkStateListener } from 'expo-network'

/** Tells of each change of the phone's network whether servers may be reached over it; gives its stop function. */
export function onNetworkChange(listener: (isOnline: boolean) => void): () => void {
  const watch = addNetworkStateListener(({ isConnected, isInternetReachable }) =>
    listener(Boolean(isConnected) && isInternetReachable !== false),
  )
  return () => watch.remove()
}
