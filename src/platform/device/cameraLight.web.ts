/*
 * Asks the video track behind a camera preview whether it has a torch, and answers false without a
 * video, a track or that capability.
 */
import type { View } from 'react-native'

/** Whether the camera that a preview shows has a light. */
export async function hasCameraLight(preview: View | null): Promise<boolean> {
  const video = (preview as unknown as HTMLElement | null)?.querySelector('video')
  if (!video) return false
  // At readyState 0 the video has no metadata yet, so the answer waits for it.
  if (!video.readyState) await new Promise((resolve) => video.addEventListener('loadedmetadata', resolve, { once: true }))
  const [track] = (video.srcObject as MediaStream | null)?.getVideoTracks() ?? []
  return Boolean((track?.getCapabilities?.() as { torch?: boolean } | undefined)?.torch)
}
