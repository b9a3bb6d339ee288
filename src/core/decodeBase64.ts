/** The UTF-8 text that some Base64 stands for; empty when it is none. */
export function decodeBase64(text: string): string {
  try {
    const bytes = Uint8Array.from(atob(text.trim()), (character) => character.charCodeAt(0))
    return new TextDecoder().decode(bytes)
  } catch {
    return ''
  }
}
