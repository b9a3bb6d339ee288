/*
 * Shows a switch with a note beneath it, once the merchant's policy is there and its recipeIsoMode
 * is 1. The tick lives with the caller; this row reads the policy and passes changes on.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { SLATE_COLOR } from '@/components/basics/theme'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { Switch } from '@/components/forms/Switch'
import { useLoad } from '@/components/hooks/useLoad'
import { translate } from '@/i18n/translate'
import { getRecipeIsoMode } from '@/services/merchants'
import { useMerchantId } from '@/store/useMerchantId'

type Props = { checked: boolean; onChange: (checked: boolean) => void; note: string }

/** Whether something new takes over the recipes of the organisation above: asked only where each has its own. */
export function SyncParentRow({ checked, onChange, note }: Props) {
  const merchantId = useMerchantId()
  const { data: policy } = useLoad(getRecipeIsoMode, merchantId, { tell: 'quiet' })
  // A policy that is not there yet is undefined and also ends here, so the form shows no switch
  // meanwhile and checked stays as the caller set it.
  if (policy?.recipeIsoMode !== 1) return null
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

const styles = StyleSheet.create({
  note: { marginTop: 8, paddingHorizontal: 16, color: SLATE_COLOR, fontSize: 13, lineHeight: 19 },
})
