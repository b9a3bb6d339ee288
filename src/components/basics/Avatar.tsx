import { Image } from 'react-native'

import { getFullImageUrl } from '@/core/pictureUrl'

/** The user's own picture, by its key on object storage, else a cook's. */
export const Avatar = ({ logo, size }: { logo?: string | null; size: number }) => (
  <Image
    source={logo ? { uri: getFullImageUrl(logo) } : require('@/assets/pictures/avatar_default.png')}
    style={{ width: size, height: size, borderRadius: size / 2 }}
  />
)
