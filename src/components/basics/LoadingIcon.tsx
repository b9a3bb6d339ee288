import { Turning } from '@/platform/views/Turning'

import { Icon } from './Icon'

/** The small turning glyph of a control whose work runs. */
export const LoadingIcon = ({ size, color = 'rgba(205, 205, 209, 1)' }: { size?: number; color?: string }) => (
  <Turning>
    <Icon name="spinner" size={size} color={color} />
  </Turning>
)
