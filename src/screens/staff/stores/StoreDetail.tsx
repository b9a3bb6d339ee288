import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Authorization } from '@/components/basics/Authorization'
import { Button } from '@/components/buttons/Button'
import { callPhone } from '@/components/popups/callPhone'
import { EmptyView } from '@/components/page/EmptyView'
import { showFailure } from '@/components/popups/showFailure'
import { Text } from '@/components/basics/Text'
import { BLUE_COLOR, RED_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { Auth } from '@/core/auth'
import { EVENT_EDIT_STORE_INFO, EventBus } from '@/core/eventBus'
import { navigate, type ScreenProps } from '@/core/navigation'
import { confirm, tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { HeaderTextButton } from '@/components/buttons/HeaderTextButton'
import { StoreLogo } from '@/screens/org/shared/StoreLogo'
import { deleteStore, getStoreDetail } from '@/services/merchants'
import { useStore } from '@/store/useStore'

import { loadRegions, regionName } from './regions'
import { tellOfStores } from './tellOfStores'

declare module '@/core/navigation' {
  interface RouteParams {
    StoreDetail: { storeId: string }
  }
}

/** What the merchant keeps about one store. */
export function StoreDetail({ route }: ScreenProps<'StoreDetail'>) {
  const { storeId } = route.params!
  const navigation = useNavigation()
  const { data: store, failed, reload } = useLoad(loadStore, storeId)
  const { data: regions } = useLoad(loadRegions)
  const tree = useStore(({ org }) => org.appTreeHandler)
  const { bottom } = useSafeAreaInsets()

  const isDeleted = useRef(false)
  const obey = useEffectEvent(() => isDeleted.current || reload())
  useEffect(() => EventBus.subscribe(EVENT_EDIT_STORE_INFO, () => obey()), [])

  const merchantId = store?.merchantId
  const remove = useEffectEvent(async () => {
    try {
      const { code, msg } = await deleteStore({ storeId, merchantId: merchantId! })
      if (code !== 0) throw new Error(msg)
      isDeleted.current = true
      tellOfStores()
      if (!navigation.isFocused()) return
      tip(translate('删除成功'))
      navigation.goBack()
    } catch (failure) {
      showFailure(failure)
    }
  })
  useLayoutEffect(() => {
    const askToDelete = () =>
      void confirm({
        title: translate('删除门店'),
        message: translate('是否确认删除门店'),
        buttons: [
          { title: translate('确定删除'), color: RED_COLOR, onPress: () => remove() },
          { title: translate('再想想'), color: BLUE_COLOR },
        ],
      })
    const headerRight = () => (
      <Authorization auth={Auth.门店管理删除门店}>
        <HeaderTextButton title={translate('删除')} onPress={askToDelete} />
      </Authorization>
    )
    navigation.setOptions({ headerRight: merchantId ? headerRight : undefined })
  }, [navigation, merchantId])

  if (!store) return <EmptyView type={failed ? 'reload' : 'loading'} onReloadPress={reload} />
  const { storeName, storeLogo, storeCode, parentOrgId = '', storeAddress, contactsName, contactsPhone, storeMainBusiness } = store
  const row = (label: string, value = '', onPress?: () => void) => (
    <FormRow label={translate(label)} value={value} placeholder={translate('未设置')} onPress={onPress} />
  )
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.head}>
          <StoreLogo logo={storeLogo} />
          <Text accessibilityRole="header" style={styles.name}>
            {storeName}
          </Text>
        </View>
        <FormRows>
          {row('所属组织', tree?.关系数据map[parentOrgId]?.label)}
          {row('门店编码', storeCode)}
          {row('所在区域', regionName(regions, store))}
          {row('详细地址', storeAddress)}
        </FormRows>
        <FormRows>
          {row('联系人', contactsName)}
          {row('联系电话', contactsPhone, contactsPhone ? () => void callPhone(contactsPhone) : undefined)}
          {row('备注说明', storeMainBusiness)}
        </FormRows>
      </ScrollView>
      <Authorization auth={Auth.门店管理编辑门店}>
        <View style={[styles.footer, { paddingBottom: 10 + bottom }]}>
          <Button type="linearGradient" title={translate('编辑门店信息')} onPress={() => navigate('StoreEdit', { store })} />
        </View>
      </Authorization>
    </View>
  )
}

async function loadStore(storeId: string) {
  const { code, msg, data } = await getStoreDetail({ storeId })
  if (code !== 0) throw new Error(msg)
  return data
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F5F6F8' },
  content: { gap: 12, padding: 12 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 12, backgroundColor: '#fff' },
  name: { flex: 1, color: '#2C2F34', fontSize: 17, fontWeight: '600', lineHeight: 24 },
  footer: { paddingTop: 10, paddingHorizontal: 16, backgroundColor: '#fff' },
})
