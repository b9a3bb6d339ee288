/*
 * Shows a two-step card on how to wake a wok and add it. The parent owns the step, and the card
 * asks for the next one through `onStep`: from 1 to 2, and from 2 to undefined, which hides it.
 * The tick that unlocks the button is kept here, across both steps.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { translate } from '@/i18n/translate'
import { asDialog } from '@/platform/views/asDialog'

import { TickRow } from '../TickRow'

/**
 * Taken from the keys of `steps`, so it is 1 or 2. A third entry would widen this type by itself,
 * but the button's handler and the choice of the last step below name 1 and 2 and would have to
 * follow.
 */
export type InstructionStep = keyof typeof steps

/**
 * The texts stand here untranslated and go through `translate` at rendering, so the table doesn't
 * fix a language when the module loads.
 */
const steps = {
  1: {
    title: '请激活设备',
    text: '1.按下锅具锅柄上的按键，激活锅具，按键指示灯绿色快闪，锅具处于可发现状态;',
    picture: require('@/assets/pictures/wok_activate.png'),
    button: '下一步',
  },
  2: {
    title: '选择需添加蓝牙锅',
    text: '2、从可用设备中选择需要添加的锅具，添加成功。',
    picture: require('@/assets/pictures/wok_choose.png'),
    button: '我知道了',
  },
}

/** How a wok is woken and added; hidden without a step. */
export function WokInstructions({ step, onStep }: { step?: InstructionStep; onStep: (step?: InstructionStep) => void }) {
  // The tick row appears in step 1 alone, but the button needs the tick in step 2 as well.
  // Clearing it between the steps would leave step 2 with a disabled button and nothing to enable
  // it.
  const [isConfirmed, setConfirmed] = useState(false)
  // The card leaves from its last step.
  const shown = step ?? 2
  const { title, text, picture, button } = steps[shown]
  return (
    <ModelContainer visible={step !== undefined}>
      <View {...asDialog} aria-label={translate(title)} style={styles.card}>
        <Text style={styles.title}>{translate(title)}</Text>
        <Text style={styles.text}>{translate(text)}</Text>
        <View style={[styles.frame, shown === 2 && styles.dashed]}>
          <Picture source={picture} style={styles.picture} />
        </View>
        {shown === 1 && <TickRow text={translate('请确认按键指示灯绿色快闪')} isTicked={isConfirmed} onChange={setConfirmed} />}
        <Button
          key={shown}
          type="confirm"
          title={translate(button)}
          disabled={!isConfirmed}
          onPress={() => onStep(shown === 1 ? 2 : undefined)}
        />
      </View>
    </ModelContainer>
  )
}

/**
 * The picture is as wide as the card's inside: `WIDTH - 40` less a padding of 20 on both sides.
 * Its height keeps the ratio 295 to 159, so a `WIDTH` of 375 gives 295 by 159.
 */
const styles = StyleSheet.create({
  card: { ...CARD, width: WIDTH - 40, gap: 12, padding: 20 },
  title: { color: TEXT_COLOR, fontSize: 18, fontWeight: '600', textAlign: 'center' },
  text: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 21 },
  frame: { alignItems: 'center' },
  dashed: { marginBottom: 8, borderWidth: 1, borderStyle: 'dashed', borderColor: CHEVRON_COLOR, borderRadius: 12 },
  picture: { width: WIDTH - 80, height: ((WIDTH - 80) * 159) / 295 },
})
