/*
 * Shows labelled rows as a radio group and passes the ticked value to the caller's apply when the
 * header button is pressed. What is ticked comes from the user's tap, else from the stored value
 * that read brings, else from first. A tap changes only local state.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Checkbox } from '@/components/Checkbox'
import { Text } from '@/components/Text'
import { BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import { useOneAtATime } from '@/components/useOneAtATime'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { HeaderTextButton } from './HeaderTextButton'

type Props = {
  /** The labels by what is chosen with them. */
  choices: Record<string, string>
  /** Ticked until the stored choice is read. */
  first?: string
  read: () => Promise<string>
  apply: (chosen?: string) => Promise<void>
}

/** A screen of rows of which one is ticked, and comes into force with "完成". */
export function ChoicePage({ choices, first, read, apply }: Props) {
  const [chosen, setChosen] = useState<string>()
  // Without first, no row is ticked until the read ends or a row is tapped, and apply would get
  // undefined.
  const ticked = chosen ?? first
  const readStored = useEffectEvent(read)
  useEffect(() => {
    // The stored value only fills an empty choice, so a tap made before the read ends wins. A
    // failed read changes nothing.
    readStored().then(
      (stored) => setChosen((own) => own ?? stored),
      () => {},
    )
  }, [])

  const { run } = useOneAtATime()
  // Sees the ticked value of the latest render, although the header button that calls it is set
  // again only when navigation changes. A failed apply ends in a tip.
  const finish = useEffectEvent(() => run(() => apply(ticked).catch(() => tip(translate('操作失败')))))
  const navigation = useNavigation()
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <HeaderTextButton title={translate('完成')} onPress={() => void finish()} /> })
  }, [navigation])

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View role="radiogroup" style={styles.rows}>
        {Object.entries(choices).map(([value, label], index) => (
          <TrackedTouchable
            key={value}
            accessibilityRole="radio"
            aria-checked={value === ticked}
            onPress={() => setChosen(value)}
            style={[styles.row, index > 0 && styles.parted]}
          >
            <Checkbox checked={value === ticked} />
            <Text style={styles.label}>{label}</Text>
          </TrackedTouchable>
        ))}
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  content: { padding: 12 },
  rows: { borderRadius: 12, backgroundColor: '#fff' },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  label: { flexShrink: 1, color: '#2C2F34', fontSize: 16 },
})
