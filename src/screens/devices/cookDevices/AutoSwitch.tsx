import { Switch } from '@/components/forms/Switch'
import { useAction } from '@/components/hooks/useAction'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { switchSyncRecipe, syncRecipeStaus } from '@/services/deviceRecipes'

type Props = {
  deviceCgid: string
  value: boolean
  disabled?: boolean
  /** Gets the state that the server holds, as often as it is known after a try to change it. */
  onRead: (autoAssign: boolean) => void
}

/** Lets a device follow the recipes of its store. */
export function AutoSwitch({ deviceCgid: cgid, value, disabled, onRead }: Props) {
  const { run, running } = useAction({ tell: 'toast', sends: true })
  const change = (autoAssign: boolean) =>
    run(async () => {
      const switched = await switchSyncRecipe({ cgid, autoAssign })
      if (switched.code === 0) onRead(autoAssign)
      const read = await syncRecipeStaus({ cgid })
      if (read.code === 0) onRead(Boolean(read.data?.autoAssign))
      const refusal = [switched, read].find(({ code }) => code !== 0)
      if (refusal) tip(refusal.msg || translate('请求失败'))
    })
  return <Switch checked={value} loading={running} disabled={disabled} onChange={change} />
}
