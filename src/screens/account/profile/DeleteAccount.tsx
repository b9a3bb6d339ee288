/*
 * Shows what is lost with the account and deletes it behind two hurdles, a checkbox and a popup.
 * The footer button calls `ask`, which turns the user back without the tick and otherwise opens
 * the popup; its red button runs `destroy`. That sends the request, and when it succeeds ends the
 * session and leaves the main screen as the sole route. The tick is state of this screen, so it
 * has to be set again on each visit.
 */
import { type ReactNode, useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { Checkbox } from '@/components/forms/Checkbox'
import { Page } from '@/components/page/Page'
import { resetRoot } from '@/core/navigation'
import { confirm, tip } from '@/core/popup'
import { spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { deleteAccount } from '@/services/accounts'
import { dataOf } from '@/services/http/dataOf'
import { signOut } from '@/services/http/session'

import { useCoveredWork } from '../useCoveredWork'

/** Says what goes with the account, and deletes it. */
export function DeleteAccount() {
  const [agree, setAgree] = useState(false)
  const work = useCoveredWork()

  const destroy = () =>
    work(async () => {
      // What `dataOf` returns is dropped. If it or the request throws, the steps below are
      // skipped, so the user stays signed in and on this screen.
      dataOf(await deleteAccount())
      tip(translate('注销账号成功'))
      signOut()
      // One route at index 0 replaces the whole stack, so that going back can't lead to screens of
      // the account that is gone.
      resetRoot({ index: 0, routes: [{ name: 'Main' }] })
    })

  function ask() {
    // Without the tick the button is merely dimmed to half opacity and still takes presses, so the
    // refusal has to happen here.
    if (!agree) return tip(translate('请勾选同意按钮'))
    confirm({
      title: translate('确认注销'),
      message: translate('是否确定注销该账号'),
      buttons: [{ title: translate('取消') }, { title: translate('确定'), color: RED_COLOR, onPress: destroy }],
    })
  }

  // Two pieces instead of one sentence, because the name of the notice is drawn in a darker colour
  // than the words before it.
  const [agreed, notice] = spacePieces(translate('我已阅读并同意'), translate('《VESKOR注销账号重要提醒》'))
  return (
    <Page
      scrolls
      contentStyle={styles.cards}
      footerStyle={styles.foot}
      footer={
        <>
          <TrackedPressable accessibilityRole="checkbox" aria-checked={agree} onPress={() => setAgree(!agree)} style={styles.agreement}>
            <Checkbox checked={agree} size={18} wrapperStyle={styles.mark} />
            <Text style={styles.agreementText}>
              {agreed}
              <Text style={styles.notice}>{notice}</Text>
            </Text>
          </TrackedPressable>
          <Button
            title={translate('确定注销账号')}
            onPress={ask}
            track={{ eventName: '确定注销账号' }}
            wrapperStyle={{ borderRadius: 24, opacity: agree ? undefined : 0.5 }}
          />
        </>
      }
    >
      <View style={[styles.card, styles.warning]}>
        <Image source={require('@/assets/pictures/warning.png')} style={styles.sign} />
        <Text style={styles.warningText}>
          {translate(
            'Morvel平台采用统一账号，注销后Morvel旗下多项产品/服务将无法使用，例如ZerapanAPP、Dalvio APP、Dalvio小程序、智能设备等等',
          )}
        </Text>
      </View>
      <Card title={translate('注销后，您在相关产品/服务留存的信息将被清空且无法找回，具体包括：')}>
        {onePerLine(
          translate(
            '1. 个人资料、账号实名认知信息等身份信息 2. 个产品/服务的会员及权益信息 3. 业务订单和交易信息 4. 电子菜谱数据 5. 智能设备使用历史记录信息 6. 以及您在使用各个产品/服务时留存的其他信息',
          ),
        )}
      </Card>
      <Card title={translate('注意')}>
        {translate('请确保所有交易已完结且无纠纷，账号注销后因历史交易可能产生的退换货、维权相关的资金退回等权益将视做自动放弃。')}
      </Card>
    </Page>
  )
}

/**
 * The children land inside a `Text`, so they must be text, and a line break in them shows as one.
 * `onePerLine` relies on that: "1. A 2. B" becomes "1. A", a break, "2. B". It looks for a single
 * digit before the dot.
 */
const Card = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.card}>
    <Text style={styles.title}>{title}</Text>
    <Text style={styles.text}>{children}</Text>
  </View>
)

/** The numbered points of a text, each on a line of its own. */
const onePerLine = (text: string) => text.replace(/\s+(?=\d\. )/g, '\n')

const styles = StyleSheet.create({
  cards: { gap: 12, padding: 12 },
  card: { padding: 16, borderRadius: 12, backgroundColor: '#fff' },
  warning: { alignItems: 'center', gap: 12 },
  sign: { width: 48, height: 48 },
  warningText: { color: TEXT_COLOR, fontSize: 15, lineHeight: 22 },
  title: { marginBottom: 8, color: TEXT_COLOR, fontSize: 15, lineHeight: 22, fontWeight: 'bold' },
  text: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
  foot: { gap: 4, paddingTop: 4 },
  agreement: { flexDirection: 'row', gap: 8, minHeight: 44, paddingVertical: 12 },
  mark: { marginTop: 1 },
  agreementText: { flex: 1, color: SECONDARY_COLOR, fontSize: 13, lineHeight: 20 },
  notice: { color: TEXT_COLOR },
})
