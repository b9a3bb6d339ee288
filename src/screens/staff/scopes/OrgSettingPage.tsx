/*
 * Lets the user tick organisations and stores and hands the result back as keys to submit. The
 * outer component holds the form back until there is a tree and readTree has finished, so Scope
 * can work out its first ticks from that tree. On confirming, the ticks are turned into keys. If
 * the merchant's recipeIsoMode is 1, the keys travel on to OrgRecipeAuth together with onChange;
 * otherwise onChange gets them here and the wizard's screens are popped.
 */
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { View } from 'react-native'

import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { navigate, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import type { OrgChoice } from '@/screens/org/shared/orgChoice'
import { getRecipeIsoMode } from '@/services/merchants'
import { rereadTree } from '@/store/org'
import type { TreeHandler } from '@/store/TreeHandler'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { ScopePage } from './ScopePage'
import { type AccountScope, coveredBy, leaveWizard } from './scopeWizard'

/** A region is given as it stands now, whatever colleagues have changed since the app read the tree. */
async function readTree() {
  // A tree that is there is read in silence; one that has failed, or is still on its way, isn't.
  await (getState().org?.orgTreeStatus === 'ready' ? rereadTree() : dispatch({ type: 'org/getOrgMaps' }))
  // The value becomes `isRead`; without it the page would go on showing the loading view after a
  // successful read.
  return true
}

/** What an account manages, chosen from the user's own organisations and stores. */
export function OrgSettingPage({ route }: ScreenProps<'OrgSettingPage'>) {
  const { appTreeHandler: tree, orgTreeStatus } = useStore(({ org }) => org)
  const { data: isRead } = useLoad(readTree)
  if (tree && isRead) return <Scope tree={tree} {...route.params} />
  return (
    <View style={{ flex: 1, backgroundColor: '#fff' }}>
      <CustomHeader title={translate('选择管理范围')} />
      <EmptyView type={orgTreeStatus === 'error' ? 'reload' : 'loading'} onReloadPress={() => void dispatch({ type: 'org/getOrgMaps' })} />
    </View>
  )
}

type Props = ScreenProps<'OrgSettingPage'>['route']['params'] & { tree: TreeHandler }

function Scope({ tree, keys, recipeEditKeys, onChange }: Props) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  // A key that the tree doesn't know has no accountAuth either, so it counts as disabled.
  const isDisabled = (key: string) => !tree.关系数据map[key]?.accountAuth
  // Worked out once, on mounting: a tree that is replaced later leaves the user's ticks alone.
  const [chosen, setChosen] = useState<OrgChoice>(() => coveredBy(tree, keys, isDisabled))
  // Kept here and not in OrgRecipeAuth, which gets both the value and its setter: what it sets is
  // still there when the user comes back, changes the scope and confirms again.
  const [before, onTick] = useState<AccountScope>({ keys, recipeEditKeys })

  const merchantId = useMerchantId()
  const { run } = useAction({ cover: 'page' })
  const confirm = () => {
    const scope = tree.获取提交Keys([...chosen])
    if (!scope.length) return tip(translate('请选择至少一个组织或门店'))
    return run(async (wait) => {
      const policy = await wait(getRecipeIsoMode(merchantId))
      if (policy?.recipeIsoMode === 1) return navigate('OrgRecipeAuth', { keys: scope, before, onTick, onChange })
      // Without a separate choice for recipes, the same keys serve for both: recipes may be edited
      // in the whole scope.
      onChange(scope, scope)
      leaveWizard(navigation)
    })
  }
  return (
    <ScopePage
      title={translate('选择管理范围')}
      tree={tree}
      chosen={chosen}
      isDisabled={isDisabled}
      onChange={setChosen}
      onConfirm={confirm}
    />
  )
}
