import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native'

import type { OrgChoice } from '@/screens/org/shared/orgChoice'
import type { TreeHandler } from '@/store/TreeHandler'

/** What an account manages, and where in it it may edit recipes: everywhere unless that is given. */
export type AccountScope = { keys: string[]; recipeEditKeys?: string[] }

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
