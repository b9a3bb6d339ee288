/*
 * Shows one store's record as read-only rows, with a way to edit it in the footer and to delete it
 * in the header. The record, the region names and the organisation tree come from separate
 * sources; only the record is waited for, and rows that need the others stay empty until they
 * arrive. Deleting runs from the header button through a question to the request, then tells the
 * rest of the app and leaves the page.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffectEvent, useLayoutEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { askToDelete } from '@/components/popups/askUser'
import { callPhone } from '@/components/popups/callPhone'
import { Auth } from '@/core/auth'
import { goBack, navigate, type ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { StoreLogo } from '@/screens/org/shared/StoreLogo'
import { dataOf } from '@/services/http/dataOf'
import { deleteStore, getStoreDetail } from '@/services/merchants'
import { useStore } from '@/store/useStore'

import { loadRegions, regionName } from './regions'
import { tellOfStores } from './tellOfStores'

/** What the merchant keeps about one store. */
export function StoreDetail({ route }: ScreenProps<'StoreDetail'>) {
  const { storeId } = route.params
  const navigation = useNavigation()
  const { data: store, emptyType, reload } = useLoad(getStoreDetail, { storeId }, { onReturn: true })
  const { data: regions } = useLoad(loadRegions)
  // Needed only to turn parentOrgId into a name; without a tree, or with a parent that isn't in
  // it, the row stays empty.
  const tree = useStore(({ org }) => org.appTreeHandler)
  const mayEdit = useRight(Auth.门店管理编辑门店)

  // Undefined until the record has loaded. The delete button is offered only once it is known,
  // which is what the `!` in deleteIt relies on.
  const merchantId = store?.merchantId
  const { run } = useAction({ sends: true })
  const deleteIt = async () => {
    dataOf(await deleteStore({ storeId, merchantId: merchantId! }))
    // Comes after the answer has been dealt with, so a deletion that rejects sets off no
    // reloading.
    tellOfStores()
  }
  // As an effect event it sees the latest render's values without being a dependency of the effect
  // below, so the header button isn't set again on each render.
  const remove = useEffectEvent(() =>
    run(async (wait) => {
      await wait(deleteIt())
      tip(translate('删除成功'))
      goBack()
    }),
  )
  useLayoutEffect(() => {
    // Does nothing until a question has been asked, so the cleanup can call it in any case.
    let withdraw = () => {}
    // Each press keeps the function that closes its question, for the cleanup to use.
    const ask = () => void (withdraw = askToDelete(translate('是否确认删除门店'), () => remove(), { title: translate('删除门店') }))
    const headerRight = () => (
      <Authorization auth={Auth.门店管理删除门店}>
        <HeaderRightButton type="text" text={translate('删除')} onPress={ask} />
      </Authorization>
    )
    // Undefined is passed on purpose: setOptions merges, so leaving the key out would keep an
    // earlier button.
    navigation.setOptions({ headerRight: merchantId ? headerRight : undefined })
    // Closes a second question that stands when the first one has led to the store's end.
    return () => withdraw()
  }, [navigation, merchantId])

  // Has to stay below all the hooks, which must run in the same order on each render.
  if (!store) return <EmptyView type={emptyType} onReloadPress={reload} />
  const { storeName, storeLogo, storeCode, parentOrgId, storeAddress, contactsName, contactsPhone, storeMainBusiness } = store
  // Takes the label untranslated, and turns null and undefined into an empty value. A row without
  // onPress is there only to be read.
  const row = (label: string, value?: string | null, onPress?: () => void) => (
    <FormRow label={translate(label)} value={value ?? ''} placeholder={translate('未设置')} onPress={onPress} />
  )
  return (
    <Page
      scrolls
      contentStyle={styles.content}
      footer={
        mayEdit && <Button type="linearGradient" title={translate('编辑门店信息')} onPress={() => navigate('StoreEdit', { storeId })} />
      }
    >
      <View style={styles.head}>
        <StoreLogo logo={storeLogo} />
        <Text accessibilityRole="header" style={styles.name}>
          {storeName}
        </Text>
      </View>
      <FormRows>
        {row('所属组织', tree?.关系数据map[parentOrgId ?? '']?.label)}
        {row('门店编码', storeCode)}
        {row('所在区域', regionName(regions, store))}
        {row('详细地址', storeAddress)}
      </FormRows>
      <FormRows>
        {row('联系人', contactsName)}
        {row('联系电话', contactsPhone, contactsPhone ? () => void callPhone(contactsPhone) : undefined)}
        {row('备注说明', storeMainBusiness)}
      </FormRows>
    </Page>
  )
}

const styles = StyleSheet.create({
  content: { gap: 12, padding: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 12, backgroundColor: '#fff' },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: '600', lineHeight: 24 },
})
