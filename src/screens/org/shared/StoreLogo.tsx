import { StyleSheet } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { generateQiNiuFullUrl } from '@/services/fileStorage'

const SIZE = 44

/** A store's own picture, by its key on object storage, else a shop's sign. */
export function StoreLogo({ logo }: { logo?: string | null }) {
  const uri = generateQiNiuFullUrl(logo, { mode: 1, width: SIZE, height: SIZE })
  return <Picture source={uri ? { uri } : require('@/assets/pictures/store_default.png')} style={styles.logo} />
}

const styles = StyleSheet.create({ logo: { width: SIZE, height: SIZE, borderRadius: 8 } })
