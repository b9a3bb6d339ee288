import { useEffect, useEffectEvent, useState } from 'react'

import { Select } from '@/components/forms/Select'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'

type Props = {
  /** The labels by what is chosen with them. */
  choices: Record<string, string>
  /** Ticked until the stored choice is read. */
  first?: string
  read: () => Promise<string>
  apply: (chosen?: string) => Promise<void>
}

/** A choice that comes into force with "完成". */
export function ChoicePage({ choices, first, read, apply }: Props) {
  const [chosen, setChosen] = useState<string>()
  const ticked = chosen ?? first
  const readStored = useEffectEvent(read)
  useEffect(() => {
    readStored().then(
      (stored) => setChosen((own) => own ?? stored),
      () => {},
    )
  }, [])

  useHeaderAction(translate('完成'), () => apply(ticked).catch(() => tip(translate('操作失败'))), false, 'text')

  return (
    <Page scrolls contentStyle={{ padding: 12 }}>
      <Select data={Object.entries(choices).map(([value, name]) => ({ value, name }))} value={ticked} onChange={setChosen} />
    </Page>
  )
}
