import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { useAction } from '../hooks/useAction'
import { Button } from './Button'

/** "保存" below a form. Once saved the form is left; what `onSave` fails with is told, and all stays as it was typed. */
export function SaveButton({ onSave }: { onSave: () => Promise<unknown> }) {
  const { run, running } = useAction({ tell: 'top' })
  const save = () =>
    run(async (wait) => {
      await wait(onSave())
      goBack()
    })
  return <Button type="linearGradient" title={translate('保存')} loading={running} onPress={save} />
}
