/*
 * Shows whether an organisation follows its parent and, after a confirmation, asks the server for
 * the opposite. The switch holds no state of its own: `isOn` changes when the parent has read it
 * again in `onSwitched`.
 */
import { StyleSheet } from 'react-native'

import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { askBefore } from '@/components/popups/askUser'
import { dispatch } from '@/core/state'
import { translate } from '@/i18n/translate'
import { SyncSign } from '@/screens/org/shared/SyncSign'
import { 切换同步上级菜谱 } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'

type Props = {
  orgId: string
  isOn: boolean
  disabled?: boolean
  /** Reads from the server how it stands now. */
  onSwitched: (isOn: boolean) => Promise<unknown>
}

/** Lets an organisation follow the recipes of its parent, or stop to, once the user has confirmed it. */
export function SyncSwitch({ orgId, isOn, disabled, onSwitched }: Props) {
  const merchantId = useMerchantId()
  const { run } = useAction({ cover: 'toast' })
  const turn = () =>
    run(async (wait) => {
      // The home list is read again whether the request succeeds or not. A failure ends `turn`
      // here, so `onSwitched` isn't told of a change that didn't happen.
      await wait(切换同步上级菜谱({ orgId, syncParentRecipe: !isOn, merchantId }).finally(() => dispatch({ type: 'home/rereadList' })))
      // Awaited inside `run`, so the action lasts until the new state has been read.
      await onSwitched(!isOn)
    })
  // `maskClosable: false` asks for a decision by button: a tap beside the dialog doesn't count.
  const ask = () =>
    askBefore({
      title: translate('温馨提示'),
      message: translate(isOn ? '确认关闭同步上级菜谱?' : '确认开启同步上级菜谱?'),
      maskClosable: false,
      yes: { title: translate('确认'), onPress: turn },
    })

  return (
    <TrackedTouchable
      accessibilityRole="switch"
      accessibilityLabel={translate('同步上级菜谱')}
      aria-checked={isOn}
      disabled={disabled}
      onPress={ask}
      style={styles.button}
    >
      <SyncSign isOn={isOn} size={24} />
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  button: { width: 56, height: '100%', minHeight: 42, alignItems: 'center', justifyContent: 'center' },
})
