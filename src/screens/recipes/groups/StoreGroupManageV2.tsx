/*
 * Opens the shared group page for one store and, when groups are managed by an account that isn't
 * a store's, puts a store selector above the list. The selector's onInit and onConfirm set the
 * same state, and that store then goes to GroupManagePage as its storeId. Until there is one, an
 * id from the global state is used.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CHEVRON_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

import { type StoreChoice, StoreSelector } from '../shared/StoreSelector'
import { GroupManagePage } from './GroupManagePage'

/** The groups of a store: of the recipe's, of the account's own, or of the one that the user chooses. */
export function StoreGroupManageV2({ route }: ScreenProps<'StoreGroupManageV2'>) {
  const canSelect = route.params?.canSelect ?? false
  const isOfStore = useStore(({ user }) => user.门店子账号)
  // When groups are ticked for a recipe its own store counts, otherwise the user's. The fallback
  // keeps the id from being undefined, which GroupManagePage would take for the merchant's groups.
  const given = useStore(({ user, recipe }) => (canSelect ? recipe.recipeData.orgId : user.storeId) ?? '')
  // Once set, it outranks the given id.
  const [store, setStore] = useState<StoreChoice>()
  const [isChoosing, setChoosing] = useState(false)

  return (
    <GroupManagePage title={translate('门店分组管理')} canSelect={canSelect} storeId={store?.value ?? given}>
      {!isOfStore && !canSelect && (
        <StoreSelector
          visible={isChoosing}
          value={store ?? {}}
          renderContent={() => (
            <TrackedTouchable onPress={() => setChoosing(true)} style={styles.store}>
              <Icon name="store" size={18} color={ACCENT_COLOR} />
              <Text numberOfLines={1} style={styles.name}>
                {store?.text}
              </Text>
              <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
            </TrackedTouchable>
          )}
          onInit={setStore}
          onConfirm={(chosen) => {
            // Confirming both takes the store and closes the selector; cancelling only closes it,
            // so the list stays with the store it had.
            setStore(chosen)
            setChoosing(false)
          }}
          onCancel={() => setChoosing(false)}
        />
      )}
    </GroupManagePage>
  )
}

const styles = StyleSheet.create({
  store: {
    flexDirection: 'row',
    height: 44,
    alignItems: 'center',
    gap: 8,
    marginVertical: 4,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: PAGE_COLOR,
  },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
})
