import { NativeEventEmitter, NativeModules } from 'react-native'

/** A native module of the app's own, or nothing where the installed package lacks it. */
export const nativeModule = <T extends object>(name: string): T | undefined => NativeModules[name] ?? undefined

/** Calls back on each event of a native module, until the returned function is called. */
export function onNativeEvent<T>(name: string, event: string, listener: (value: T) => void): () => void {
  const module = NativeModules[name]
  if (!module) return () => {}
  const subscription = new NativeEventEmitter(module).addListener(event, listener as (value: unknown) => void)
  return () => subscription.remove()
}
