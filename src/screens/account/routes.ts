import type { Screens } from '@/core/navigation'
import type { Translated } from '@/core/translated'

import type { ChosenRole } from './spaceUsers/spaceUserForm'

declare module '@/core/navigation' {
  interface RouteParams {
    /** A user of the platform, who becomes an account of the space. */
    CreateSpaceUser: {
      account?: string
      phone?: string
      /** The user's application to join; without one the user is invited. */
      processId?: string
      userUid?: string
      username?: string
      name?: string
      mobile?: string
      /** Come back from "SpaceUserRemarkInput". */
      remarks?: string
      /** Comes back from "SelectRole". */
      role?: ChosenRole
      /** Called when it is known how the addition ended, also if it was refused. */
      onAnswer?: () => void
    }
    /** The code that proved the phone; `refreshHandler` empties its entry on the screen below. */
    ModifyPasswordConfirm: { messageId: string; smsCode: string; refreshHandler: () => void }
    /** The phone that the account has now. */
    ModifyPhone: { mobile?: string } | undefined
    MyQrcode: { username?: string; userKey: string }
    /** The key of a WeChat identity that the new account is bound to. */
    Register: { socialAccountKey?: string } | undefined
    SpaceUserRemarkInput: { initValue?: string; title?: Translated; placeholder?: Translated }
    WechatBind: { socialAccountKey: string }
  }
}

export const accountRoutes = {
  AddSpaceUser: () => import('./spaceUsers/AddSpaceUser'),
  CreateSpaceUser: () => import('./spaceUsers/CreateSpaceUser'),
  DeleteAccount: () => import('./profile/DeleteAccount'),
  ForgetPassword: () => import('./password/ForgetPassword'),
  Language: () => import('./profile/Language'),
  Login: () => import('./signIn/Login'),
  ModifyPassword: () => import('./password/ModifyPassword'),
  ModifyPasswordConfirm: () => import('./password/ModifyPasswordConfirm'),
  ModifyPasswordVerify: () => import('./password/ModifyPasswordVerify'),
  ModifyPhone: () => import('./profile/ModifyPhone'),
  ModifyUserName: () => import('./profile/ModifyUserName'),
  MyQrcode: () => import('./profile/MyQrcode'),
  PhoneBind: () => import('./signIn/PhoneBind'),
  Register: () => import('./signIn/Register'),
  Scheme: () => import('./profile/Scheme'),
  SecurityCheck: () => import('./profile/SecurityCheck'),
  SpaceChangePage: () => import('./spaces/SpaceChangePage'),
  SpaceSelectorPage: () => import('./spaces/SpaceSelectorPage'),
  SpaceUserRemarkInput: () => import('./spaceUsers/SpaceUserRemarkInput'),
  UserInfo: () => import('./profile/UserInfo'),
  WechatBind: () => import('./signIn/WechatBind'),
} satisfies Screens
