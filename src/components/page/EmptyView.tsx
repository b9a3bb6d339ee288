/*
 * Fills the room of a list with one of three states: a running loading text, a picture with a
 * note, or a text to press for another try. `type` alone picks the state, and the texts and styles
 * of the other two are then ignored.
 */
import { useEffect, useState } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { PictureProps } from '@/platform/contracts'

import { Picture } from '../basics/Picture'
import { Text } from '../basics/Text'
import { HINT_COLOR, SLATE_COLOR, WIDTH } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'

type Props = {
  type?: 'loading' | 'empty' | 'reload'
  /**
   * An empty string also gives way to the default text, unlike in `reloadText`, where only null or
   * undefined does.
   */
  emptyText?: Translated
  reloadText?: Translated
  onReloadPress?: () => void
  style?: StyleProp<ViewStyle>
  loadingTextStyle?: StyleProp<TextStyle>
  emptyPictureStyle?: PictureProps['style']
  emptyTextStyle?: StyleProp<TextStyle>
  reloadTextStyle?: StyleProp<TextStyle>
}

/** What a list shows in place of its rows. */
export function EmptyView({ type = 'empty', emptyText, reloadText, onReloadPress, style, ...styleOf }: Props) {
  return (
    <View style={[styles.container, style]}>
      {type === 'loading' && <LoadingText style={styleOf.loadingTextStyle} />}
      {type === 'empty' && (
        <>
          <Picture source={require('@/assets/pictures/empty_data.png')} style={[styles.picture, styleOf.emptyPictureStyle]} />
          <Text style={[styles.text, styleOf.emptyTextStyle]}>{emptyText || translate('暂无数据')}</Text>
        </>
      )}
      {type === 'reload' && (
        <TrackedTouchable onPress={onReloadPress} style={styles.reload}>
          <Text style={[styles.text, styles.reloadText, styleOf.reloadTextStyle]}>{reloadText ?? translate('加载失败,点击重新加载')}</Text>
        </TrackedTouchable>
      )}
    </View>
  )
}

/**
 * A component of its own, so that the timer runs only while the loading state is shown: another
 * `type` unmounts it, and the cleanup stops the timer.
 */
function LoadingText({ style }: { style?: StyleProp<TextStyle> }) {
  const [dots, setDots] = useState(1)
  // The updater form reads the current count, so one interval serves the whole life of the text.
  // The dots go 1, 2, 3 and back to 1, as 3 % 3 + 1 is 1.
  useEffect(() => {
    const timer = setInterval(() => setDots((count) => (count % 3) + 1), 500)
    return () => clearInterval(timer)
  }, [])
  return <Text style={[styles.text, style]}>{translate('加载中') + '.'.repeat(dots)}</Text>
}

const styles = StyleSheet.create({
  container: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  picture: { width: WIDTH * 0.32, height: WIDTH * 0.32 },
  text: { marginTop: 12, color: HINT_COLOR, fontSize: 14, textAlign: 'center' },
  reload: { padding: 16 },
  reloadText: { marginTop: 0, color: SLATE_COLOR },
})
