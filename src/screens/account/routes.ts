import type { ComponentType } from 'react'

import { lateScreen } from '@/components/lateScreen'
import type { RouteName } from '@/core/routes'

export const accountRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  AddSpaceUser: lateScreen(async () => (await import('./AddSpaceUser')).AddSpaceUser),
  CreateSpaceUser: lateScreen(async () => (await import('./CreateSpaceUser')).CreateSpaceUser),
  DeleteAccount: lateScreen(async () => (await import('./DeleteAccount')).DeleteAccount),
  ForgetPassword: lateScreen(async () => (await import('./ForgetPassword')).ForgetPassword),
  Language: lateScreen(async () => (await import('./Language')).Language),
  Login: lateScreen(async () => (await import('./Login')).Login),
  ModifyPassword: lateScreen(async () => (await import('./ModifyPassword')).ModifyPassword),
  ModifyPasswordConfirm: lateScreen(async () => (await import('./ModifyPasswordConfirm')).ModifyPasswordConfirm),
  ModifyPasswordVerify: lateScreen(async () => (await import('./ModifyPasswordVerify')).ModifyPasswordVerify),
  ModifyPhone: lateScreen(async () => (await import('./ModifyPhone')).ModifyPhone),
  ModifyUserName: lateScreen(async () => (await import('./ModifyUserName')).ModifyUserName),
  MyQrcode: lateScreen(async () => (await import('./MyQrcode')).MyQrcode),
  PhoneBind: lateScreen(async () => (await import('./PhoneBind')).PhoneBind),
  Register: lateScreen(async () => (await import('./Register')).Register),
  Scheme: lateScreen(async () => (await import('./Scheme')).Scheme),
  SecurityCheck: lateScreen(async () => (await import('./SecurityCheck')).SecurityCheck),
  SpaceChangePage: lateScreen(async () => (await import('./SpaceChangePage')).SpaceChangePage),
  SpaceSelectorPage: lateScreen(async () => (await import('./SpaceSelectorPage')).SpaceSelectorPage),
  SpaceUserRemarkInput: lateScreen(async () => (await import('./SpaceUserRemarkInput')).SpaceUserRemarkInput),
  UserInfo: lateScreen(async () => (await import('./UserInfo')).UserInfo),
  WechatBind: lateScreen(async () => (await import('./WechatBind')).WechatBind),
}
