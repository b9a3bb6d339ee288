/*
 * Lays a panel of a given height against the bottom edge, with a dimmed layer behind it.
 * `OverlayLayer` does the showing and the motion, while this component adds the title, the cross
 * and the space below the content. The cross and the back action share `onClose`, and visibility
 * stays with the caller.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { CONSTANTS } from '@/components/basics/Animation'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { CloseButton } from '@/components/buttons/CloseButton'
import { OverlayLayer } from '@/components/popups/host/OverlayLayer'
import type { Translated } from '@/core/translated'

/**
 * `height` includes the title and the bottom padding. Presses beside the panel close it only with
 * `maskClosable`, which is off unless asked for.
 */
type Props = { show: boolean; title: Translated; height: number; maskClosable?: boolean; onClose: () => void; children: ReactNode }

/** A sheet over the editor with a title and a cross. */
export function TitledSheet({ show, title, height, maskClosable = false, onClose, children }: Props) {
  // The padding is the larger of the inset and 16: 34 stays 34, while 0 becomes 16.
  const { bottom } = useSafeAreaInsets()
  return (
    <OverlayLayer
      show={show}
      title={title}
      onBack={onClose}
      onPressBeside={maskClosable ? onClose : undefined}
      layerMotion={{ enter: CONSTANTS.FADE_IN, leave: { ...CONSTANTS.FADE_OUT, delay: 150 } }}
      layerStyle={styles.layer}
      panelMotion={{ enter: CONSTANTS.SLIDE_IN_UP_ALL, leave: CONSTANTS.SLIDE_OUT_DOWN_ALL }}
      panelStyle={{ height }}
    >
      <View style={[styles.sheet, { paddingBottom: Math.max(bottom, 16) }]}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <CloseButton inCorner onPress={onClose} />
        {children}
      </View>
    </OverlayLayer>
  )
}

/**
 * Equal margins of 52 keep a long title off the cross and still centred.
 */
const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  sheet: { flex: 1, borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: '#fff' },
  title: { flexShrink: 0, marginHorizontal: 52, color: TEXT_COLOR, fontSize: 17, lineHeight: 48, fontWeight: 'bold', textAlign: 'center' },
})
