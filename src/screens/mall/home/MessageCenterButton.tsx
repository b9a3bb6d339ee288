import { useEffect, useEffectEvent } from 'react'
import { StyleSheet } from 'react-native'

import { Badge } from '@/components/basics/Badge'
import { Icon } from '@/components/basics/Icon'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useLoad } from '@/components/hooks/useLoad'
import { dayjs } from '@/core/dates'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { queryMessageCenterUnreadCount } from '@/services/messages'
import { useMerchantId } from '@/store/useMerchantId'

/** Leads to the merchant's reports, and tells how many are unread. They are counted anew whenever `pulls` grows. */
export function MessageCenterButton({ pulls }: { pulls: number }) {
  const merchantId = useMerchantId()
  const { data, failed, reload } = useLoad(countUnreadOfLastYear, merchantId, { ready: merchantId !== '', onReturn: true, tell: 'quiet' })
  const countAnew = useEffectEvent(reload)
  useEffect(() => {
    if (pulls) void countAnew()
  }, [pulls])

  const count = (!failed && data?.count) || 0
  useEffect(() => {
    dispatch({ type: 'app/updateState', payload: { reportUnread: count > 0 } })
  }, [count, data])

  return (
    <TrackedTouchable accessibilityLabel={translate('消息中心')} onPress={openMessages} style={styles.button}>
      <Icon name="bell" size={24} />
      <Badge count={count} style={styles.count} />
    </TrackedTouchable>
  )
}

function countUnreadOfLastYear(merchantId: string) {
  const to = dayjs().endOf('day')
  return queryMessageCenterUnreadCount({ merchantId, from: to.subtract(1, 'year').startOf('day').valueOf(), to: to.valueOf() })
}

const openMessages = () => navigate('MessageCenter')

const styles = StyleSheet.create({
  button: { width: 44, height: 44, marginRight: -6, alignItems: 'center', justifyContent: 'center' },
  count: { position: 'absolute', top: 2, right: -4 },
})
