import { encodeQR } from 'qr'
import Svg, { Path } from 'react-native-svg'

import type { QrCodeProps } from './QrCode'

/**
 * Each dark cell becomes a unit square in one shared path, column 5 of row 2 giving "M5
 * 2h1v1h-1z"; the view box scales the grid to `size`.
 */
export function QrDrawing({ text, size }: QrCodeProps) {
  const rows = encodeQR(text, 'raw')
  const dark = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${rows.length} ${rows.length}`}>
      <Path d={dark.join('')} fill="#000" />
    </Svg>
  )
}
