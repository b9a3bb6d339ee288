/** Browsers have no protected store: a plain one serves development. */
const name = (key: string) => `secure:${key}`

export const secureStore = {
  read: async (key: string): Promise<string | null> => localStorage.getItem(name(key)),
  write: async (key: string, text: string): Promise<void> => localStorage.setItem(name(key), text),
  remove: async (key: string): Promise<void> => localStorage.removeItem(name(key)),
}
