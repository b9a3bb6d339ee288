import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native'

import { ACCENT_COLOR } from '../basics/theme'

/** Lets a scroll view be pulled down, as its `refreshControl`. */
export const RefreshControl = (props: RefreshControlProps) => (
  <PhoneRefreshControl colors={[ACCENT_COLOR]} tintColor={ACCENT_COLOR} {...props} />
)
