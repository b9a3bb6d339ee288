/*
 * Brings push notifications of both platforms into one shape and passes them, like push messages,
 * to a focused screen.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'

import { OS } from '@/platform/device/os'
import { NativeALiYunPushManager } from '@/platform/vendors/push'

export type PushNotice = { title?: string; content?: string }

type IosNotification = { dic?: { aps?: { alert?: { title?: string; body?: string } } } }

/**
 * Android has both texts at the top level, other systems under `dic.aps.alert`; where that path
 * breaks off, both fields are undefined.
 */
function toNotice(notification: unknown): PushNotice {
  if (OS === 'android') {
    const { title, content } = notification as PushNotice
    return { title, content }
  }
  const alert = (notification as IosNotification).dic?.aps?.alert
  return { title: alert?.title, content: alert?.body }
}

export function tellsOfNewCourse({ content }: PushNotice): boolean {
  try {
    // Absent or empty content makes `JSON.parse` throw and so gives false; the JSON text "null"
    // gets there through `?.`.
    return JSON.parse(content ?? '')?.api === 'online-course-service.newCourse'
  } catch {
    // Plain text is for the user, not for the app.
    return false
  }
}

/** Hands every push message and notification to the callback while the screen has the focus. */
export function usePushListener(callback: (push: PushNotice) => void) {
  // Keeps the first render's callback, so a new inline function does not subscribe again; values
  // it closes over stay those of that render.
  const [first] = useState(() => callback)
  useFocusEffect(
    useCallback(() => {
      const subscriptions = [
        NativeALiYunPushManager?.onAliyunPushMessageListener((message) => first(message as PushNotice)),
        NativeALiYunPushManager?.onAliyunPushNotiListener((notification) => first(toNotice(notification))),
      ]
      // Runs when the focus goes or the screen unmounts; without the native module the entries are
      // undefined.
      return () => subscriptions.forEach((subscription) => subscription?.remove())
    }, [first]),
  )
}
