/*
 * Loads the merchant's accounts once and searches them in memory, so typing a keyword sends no
 * request. Pressing a row opens `OrgSettingPage` with that account's keys as the starting choice.
 * The `onChange` from the route's parameters is only handed on to that page and isn't called here.
 * Until the accounts arrive, or when loading them failed, an `EmptyView` stands in for both search
 * bar and list.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { CustomHeader } from '@/components/CustomHeader'
import { EmptyView } from '@/components/EmptyView'
import { HighLightText } from '@/components/HighLightText'
import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL } from '@/components/theme'
import { TrackedTouchable } from '@/components/Tracked'
import { useLoad } from '@/components/useLoad'
import { navigate, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { OrgList } from '@/screens/org/OrgList'
import { OrgSearchBar } from '@/screens/org/OrgSearchBar'
import { findEmployees } from '@/services/employees'
import { useStore } from '@/store/useStore'

/** The merchant's accounts, for one whose scope another account is to have too. */
export function OrgAccountZoneSelectPage({ route }: ScreenProps<'OrgAccountZoneSelectPage'>) {
  const { onChange } = route.params!
  // The empty text keeps the loader's argument a string when the user has no merchant id.
  const merchantId = useStore(({ user }) => user.chefInfo.merchantId ?? '')
  const { data: accounts, failed, reload } = useLoad(loadAccounts, merchantId)
  const [keyword, setKeyword] = useState('')

  // Changing the `key` with the keyword mounts a fresh `OrgList` for each search, so nothing of
  // the old list's state carries over. An account stays when either text contains the keyword, in
  // the same case: "an" finds the name "Dana" whatever its username. An empty keyword is contained
  // in every text and so keeps all accounts.
  return (
    <View style={styles.page}>
      <CustomHeader title={translate('选择账号')} />
      {accounts ? (
        <>
          <View style={styles.search}>
            <OrgSearchBar placeholder={translate('请输入账号名称进行搜索…')} keyword={keyword} onSearch={setKeyword} />
          </View>
          <OrgList
            key={keyword}
            rowHeight={64}
            rows={accounts.filter(({ name, username }) => name.includes(keyword) || username.includes(keyword))}
            renderRow={({ name, username, orgIds, orgIds4RecipeEdit }) => (
              <TrackedTouchable
                onPress={() => navigate('OrgSettingPage', { keys: orgIds, recipeEditKeys: orgIds4RecipeEdit, onChange })}
                style={styles.row}
              >
                <View style={styles.texts}>
                  <Text numberOfLines={1} style={styles.username}>
                    <HighLightText text={username} keyword={keyword} highLightStyle={styles.keyword} />
                  </Text>
                  <Text numberOfLines={1} style={styles.name}>
                    <HighLightText text={name} keyword={keyword} highLightStyle={styles.keyword} />
                  </Text>
                </View>
                <Icon name="chevron-right" size={14} color="#A9B4C0" />
              </TrackedTouchable>
            )}
          />
        </>
      ) : (
        <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
      )}
    </View>
  )
}

/** Accounts of a store manage that store alone. */
async function loadAccounts(merchantId: string) {
  // A null answer becomes an empty list, which is truthy, so the page shows a list without rows
  // instead of going on loading.
  const accounts = await findEmployees(merchantId)
  return (accounts ?? []).filter(({ employeeType }) => employeeType !== 11)
}

/**
 * The height of `row` has to equal the `rowHeight` given to `OrgList`, now 64 in both places.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  search: { paddingVertical: 8, paddingHorizontal: 16 },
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
  username: { color: '#2C2F34', fontSize: 16 },
  name: { color: '#65768E', fontSize: 14 },
  keyword: { color: ACCENT_COLOR },
})
