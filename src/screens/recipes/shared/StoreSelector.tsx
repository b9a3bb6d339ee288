/*
 * Shows the content from `renderContent` once there are stores to choose from, and a bottom sheet
 * with one radio row for each of them. The owner holds both the choice and the visibility: the
 * marked row follows `value`, and a press only reports through `onConfirm`. Loading is held back
 * until the sheet has been visible once, unless `onInit` is given, as a default can't be picked
 * without the list.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { RadioMark } from '@/components/forms/Checkbox'
import { useLoad } from '@/components/hooks/useLoad'
import { List } from '@/components/lists/List'
import { ListFooter } from '@/components/lists/ListFooter'
import { EmptyView } from '@/components/page/EmptyView'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { translate } from '@/i18n/translate'
import { getLimitedStoreNoAddress, type StoreRow } from '@/services/authorisation'
import { useMerchantId } from '@/store/useMerchantId'

/** A store's id and name. */
export type StoreChoice = { value: string; text: string }

type Props = {
  visible: boolean
  value: Partial<StoreChoice>
  /** A first row stands for all stores, with an empty id. */
  showAll?: boolean
  /** The row in the page that opens the sheet. */
  renderContent: () => ReactNode
  /** Gets the first store at the start, unless `value` names one of the user's. */
  onInit?: (store: StoreChoice) => void
  onConfirm: (store: StoreChoice) => void
  onCancel: () => void
}

/** The choice of one of the user's stores. Its owner closes the sheet. */
export function StoreSelector({ visible, value, showAll = false, renderContent, onInit, onConfirm, onCancel }: Props) {
  // With `showAll` the row with the empty id comes first, so it is also the one that `onInit`
  // receives as the default.
  const choicesOf = (rows: StoreRow[] | null): StoreChoice[] => [
    ...(showAll ? [{ value: '', text: translate('全部店铺') }] : []),
    ...(rows ?? []).map(({ storeId, storeName }) => ({ value: storeId, text: storeName })),
  ]
  const [wasOpened, setWasOpened] = useState(false)
  // Setting state during render makes React render again at once, with `ready` already true. The
  // `!wasOpened` guard is what keeps this from looping. The flag never goes back to false.
  if (visible && !wasOpened) setWasOpened(true)

  const { data, loading, failed, emptyType, reload } = useLoad(getLimitedStoreNoAddress, useMerchantId(), {
    ready: Boolean(onInit) || wasOpened,
    onData: (rows) => {
      // With stores A and B and no `value.value`, `onInit` gets A; with B as the value it isn't
      // called. After the first opening no default is given any more, so a later reload can't
      // replace the user's choice.
      const choices = choicesOf(rows)
      if (!wasOpened && choices[0] && !choices.some((store) => store.value === value.value)) onInit?.(choices[0])
    },
  })
  // An effect event sees the current `loading` and `reload` without being a dependency, so the
  // effect runs when `visible` changes and not on every render. Opening during a load starts no
  // second one.
  const opened = useEffectEvent(() => void (loading || reload()))
  useEffect(() => {
    if (visible) opened()
  }, [visible])
  // Until there is data even the row for all stores is left out, and the page shows the text in
  // place of its row. A null answer does go through `choicesOf`, and leaves that one row if
  // `showAll` is set.
  const stores = data === undefined ? [] : choicesOf(data)

  return (
    <>
      {stores.length > 0 ? (
        renderContent()
      ) : (
        <Text onPress={failed ? reload : undefined} style={styles.none}>
          {translate(failed ? '加载失败,点击重新加载' : '暂无店铺')}
        </Text>
      )}
      <BottomActionSheet show={visible} title={translate('选择店铺')} headerRight={false} onCancel={onCancel} wrapperStyle={styles.sheet}>
        <List
          data={stores}
          keyExtractor={(store) => store.value}
          renderItem={({ item }) => <Row name={item.text} isChosen={item.value === value.value} onPress={() => onConfirm(item)} />}
          refreshing={loading}
          onRefresh={() => void reload()}
          ListEmptyComponent={<EmptyView type={emptyType} emptyText={translate('暂无店铺')} onReloadPress={reload} />}
          ListFooterComponent={<ListFooter list={stores} loading={loading} hasError={failed} isLast />}
        />
      </BottomActionSheet>
    </>
  )
}

const Row = ({ name, isChosen, onPress }: { name: string; isChosen: boolean; onPress: () => void }) => (
  <TrackedTouchable accessibilityRole="radio" aria-checked={isChosen} onPress={onPress} style={styles.row}>
    <RadioMark checked={isChosen} />
    <Text numberOfLines={2} style={[styles.name, isChosen && styles.chosen]}>
      {name}
    </Text>
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  none: { paddingHorizontal: 16, backgroundColor: '#fff', color: HINT_COLOR, fontSize: 15, lineHeight: 48 },
  sheet: { height: 458, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  row: { flexDirection: 'row', height: 82, alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  chosen: { color: ACCENT_COLOR },
})
