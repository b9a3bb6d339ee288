import { StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { ACCENT_COLOR, FILL } from '@/components/basics/theme'
import { Drawer } from '@/components/filters/Drawer'
import { useLoad } from '@/components/hooks/useLoad'
import { withToggled } from '@/core/withToggled'
import { translate } from '@/i18n/translate'
import type { ServerId } from '@/services/recipes/ServerId'

import { Item, type Option } from './Item'

export type OptionGroup = {
  /** The source text of its title. */
  key: string
  mutiple?: boolean
  /** A further press on what is chosen leaves it chosen. */
  isKept?: boolean
  getData: () => Promise<Option[]>
}

/** What is chosen in each group. */
export type FilterValues = Record<string, ServerId[] | undefined>

type Props = {
  显示: boolean
  设置显示: (isShown: boolean) => void
  selectList: OptionGroup[]
  /** What is chosen in the drawer, and counts only once it is confirmed. */
  pending: FilterValues
  setPending: (values: FilterValues) => void
  onConfirm: (values: FilterValues) => void
}

/** The drawer that narrows a device's recipes: groups of options, loaded each time that it opens. */
export function Sider({ 显示, 设置显示, selectList, pending, setPending, onConfirm }: Props) {
  const loadOptions = () => Promise.all(selectList.map(({ getData }) => getData()))
  const { data: options, loading } = useLoad(loadOptions, undefined, { ready: 显示, tell: 'toast' })

  const toggle = ({ key, mutiple, isKept }: OptionGroup, value: ServerId) => {
    const chosen = isKept ? [value] : withToggled(pending[key] ?? [], value)
    setPending({ ...pending, [key]: mutiple ? chosen : chosen.filter((other) => other === value) })
  }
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
