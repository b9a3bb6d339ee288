/*
 * Loads the merchant's accounts and leaves search, loading and failure to `SearchPage`, giving it
 * the rows, the texts to search and a way to draw a row. Pressing an account opens
 * `OrgSettingPage` with that account's keys as the starting choice. The `onChange` from the route
 * is passed along unused, for the next page to answer.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, CHEVRON_COLOR, ONE_PIXEL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useLoad } from '@/components/hooks/useLoad'
import { SearchPage } from '@/components/page/SearchPage'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { findEmployees, OrgTypeEnum } from '@/services/employees'
import { useMerchantId } from '@/store/useMerchantId'

/** The merchant's accounts, for one whose scope another account is to have too. */
export function OrgAccountZoneSelectPage({ route }: ScreenProps<'OrgAccountZoneSelectPage'>) {
  const { onChange } = route.params
  const merchantId = useMerchantId()
  // `accounts` goes to `SearchPage` as it is, undefined included, together with `failed`.
  const { data: accounts, failed, reload } = useLoad(loadAccounts, merchantId)

  // Names, usernames and key lists may be missing, so each falls back to an empty text or list: an
  // account without `orgIds` opens the next page with nothing chosen. `marked` has to wrap the
  // same texts that `textsOf` returns, so that what is highlighted is what was searched.
  return (
    <SearchPage
      title={translate('选择账号')}
      placeholder={translate('请输入账号名称进行搜索…')}
      rows={accounts}
      failed={failed}
      onReload={reload}
      textsOf={({ name, username }) => [name ?? '', username ?? '']}
      rowHeight={64}
      renderRow={({ name, username, orgIds, orgIds4RecipeEdit }, marked) => (
        <TrackedTouchable
          onPress={() => navigate('OrgSettingPage', { keys: orgIds ?? [], recipeEditKeys: orgIds4RecipeEdit ?? [], onChange })}
          style={styles.row}
        >
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.username}>
              {marked(username ?? '')}
            </Text>
            <Text numberOfLines={1} style={styles.name}>
              {marked(name ?? '')}
            </Text>
          </View>
          <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
        </TrackedTouchable>
      )}
    />
  )
}

/** Accounts of a store manage that store alone. */
async function loadAccounts(merchantId: string) {
  // A null answer counts as no accounts. The filter keeps accounts without a type, as only the
  // store type is dropped.
  const accounts = await findEmployees(merchantId)
  return (accounts ?? []).filter(({ employeeType }) => employeeType !== OrgTypeEnum.Store)
}

/**
 * `row` has to keep the height given as `rowHeight`, 64; with one line for each text the content
 * can't outgrow it.
 */
const styles = StyleSheet.create({
  row: {
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    borderBottomWidth: ONE_PIXEL,
    borderBottomColor: BORDER2_COLOR,
  },
  texts: { flex: 1, gap: 4 },
  username: { color: TEXT_COLOR, fontSize: 16 },
  name: { color: SLATE_COLOR, fontSize: 14 },
})
