import { StyleSheet, View } from 'react-native'

import { Switch } from '@/components/forms/Switch'
import { Text } from '@/components/basics/Text'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { getRecipeIsoMode } from '@/services/merchants'
import { useStore } from '@/store/useStore'

type Props = { checked: boolean; onChange: (checked: boolean) => void; note: string }

/** Whether something new takes over the recipes of the organisation above: asked only where each has its own. */
export function SyncParentRow({ checked, onChange, note }: Props) {
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId) ?? ''
  const { data: isIsolated } = useLoad(hasOwnRecipes, merchantId)
  if (!isIsolated) return null
  return (
    <View>
      <FormRows>
        <FormRow label={translate('同步上级菜谱')}>
          <Switch checked={checked} onChange={onChange} />
        </FormRow>
      </FormRows>
      <Text style={styles.note}>{note}</Text>
    </View>
  )
}

async function hasOwnRecipes(merchantId: string): Promise<boolean> {
  const answer = await getRecipeIsoMode(merchantId).catch(() => undefined)
  return answer?.code === 0 && answer.data?.recipeIsoMode === 1
}

const styles = StyleSheet.create({
  note: { marginTop: 8, paddingHorizontal: 16, color: '#65768E', fontSize: 13, lineHeight: 19 },
})
