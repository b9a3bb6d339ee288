import { View } from 'react-native'

import { lateScreen } from '../page/lateScreen'

export type QrCodeProps = { text: string; size: number }

/** A text as a QR code, for a white ground. */
export const QrCode = (code: QrCodeProps) => (
  <View style={{ width: code.size, height: code.size }}>
    <QrDrawing {...code} />
  </View>
)

// The libraries that draw it are loaded with the first code.
const QrDrawing = lateScreen(async () => (await import('./QrDrawing')).QrDrawing)
