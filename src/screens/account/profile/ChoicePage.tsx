import { useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'

import { useOneAtATime } from '@/components/hooks/useOneAtATime'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { ChoiceRows } from '@/components/forms/ChoiceRows'
import { HeaderTextButton } from '@/components/buttons/HeaderTextButton'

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

  const { run } = useOneAtATime()
  const finish = useEffectEvent(() => run(() => apply(ticked).catch(() => tip(translate('操作失败')))))
  const navigation = useNavigation()
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <HeaderTextButton title={translate('完成')} onPress={() => void finish()} /> })
  }, [navigation])

  return <ChoiceRows choices={Object.entries(choices).map(([value, label]) => ({ value, label }))} chosen={ticked} onChoose={setChosen} />
}
