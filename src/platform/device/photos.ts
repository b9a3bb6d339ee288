import type { ImagePickerAsset } from 'expo-image-picker'

import type { Photo } from '../contracts'

/** Lets the user choose a picture; nothing when the user gives up. */
export async function pickPhoto(): Promise<Photo | undefined> {
  const { launchImageLibraryAsync } = await import('expo-image-picker')
  // The picker fails only when it can't read the chosen file as a picture.
  const unreadable = { assets: [{ uri: '', width: 0, height: 0 } as ImagePickerAsset] }
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'] }).catch(() => unreadable)
  const photo = assets?.[0]
  return (
    photo && {
      uri: photo.uri,
      name: photo.fileName ?? photo.uri,
      type: photo.mimeType ?? '',
      width: Math.max(0, photo.width),
      height: Math.max(0, photo.height),
      bytes: photo.fileSize ?? 0,
    }
  )
}
