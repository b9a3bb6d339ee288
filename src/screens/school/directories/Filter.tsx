/*
 * Lets the user pick a directory path in a sliding panel of three columns. The half-made choice
 * lives here in `selection`, and the parent learns of it when `onConfirm` runs. Each render
 * derives the columns from `data` and that choice through `columnsOf`, and a press passes those
 * same columns to `choose`, which fills in the levels to the left. Opening the panel starts again
 * from `restored`; the reset button empties the local choice and leaves the panel open.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { SlidingPanel } from '@/components/filters/DropPanel'
import { isEqual } from '@/core/isEqual'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { CourseDirectory } from '@/services/courses'

import { choose, columnsOf, restored, type Selection } from './directoryTree'

type Props = {
  /** The first column. Other directories, or another `defaultValue`, lets the choice start over. */
  data: CourseDirectory[]
  /**
   * Compared by reference, so the parent must keep the same array between renders; a fresh copy
   * each time would throw away the user's half-made choice.
   */
  defaultValue: Selection
  visible?: boolean
  /** The panel's upper edge in the window. */
  barTop: number
  /** How much of the bar above the panel stays pressable. */
  titleHeight: number
  onCancel: () => void
  /**
   * Gets an empty selection after a reset, or when nothing was restored or pressed before
   * confirming.
   */
  onConfirm: (selection: Selection) => void
}

/**
 * Indexed by level, so it needs as many colours as `columnsOf` returns columns.
 */
const columnColors = [PAGE_COLOR, '#FAFAFB', '#fff']

/** Three levels of directories side by side; the user may stop at any of them. */
export function Filter({ data, defaultValue, visible = true, barTop, titleHeight, onCancel, onConfirm }: Props) {
  const [selection, setSelection] = useState(() => restored(data, defaultValue))
  const [given, setGiven] = useState({ data, defaultValue, visible })
  // Setting state during render makes React render again at once, before the old choice reaches
  // the screen. Storing the new input makes this condition false on that second pass, which ends
  // the repetition.
  if (!isEqual(given.data, data) || given.defaultValue !== defaultValue || given.visible !== visible) {
    setGiven({ data, defaultValue, visible })
    // Nothing is restored while the panel closes, so its marks stay put. Reopening does restore:
    // with `[1, 12]` confirmed, a press that made it `[1, 11]` and was then cancelled is gone the
    // next time.
    if (visible) setSelection(restored(data, defaultValue))
  }
  // A column without a choice still opens its first entry. If 1 begins with 11, and 11 contains
  // 112, a press on 112 yields `[1, 11, 112]` although 11 was not pressed.
  const columns = columnsOf(data, selection)

  return (
    <SlidingPanel visible={visible} onClose={onCancel} top={barTop} height={useWindowHeight() * 0.4} freeStrip={titleHeight}>
      <View style={styles.panel}>
        <View style={styles.columns}>
          {columns.map(({ entries, open }, level) => (
            <ScrollView key={level} role="radiogroup" style={[styles.column, { backgroundColor: columnColors[level] }]}>
              {entries.map((directory) => (
                <Entry
                  key={directory.id}
                  directory={directory}
                  isOpen={directory === open}
                  isChosen={directory.id === selection[level]}
                  isDeepest={level === selection.length - 1}
                  onPress={() => setSelection(choose(columns, level, directory.id))}
                />
              ))}
            </ScrollView>
          ))}
        </View>
        <View style={styles.buttons}>
          <Button
            title={translate('重置')}
            hitSlop={0}
            onPress={() => setSelection([])}
            wrapperStyle={[styles.button, styles.reset]}
            textStyle={styles.resetText}
          />
          <Button
            type="linearGradient"
            title={translate('确定')}
            hitSlop={0}
            onPress={() => onConfirm(selection)}
            wrapperStyle={styles.button}
          />
        </View>
      </View>
    </SlidingPanel>
  )
}

type EntryProps = { directory: CourseDirectory; isOpen: boolean; isChosen: boolean; isDeepest: boolean; onPress: () => void }

function Entry({ directory, isOpen, isChosen, isDeepest, onPress }: EntryProps) {
  // For `[1, 12]` both entries are checked and coloured, but the fill and the corner go to 12
  // alone. With an empty selection no level equals -1, so nothing is marked.
  const isMarked = isChosen && isDeepest
  return (
    <TrackedTouchable
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.entry, isOpen && styles.open, isMarked && styles.marked]}
    >
      {directory.existUnReadCourse && <View style={styles.dot} />}
      <Text numberOfLines={2} style={[styles.name, isChosen && styles.chosenName, isMarked && styles.markedName]}>
        {directory.name}
      </Text>
      {isMarked && <Picture source={require('@/assets/pictures/selected_corner.png')} style={styles.corner} />}
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  panel: { flex: 1, borderBottomLeftRadius: 12, borderBottomRightRadius: 12, overflow: 'hidden', backgroundColor: '#fff' },
  columns: { flex: 1, flexDirection: 'row' },
  column: { flex: 1, flexBasis: 0 },
  entry: { height: 46, justifyContent: 'center', paddingLeft: 20, paddingRight: 12 },
  open: { backgroundColor: '#fff' },
  marked: { backgroundColor: '#FFEAE1' },
  name: { color: SECONDARY_COLOR, fontSize: 13, lineHeight: 17 },
  chosenName: { color: ACCENT_COLOR },
  markedName: { fontWeight: '500' },
  dot: { position: 'absolute', top: 20, left: 8, width: 6, height: 6, borderRadius: 3, backgroundColor: '#FF3D00' },
  corner: { position: 'absolute', right: 0, bottom: 0, width: 16, height: 16 },
  buttons: { flexDirection: 'row', borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  button: { flex: 1, borderRadius: 0 },
  reset: { backgroundColor: '#fff' },
  resetText: { color: SECONDARY_COLOR },
})
