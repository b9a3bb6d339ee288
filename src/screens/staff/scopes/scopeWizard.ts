import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native'

import type { OrgChoice } from '@/screens/org/shared/orgChoice'
import type { TreeHandler } from '@/store/TreeHandler'

/** The organisations and stores that an account manages, and those of them in which it may edit recipes. */
type TakeScope = (keys: string[], recipeEditKeys: string[]) => void

declare module '@/core/navigation' {
  interface RouteParams {
    /** The way in; `keys` are those that the account manages now. */
    OrgSelectWayPage: { keys: string[]; onChange: TakeScope }
    OrgAccountZoneSelectPage: { onChange: TakeScope }
    OrgSettingPage: { keys: string[]; recipeEditKeys?: string[]; onChange: TakeScope }
    OrgRecipeAuth: { keys: string[]; recipeEditKeys?: string[]; onChange: TakeScope }
  }
}

/** Goes back to the screen that opened the first one of these. */
export function leaveWizard(navigation: NavigationProp<ParamListBase>) {
  const { routes } = navigation.getState()
  navigation.dispatch(StackActions.pop(routes.length - routes.findIndex(({ name }) => name === 'OrgSelectWayPage')))
}

/** The nodes that keys stand for: they and all below them, as far as they can be chosen. */
export const coveredBy = (tree: TreeHandler, keys: string[], isDisabled: (key: string) => boolean): OrgChoice =>
  new Set(
    keys
      .filter((key) => tree.关系数据map[key])
      .flatMap((key) => [key, ...tree.查找所有子节点(key).map((node) => node.key)])
      .filter((key) => !isDisabled(key)),
  )
