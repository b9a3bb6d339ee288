/*
 * Draws a device's picture as a rounded square of the given size, with the bundled default picture
 * as long as the key yields no address.
 */
import { Picture } from '@/components/basics/Picture'
import { PAGE_COLOR } from '@/components/basics/theme'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'

export function DevicePicture({ imageKey, size }: { imageKey?: string | null; size: number }) {
  const uri = usePictureUrl(imageKey, 'iot')
  return (
    <Picture
      source={uri ? { uri } : require('@/assets/pictures/device_default.png')}
      fit="contain"
      style={{ width: size, height: size, borderRadius: 8, backgroundColor: PAGE_COLOR }}
    />
  )
}
