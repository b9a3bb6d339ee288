import type { ComponentType } from 'react'

import { lateScreen } from '@/components/page/lateScreen'
import type { RouteName } from '@/core/routes'

export const accountRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  AddSpaceUser: lateScreen(async () => (await import('./spaceUsers/AddSpaceUser')).AddSpaceUser),
  CreateSpaceUser: lateScreen(async () => (await import('./spaceUsers/CreateSpaceUser')).CreateSpaceUser),
  DeleteAccount: lateScreen(async () => (await import('./profile/DeleteAccount')).DeleteAccount),
  ForgetPassword: lateScreen(async () => (await import('./password/ForgetPassword')).ForgetPassword),
  Language: lateScreen(async () => (await import('./profile/Language')).Language),
  Login: lateScreen(async () => (await import('./signIn/Login')).Login),
  ModifyPassword: lateScreen(async () => (await import('./password/ModifyPassword')).ModifyPassword),
  ModifyPasswordConfirm: lateScreen(async () => (await import('./password/ModifyPasswordConfirm')).ModifyPasswordConfirm),
  ModifyPasswordVerify: lateScreen(async () => (await import('./password/ModifyPasswordVerify')).ModifyPasswordVerify),
  ModifyPhone: lateScreen(async () => (await import('./profile/ModifyPhone')).ModifyPhone),
  ModifyUserName: lateScreen(async () => (await import('./profile/ModifyUserName')).ModifyUserName),
  MyQrcode: lateScreen(async () => (await import('./profile/MyQrcode')).MyQrcode),
  PhoneBind: lateScreen(async () => (await import('./signIn/PhoneBind')).PhoneBind),
  Register: lateScreen(async () => (await import('./signIn/Register')).Register),
  Scheme: lateScreen(async () => (await import('./profile/Scheme')).Scheme),
  SecurityCheck: lateScreen(async () => (await import('./signIn/SecurityCheck')).SecurityCheck),
  SpaceChangePage: lateScreen(async () => (await import('./spaces/SpaceChangePage')).SpaceChangePage),
  SpaceSelectorPage: lateScreen(async () => (await import('./spaces/SpaceSelectorPage')).SpaceSelectorPage),
  SpaceUserRemarkInput: lateScreen(async () => (await import('./spaceUsers/SpaceUserRemarkInput')).SpaceUserRemarkInput),
  UserInfo: lateScreen(async () => (await import('./profile/UserInfo')).UserInfo),
  WechatBind: lateScreen(async () => (await import('./signIn/WechatBind')).WechatBind),
}
