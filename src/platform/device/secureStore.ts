/*
 * Keeps texts by key in the system's protected store; reading an absent key gives null.
 */
import * as SecureStore from 'expo-secure-store'

export const secureStore = {
  read: (key: string): Promise<string | null> => SecureStore.getItemAsync(key),
  write: (key: string, text: string): Promise<void> => SecureStore.setItemAsync(key, text),
  remove: (key: string): Promise<void> => SecureStore.deleteItemAsync(key),
}
