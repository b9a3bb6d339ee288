/*
 * Lists the cooking scenes that the device defines and hands the chosen value to the onSelect
 * callback of the route before going back; without definitions the list is empty.
 */
import { StyleSheet } from 'react-native'

import { Select } from '@/components/forms/Select'
import { useAction } from '@/components/hooks/useAction'
import { Page } from '@/components/page/Page'
import { goBack, type ScreenProps } from '@/core/navigation'

import { useDeviceDefine } from './useDeviceDefine'

export function SelectCookScene({ route: { params } }: ScreenProps<'SelectCookScene'>) {
  const scenes = useDeviceDefine().defines.cookScene?.data ?? []
  const { isInFront } = useAction()

  function choose(value: string) {
    // Without this check a tap while the screen isn't in front would still select and go back.
    if (!isInFront()) return
    params.onSelect(value)
    goBack()
  }

  return (
    <Page scrolls contentStyle={styles.content}>
      <Select
        data={scenes.map(({ name, value }) => ({ value, name: name ?? '' }))}
        value={params.defaultValue ?? undefined}
        onChange={choose}
      />
    </Page>
  )
}

const styles = StyleSheet.create({ content: { padding: 12 } })
