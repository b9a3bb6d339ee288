import { Image } from 'react-native'

import { usePictureUrl } from '../hooks/usePictureUrl'

/** The user's own picture, by its key on object storage, else a cook's. */
export function Avatar({ logo, size }: { logo?: string | null; size: number }) {
  const uri = usePictureUrl(logo)
  return (
    <Image
      source={uri ? { uri } : require('@/assets/pictures/avatar_default.png')}
      style={{ width: size, height: size, borderRadius: size / 2 }}
    />
  )
}
