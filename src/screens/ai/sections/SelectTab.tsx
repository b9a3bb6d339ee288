/*
 * Draws a row of equally wide tabs and reports the key of the one that is pressed. It keeps no
 * selection of its own: the highlight follows `currentkey`, so the parent has to pass the new key
 * back for a press to show.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { fitWords } from '@/components/basics/fitWords'
import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, BORDER2_COLOR, ONE_PIXEL, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate, useIsZH } from '@/i18n/translate'

/**
 * `label` is the untranslated text; it is translated at each render.
 */
type Tab<Key> = { key: Key; label: string; icon: ComponentProps<typeof IconFont>['name'] }
type Props<Key> = { menu: readonly Tab<Key>[]; currentkey: Key; onChange: (key: Key) => void }

/**
 * `Key` is taken from the caller's own keys, so `onChange` gets that narrow type and not just any
 * string. Pressing the selected tab calls it too.
 */
export function SelectTab<Key extends string>({ menu, currentkey, onChange }: Props<Key>) {
  // Labels in other languages than Chinese get the smaller type, 12 instead of 14.
  const isZH = useIsZH()
  return (
    <View role="tablist" style={styles.row}>
      {menu.map(({ key, label, icon }) => {
        const isSelected = key === currentkey
        const color = isSelected ? ACCENT_COLOR : SECONDARY_COLOR
        // Translated before it is measured, since `fitWords` needs the words that are really
        // shown.
        const text = translate(label)
        return (
          <TrackedTouchable
            key={key}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onChange(key)}
            style={[styles.tab, isSelected && styles.selected]}
          >
            <IconFont name={icon} size={16} color={color} />
            <Text {...fitWords(text)} style={[styles.label, !isZH && styles.small, { color }]}>
              {text}
            </Text>
          </TrackedTouchable>
        )
      })}
    </View>
  )
}

/**
 * `flexShrink` lets a long label give way, so that the icon keeps its place in a narrow tab.
 */
const styles = StyleSheet.create({
  row: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  tab: {
    flex: 1,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 8,
    borderRadius: 18,
  },
  selected: { backgroundColor: ACCENT_TINT_COLOR },
  label: { flexShrink: 1, fontSize: 14, fontWeight: '500' },
  small: { fontSize: 12, lineHeight: 14 },
})
