import type { ReactNode } from 'react'

import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { Button } from '../buttons/Button'
import { useAction } from '../hooks/useAction'
import { Page } from './Page'

type Props = { header?: ReactNode; onSave: () => Promise<unknown>; children: ReactNode }

/** A form over its "保存". Once saved it is left; what `onSave` fails with is told, and all stays as it was typed. */
export function EditPage({ header, onSave, children }: Props) {
  const { run, running } = useAction({ tell: 'top' })
  const save = () =>
    run(async (wait) => {
      await wait(onSave())
      goBack()
    })
  const button = <Button type="linearGradient" title={translate('保存')} loading={running} onPress={save} />
  return (
    <Page scrolls locked={running} header={header} footer={button} contentStyle={{ gap: 12, padding: 12 }}>
      {children}
    </Page>
  )
}
