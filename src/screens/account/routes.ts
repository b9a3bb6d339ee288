import type { ComponentType } from 'react'

import { lateScreen } from '@/components/lateScreen'
import type { RouteName } from '@/core/routes'

export const accountRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  AddSpaceUser: lateScreen(async () => (await import('./AddSpaceUser')).AddSpaceUser),
  CreateSpaceUser: lateScreen(async () => (await import('./CreateSpaceUser')).CreateSpaceUser),
  Language: lateScreen(async () => (await import('./Language')).Language),
  Login: lateScreen(async () => (await import('./Login')).Login),
  ModifyUserName: lateScreen(async () => (await import('./ModifyUserName')).ModifyUserName),
  MyQrcode: lateScreen(async () => (await import('./MyQrcode')).MyQrcode),
  Scheme: lateScreen(async () => (await import('./Scheme')).Scheme),
  SpaceChangePage: lateScreen(async () => (await import('./SpaceChangePage')).SpaceChangePage),
  SpaceSelectorPage: lateScreen(async () => (await import('./SpaceSelectorPage')).SpaceSelectorPage),
  SpaceUserRemarkInput: lateScreen(async () => (await import('./SpaceUserRemarkInput')).SpaceUserRemarkInput),
  UserInfo: lateScreen(async () => (await import('./UserInfo')).UserInfo),
  WechatBind: lateScreen(async () => (await import('./WechatBind')).WechatBind),
}
