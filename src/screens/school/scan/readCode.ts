type Code = {
  /** A course to open. */
  courseId?: number | string
  /** A merchant's space to join. */
  qrCodeId?: string
}

const idOf = { onlineCourse: 'courseId', spaceJoin: 'qrCodeId' } as const

type ScanPayload = { api: keyof typeof idOf; body: Code }

/** What a QR code's text asks the app for; nothing when it is none of the app's codes. */
export function readCode(text: string): Code {
  try {
    const { api, body } = JSON.parse(text.trim()) as ScanPayload
    return Object.hasOwn(idOf, api) ? { [idOf[api]]: body[idOf[api]] } : {}
  } catch {
    return {}
  }
}
