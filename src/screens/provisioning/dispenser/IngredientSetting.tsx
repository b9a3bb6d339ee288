/*
 * Lists the dispenser slots of one stove and opens the calibration of the slot whose button is
 * pressed. It changes nothing itself: the slots are loaded by deviceCgid, and the stove, the slot
 * and the ingredient's name go along as the parameters DropCalibrate reads.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { getIngredientList } from '@/services/dispenser'

/** The slots of a stove's dispenser, each with the way to its calibration. */
export function IngredientSetting({ route: { params } }: ScreenProps<'IngredientSetting'>) {
  const { deviceCgid } = params
  const { data: slots, emptyType, reload } = useLoad(getIngredientList, deviceCgid)
  // No slots yet and an empty list are treated alike here, and `emptyType` tells the view which
  // case to show. A slot without an ingredient still gets its row and button; its name goes along
  // as "", since DropCalibrate puts it into its questions.
  return (
    <Page scrolls background="#fff">
      {!slots?.length && <EmptyView type={emptyType} onReloadPress={reload} />}
      {slots?.map(({ slot, igreName }) => (
        <View key={slot} role="listitem" style={styles.row}>
          <Text style={styles.name}>{igreName}</Text>
          <TrackedTouchable
            accessibilityLabel={translate('投料校准')}
            onPress={() => navigate('DropCalibrate', { deviceCgid, slot, ingredientName: igreName ?? '' })}
            style={styles.button}
          >
            <Picture source={require('@/assets/pictures/upkeep_calibrate.png')} style={styles.icon} />
          </TrackedTouchable>
        </View>
      ))}
    </Page>
  )
}

/**
 * The left margin belongs to the row, so the dividing line starts 16 in from the edge, level with
 * the name. Padding makes the touch area of the 24-wide icon 56 by 56.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginLeft: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 16 },
  button: { padding: 16 },
  icon: { width: 24, height: 24 },
})
