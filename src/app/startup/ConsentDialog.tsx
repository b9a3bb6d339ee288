/*
 * Asks for one of two consents in a box over the splash. The first notice shows only a text on
 * privacy; the other explains what is collected and links to both legal texts. The component
 * stores nothing: it reports the answer through its callbacks, and `startUp` writes the consent
 * down once its `ask` has settled.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Animation, CONSTANTS } from '@/components/basics/Animation'
import { Text } from '@/components/basics/Text'
import {
  BORDER_COLOR,
  DIALOG_BUTTON_COLOR,
  FILL,
  IS_ANDROID,
  ONE_PIXEL,
  PALE_GREY_COLOR,
  SECONDARY_COLOR,
  TITLE_COLOR,
  WIDTH,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { navigate } from '@/core/navigation'
import { spacePieces } from '@/i18n/joinPieces'
import { useTranslate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'

import type { Consent } from './startUp'

/**
 * `onRefuse` can be reached on Android only, since the refusing button isn't drawn elsewhere.
 */
type Props = { consent: Consent; onAgree: () => void; onRefuse: () => void }

export function ConsentDialog({ consent, onAgree, onRefuse }: Props) {
  const t = useTranslate()
  // PRE_POLICY_KEY is asked on the channel "xiaomi" alone, before anything is prepared;
  // HAS_ACCEPT_KEY is asked on all channels. A user of that channel can thus see this dialog
  // twice, with different contents.
  const isFirstNotice = consent === 'PRE_POLICY_KEY'
  // One sentence cut in five, so that the names of the two texts can be links of their own. The
  // names on the left must keep the order of the pieces, or a link would open the wrong text.
  const [before, agreement, and, policy, after] = spacePieces(
    t('你可阅读'),
    t('《服务协议》'),
    t('和'),
    t('《隐私政策》'),
    t('了解详细信息。如你同意，请点击“同意”开始接受我们的服务。'),
  )
  // Opening a link leaves the dialog in place and the question unanswered, so the user comes back
  // to it after reading.
  return (
    <View style={styles.mask}>
      <Animation enter={{ ...CONSTANTS.BOUNCE_IN, delay: 200 }} style={[styles.box, { maxHeight: useWindowHeight() * 0.8 }]}>
        <Text accessibilityRole="header" style={styles.title}>
          {t(isFirstNotice ? '隐私政策' : '用户协议和隐私政策')}
        </Text>
        <ScrollView style={styles.body}>
          {isFirstNotice ? (
            <Text style={styles.text}>{t('隐私政策内容')}</Text>
          ) : (
            <>
              <Text style={styles.text}>
                {t(
                  '请你务必审慎阅读、充分理解“用户协议”和“隐私政策”各条款，为了向您提供服务，我们需要收集你的位置信息、操作日志等个人信息。你可以在“设置”中查看、变更、删除个人信息并管理你的权限。',
                )}
              </Text>
              <Text style={styles.text}>
                {before}
                <Text accessibilityRole="link" onPress={() => navigate('Agreement', { type: 'agreement' })} style={styles.link}>
                  {agreement}
                </Text>
                {and}
                <Text accessibilityRole="link" onPress={() => navigate('Agreement', { type: 'policy' })} style={styles.link}>
                  {policy}
                </Text>
                {after}
              </Text>
            </>
          )}
        </ScrollView>
        <View style={styles.actions}>
          {IS_ANDROID && (
            <>
              <TrackedTouchable onPress={onRefuse} style={styles.action}>
                <Text style={styles.refuse}>{t('暂不使用')}</Text>
              </TrackedTouchable>
              <View style={styles.divider} />
            </>
          )}
          <TrackedTouchable onPress={onAgree} style={styles.action}>
            <Text style={styles.agree}>{t('同意')}</Text>
          </TrackedTouchable>
        </View>
      </Animation>
    </View>
  )
}

/**
 * The box is at most 80% of the window's height, 640 of 800. `flexShrink` on the body makes the
 * text give way and scroll, while the title and the row of buttons keep their size. Each button
 * has `flex: 1`, so two share the row and a single one fills it.
 */
const styles = StyleSheet.create({
  mask: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.4)' },
  box: {
    width: WIDTH * 0.8,
    borderRadius: 10,
    backgroundColor: '#fff',
    boxShadow: '0 4px 16px rgba(0,0,0,0.2)',
  },
  title: { marginTop: 20, marginHorizontal: 16, color: TITLE_COLOR, fontSize: 18, fontWeight: 'bold', textAlign: 'center' },
  body: { flexShrink: 1, marginVertical: 16, paddingHorizontal: 16 },
  text: { marginBottom: 8, color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
  link: { color: DIALOG_BUTTON_COLOR },
  actions: { height: 50, flexDirection: 'row', alignItems: 'center', borderTopWidth: ONE_PIXEL, borderTopColor: BORDER_COLOR },
  action: { flex: 1, height: 50, alignItems: 'center', justifyContent: 'center' },
  divider: { width: ONE_PIXEL, height: 40, backgroundColor: BORDER_COLOR },
  refuse: { color: PALE_GREY_COLOR, fontSize: 16 },
  agree: { color: DIALOG_BUTTON_COLOR, fontSize: 16, fontWeight: 'bold' },
})
