import AsyncStorage from '@react-native-async-storage/async-storage'

/** Small values kept across restarts, each as JSON under its own key. */
export const Storage = {
  async get<T>(key: string, fallback: T = null as T): Promise<T> {
    const text = await AsyncStorage.getItem(key)
    return text === null ? fallback : JSON.parse(text)
  },
  async set(key: string, value: unknown): Promise<void> {
    const text = JSON.stringify(value)
    if (text === undefined) throw new TypeError(`The value for "${key}" has no JSON form`)
    await AsyncStorage.setItem(key, text)
  },
  remove: (key: string): Promise<void> => AsyncStorage.removeItem(key),
}
