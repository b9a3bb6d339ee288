import { StyleSheet } from 'react-native'

import { OS } from '@/platform/device/os'
import { startWidth } from '@/platform/views/startWidth'

/** The window's width at the start; rotation doesn't change it. Its height is known only later: see `useWindowHeight`. */
export const WIDTH = startWidth()
export const ONE_PIXEL = StyleSheet.hairlineWidth
export const IS_IOS = OS === 'ios'
export const IS_ANDROID = OS === 'android'
export const HITSLOP = { top: 10, left: 15, right: 15, bottom: 10 }

/** Covers the whole parent. */
export const FILL = { position: 'absolute', top: 0, left: 0, right: 0, bottom: 0 } as const

export const PRIMARY_COLOR = '#1890ff'
export const SUBTITLE_COLOR = '#B3BEC9'
export const TITLE_COLOR = '#262626'
export const RED_COLOR = '#ff4d4f'
/** Nothing uses it yet. */
export const ORANGE_COLOR = '#ff7a45'
export const BORDER_COLOR = '#E6E6E6'
export const BORDER2_COLOR = '#F0F0F0'
export const BLUE_COLOR = '#1d69f4'
export const DEEP_ORANGE_COLOR = '#FF4C19'
export const BUTTON_LINEAR_GRADIENT_COLOR = ['#FF8336', DEEP_ORANGE_COLOR] as const
export const DIALOG_BUTTON_COLOR = '#FD7400'
/** The app's orange, as marks and chosen labels bear it. */
export const ACCENT_COLOR = '#FF6527'
/** The pale orange behind what is chosen. */
export const ACCENT_TINT_COLOR = '#FFEFE8'
/** Orange that can be read as small text on a pale ground. */
export const ACCENT_TEXT_COLOR = '#C2400C'
/** What has gone wrong on a machine, and the line of the current second. */
export const ALERT_COLOR = '#FE3B30'
/** What has failed, run out or fallen. */
export const LOSS_COLOR = '#F54E4E'
/** Of runs and packages that came in. */
export const GAIN_COLOR = '#49C785'
export const GREEN_COLOR = '#1FA463'
/** The blue of links and of the spec that is open. */
export const LINK_COLOR = '#1A73E8'

/** Texts, from what is read first to what only hints. */
export const TEXT_COLOR = '#2C2F34'
export const SECONDARY_COLOR = '#5D6E7F'
export const SLATE_COLOR = '#65768E'
export const HINT_COLOR = '#7B8794'
export const MUTED_COLOR = '#9296A4'
export const GREY_COLOR = '#666666'
export const PALE_GREY_COLOR = '#999999'
export const CHEVRON_COLOR = '#A9B4C0'
export const DIVIDER_COLOR = '#E5E5E5'
/** What white cards lie on, and fields and chips within them. */
export const PAGE_COLOR = '#F5F6F8'
/** Of a header that stands off from its white page. */
export const HEADER_COLOR = '#FAFAFA'
/** Dims the screen behind a dialog, a sheet or a drawer. */
export const MASK_COLOR = 'rgba(0, 0, 0, 0.5)'

export const CARD = { borderRadius: 12, backgroundColor: '#fff' } as const
