/*
 * Shows a dialog with the three steps of a calibration, a button and a tick box for not being
 * reminded again. The tick is kept here and handed over when the button is pressed; showing,
 * hiding and remembering are left to the parent.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { translate } from '@/i18n/translate'
import { asDialog } from '@/platform/views/asDialog'

import { TickRow } from '../TickRow'

/**
 * Titles and texts are translation keys, put through translate on drawing. The title is also the
 * React key, so no two steps may share one.
 */
const steps = [
  { title: '等待投料', text: '确保调料充足并料杯位置正确', picture: require('@/assets/pictures/calibrate_cup.png') },
  { title: '称重', text: '称重前需减去料杯重量，记得清理料杯', picture: require('@/assets/pictures/calibrate_scale.png') },
  { title: '完成校准', text: '6次输入后完成校准', picture: require('@/assets/pictures/calibrate_done.png') },
]

/** How a slot is calibrated. `onConfirm` is told whether the user wants no more of it. */
export function CalibrateTip({ visible, onConfirm }: { visible: boolean; onConfirm: (isSilenced: boolean) => unknown }) {
  // Ticking alone tells the parent nothing. The state belongs to this component and not to the
  // dialog's content, so it outlasts a change of `visible` while the component stays mounted.
  const [isSilenced, setSilenced] = useState(false)
  // Dots join a picture to the next one, so the last step has none: of the indexes 0, 1 and 2, the
  // first two are below 2 and get three dots.
  return (
    <ModelContainer visible={visible}>
      <View {...asDialog} aria-label={translate('投料校准')} style={styles.card}>
        {steps.map(({ title, text, picture }, index) => (
          <View key={title} style={styles.step}>
            <View style={styles.rail}>
              <Picture source={picture} style={styles.picture} />
              {index < steps.length - 1 && [0, 1, 2].map((dot) => <View key={dot} style={styles.dot} />)}
            </View>
            <View style={styles.texts}>
              <Text style={styles.title}>{`${index + 1}. ${translate(title)}`}</Text>
              <Text style={styles.text}>{translate(text)}</Text>
            </View>
          </View>
        ))}
        <Button type="confirm" title={translate('我知道了')} onPress={() => onConfirm(isSilenced)} wrapperStyle={styles.button} />
        <TickRow text={translate('下次不再提醒')} isTicked={isSilenced} onChange={setSilenced} />
      </View>
    </ModelContainer>
  )
}

/**
 * CARD is spread first, so that the sizes after it win. The picture, 56 wide, sets the width of
 * the rail and the dots are centred below it; the texts share out what is left of the row.
 */
const styles = StyleSheet.create({
  card: { ...CARD, width: WIDTH - 56, gap: 6, paddingTop: 24, paddingBottom: 8, paddingHorizontal: 20 },
  step: { flexDirection: 'row', gap: 14 },
  rail: { alignItems: 'center', gap: 5 },
  picture: { width: 56, height: 56 },
  dot: { width: 3, height: 3, borderRadius: 2, backgroundColor: CHEVRON_COLOR },
  texts: { flex: 1, gap: 4, paddingTop: 6 },
  title: { color: TEXT_COLOR, fontSize: 16, fontWeight: '600' },
  text: { color: HINT_COLOR, fontSize: 13, lineHeight: 18 },
  button: { marginTop: 18 },
})
