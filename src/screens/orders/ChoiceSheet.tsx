import type { ComponentProps, ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { HEIGHT, HINT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { translate } from '@/i18n/translate'

type Props = {
  show: boolean
  title: string
  /** Stays above what scrolls. */
  notice?: ReactNode
  button: Pick<ComponentProps<typeof Button>, 'title' | 'disabled' | 'onPress' | 'track'>
  onCancel: () => void
  /** Of the whole sheet; without it the sheet fits its content. */
  height?: number
  children: ReactNode
}

/** A sheet with a close cross, something to choose from and one button. */
export function ChoiceSheet({ show, title, notice, button, onCancel, height, children }: Props) {
  const cross = () => (
    <TrackedTouchable accessibilityLabel={translate('关闭')} onPress={onCancel} style={styles.cross}>
      <Icon name="times" size={18} color={HINT_COLOR} />
    </TrackedTouchable>
  )
  return (
    <BottomActionSheet
      show={show}
      title={title}
      headerLeft={false}
      headerRight={cross}
      onCancel={onCancel}
      wrapperStyle={[styles.sheet, { height }]}
    >
      {notice}
      <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
      <View style={styles.footer}>
        <Button type="linearGradient" {...button} />
      </View>
    </BottomActionSheet>
  )
}

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  cross: { padding: 17 },
  scroll: { maxHeight: HEIGHT * 0.6 },
  content: { flexGrow: 1, gap: 20, paddingVertical: 12, paddingHorizontal: 16 },
  footer: { paddingVertical: 10, paddingHorizontal: 16 },
})
