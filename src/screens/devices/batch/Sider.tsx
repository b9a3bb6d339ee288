import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { ACCENT_COLOR, FILL } from '@/components/basics/theme'
import { Drawer } from '@/components/filters/Drawer'
import { useLoad } from '@/components/hooks/useLoad'
import { withToggled } from '@/core/withToggled'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/calls'

import { Item, type Option } from './Item'

/** `key` is the source text of its title. */
export type OptionGroup = { key: string; mutiple?: boolean; getData: () => Promise<Option[]> }

/** What is chosen in each group. */
export type FilterValues = Record<string, ServerId[] | undefined>

type Props = { 显示: boolean; 设置显示: (isShown: boolean) => void; selectList: OptionGroup[]; onConfirm: (values: FilterValues) => void }

/** A drawer of option groups, loaded each time that it opens. What wasn't confirmed is still chosen at the next opening. */
export function Sider({ 显示, 设置显示, selectList, onConfirm }: Props) {
  const loadOptions = () => Promise.all(selectList.map(({ getData }) => getData()))
  const { data: options, loading } = useLoad(loadOptions, undefined, { ready: 显示, tell: 'toast' })
  const [pending, setPending] = useState<FilterValues>({})

  const toggle = ({ key, mutiple }: OptionGroup, value: ServerId) =>
    setPending({ ...pending, [key]: withToggled(pending[key] ?? [], value).filter((other) => mutiple || other === value) })
  const confirm = () => {
    onConfirm(pending)
    设置显示(false)
  }
  return (
    <Drawer
      show={显示}
      onCancelText={translate('重置')}
      onCancelPress={() => setPending({})}
      onCancel={() => 设置显示(false)}
      onOk={confirm}
    >
      {selectList.map((group, index) => (
        <Item
          key={group.key}
          title={translate(group.key)}
          list={options?.[index] ?? []}
          chosen={pending[group.key] ?? []}
          onPress={(value) => toggle(group, value)}
        />
      ))}
      {loading && (
        <View style={styles.cover}>
          <LoadingIcon size={28} color={ACCENT_COLOR} />
        </View>
      )}
    </Drawer>
  )
}

const styles = StyleSheet.create({
  cover: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(255, 255, 255, 0.85)' },
})
