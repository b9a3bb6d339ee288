/*
 * Lays out a bottom sheet in three layers: a fixed notice, a scrolling middle and a fixed footer
 * button. It holds no state; the caller owns `show` and has to change it in `onCancel` and in the
 * button's `onPress`, since neither closes the sheet here.
 */
import type { ComponentProps, ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Button } from '@/components/buttons/Button'
import { CloseButton } from '@/components/buttons/CloseButton'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import type { Translated } from '@/core/translated'
import { useWindowHeight } from '@/platform/views/windowHeight'

type Props = {
  show: boolean
  title: Translated
  /** Stays above what scrolls. */
  notice?: ReactNode
  /**
   * Only these props can be set from outside; the look of the button is fixed below.
   */
  button: Pick<ComponentProps<typeof Button>, 'title' | 'disabled' | 'onPress' | 'track'>
  onCancel: () => void
  /** Of the whole sheet; without it the sheet fits its content. */
  height?: number
  children: ReactNode
}

/** A sheet with a close cross, something to choose from and one button. */
export function ChoiceSheet({ show, title, notice, button, onCancel, height, children }: Props) {
  // The cross and the sheet's own cancelling share one handler, so both ways out end alike.
  const cross = () => <CloseButton onPress={onCancel} />
  // The scrolling part is capped at 0.6 of the window height, 480 of 800 for instance, which keeps
  // long content from pushing the footer off the screen.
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
      <ScrollView style={{ maxHeight: useWindowHeight() * 0.6 }} contentContainerStyle={styles.content}>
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
  content: { flexGrow: 1, gap: 20, paddingVertical: 12, paddingHorizontal: 16 },
  footer: { paddingVertical: 10, paddingHorizontal: 16 },
})
