import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native'
import { useState } from 'react'

import type { ScreenProps } from '@/core/navigation'
import { getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { TreeHandler } from '@/store/TreeHandler'

import { ScopePage } from './ScopePage'
import { type AccountScope, coveredBy, leaveWizard } from './scopeWizard'

/** In which organisations and stores of its scope an account may edit recipes. */
export function OrgRecipeAuth({ route }: ScreenProps<'OrgRecipeAuth'>) {
  const { keys, before = { keys: [] }, onTick, onChange } = route.params
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  const [{ tree, isDisabled }] = useState(() => editableTree(keys))
  const [chosen, setChosen] = useState(() => coveredBy(tree, firstTicks(keys, before), isDisabled))

  return (
    <ScopePage
      title={translate('选择菜谱修改权')}
      hint={translate('请选择您可修改菜谱的组织')}
      tree={tree}
      chosen={chosen}
      isDisabled={isDisabled}
      onChange={(ticked) => {
        setChosen(ticked)
        onTick?.({ keys, recipeEditKeys: tree.获取提交Keys([...ticked]) })
      }}
      onConfirm={() => {
        onChange(keys, tree.获取提交Keys([...chosen]))
        leaveWizard(navigation)
      }}
    />
  )
}

/** Who could edit recipes in all of their scope can do so in all of the new one; else what is new there comes without the right. */
function firstTicks(keys: string[], { keys: keysBefore, recipeEditKeys = keysBefore }: AccountScope): string[] {
  const { appTreeHandler: all, appRecipeEditOrgAuthMap: own } = getState().org!
  const editable = (scope: string[]) => coveredBy(all!, scope, (key) => !own[key])
  const edited = editable(recipeEditKeys)
  return [...editable(keysBefore)].every((key) => edited.has(key)) ? keys : recipeEditKeys
}

/** What a scope covers, with all above it. The user can hand on only the rights that they have. */
function editableTree(keys: string[]) {
  const { appTreeHandler: all, appRecipeEditOrgAuthMap: own } = getState().org!
  const scope = coveredBy(all!, keys, () => false)
  const shown = new Set([...scope, ...keys.flatMap((key) => all!.查找所有父节点(key).map((node) => node.key))])
  return {
    tree: new TreeHandler({ dataSource: all!.dataSource.filter(({ key }) => shown.has(key)) }),
    isDisabled: (key: string) => !scope.has(key) || !own[key],
  }
}
