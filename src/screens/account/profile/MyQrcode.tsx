/*
 * Draws the account's key as a QR code above the account's name. The key comes from the store or
 * else from the route; when neither has one, a reload button takes the place of the code and asks
 * for new tokens.
 */
import { StyleSheet, View } from 'react-native'

import { QrCode } from '@/components/basics/QrCode'
import { Text } from '@/components/basics/Text'
import { PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { showFailure } from '@/components/popups/showFailure'
import type { ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { forceRefreshAccessToken } from '@/services/http/tokens'
import { useStore } from '@/store/useStore'

/** The user's account as a QR code, for others to scan. */
export function MyQrcode({ route }: ScreenProps<'MyQrcode'>) {
  // This `userKey` is as old as the opening of the page and may be empty, so it serves as the
  // fallback.
  const { username, userKey } = route.params
  // Tokens that came without the key bring it with the next refresh.
  const text = useStore(({ app }) => app.userKey) || userKey
  // The code and its replacement both measure 200 by 200, so the name below keeps its place when
  // the key arrives.
  return (
    <View style={styles.page}>
      <CustomHeader title={translate('账号二维码')} />
      <View style={styles.card}>
        {text ? <QrCode text={text} size={200} /> : <EmptyView type="reload" onReloadPress={reload} style={styles.empty} />}
        <Text style={styles.name}>{joinPieces(translate('账号'), '：', username ?? '')}</Text>
      </View>
    </View>
  )
}

/**
 * Hands nothing back to the page: a new key gets there through the store, whose change draws the
 * page again.
 */
const reload = () => void forceRefreshAccessToken().catch(showFailure)

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', backgroundColor: PAGE_COLOR },
  card: { alignItems: 'center', gap: 24, marginTop: 48, padding: 32, borderRadius: 16, backgroundColor: '#fff' },
  empty: { flex: 0, width: 200, height: 200 },
  name: { maxWidth: 200, color: TEXT_COLOR, fontSize: 16, textAlign: 'center' },
})
