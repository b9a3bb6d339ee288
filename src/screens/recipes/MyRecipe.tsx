import { View } from 'react-native'

import { PlaceholderText } from '@/components/basics/PlaceholderText'
import { translate } from '@/i18n/translate'
import { MainTop } from '@/screens/org/shared/MainTop'
import { useStore } from '@/store/useStore'

/** The tab of the merchant's recipes. */
export function MyRecipe() {
  const { appTreeHandler: tree, appRecipeEditOrgAuthMap: editable } = useStore(({ org }) => org)
  const closed = (tree?.dataSource ?? []).filter(({ key }) => !editable[key])
  return (
    <View style={{ flex: 1, backgroundColor: '#fff' }}>
      <MainTop disabledOrgMap={Object.fromEntries(closed.map(({ key }) => [key, true]))} />
      <PlaceholderText title={translate('菜谱管理')} />
    </View>
  )
}
