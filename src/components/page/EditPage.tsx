import { type ReactNode, useRef } from 'react'

import { goBack } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { Button } from '../buttons/Button'
import { useAction } from '../hooks/useAction'
import { useOnReturn } from '../hooks/useIsInFront'
import { Page } from './Page'
import { useExitQuestion } from './useExitQuestion'

type Props = {
  /** In place of the stack's own; gets the way out. */
  header?: (leave: () => void) => ReactNode
  isChanged: boolean
  onSave: () => Promise<unknown>
  children: ReactNode
}

/** A form over its "保存". Once saved it is left; what `onSave` fails with is told, and all stays as it was typed. */
export function EditPage({ header, isChanged, onSave, children }: Props) {
  const { run, running } = useAction({ tell: 'top', sends: true })
  const isSaved = useRef(false)
  const save = () =>
    run(async (wait) => {
      await wait(onSave().then(() => (isSaved.current = true)))
      goBack()
    })
  // A form that was saved while another screen was in front closes on return, or it could be saved again.
  useOnReturn(() => void (isSaved.current && goBack()))
  const leave = useExitQuestion(isChanged && !running, save)
  const button = <Button type="linearGradient" title={translate('保存')} loading={running} onPress={save} />
  return (
    <Page scrolls locked={running} header={header?.(leave)} footer={button} contentStyle={{ gap: 12, padding: 12 }}>
      {children}
    </Page>
  )
}
