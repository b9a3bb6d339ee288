import { ChoiceRows } from '@/components/forms/ChoiceRows'
import { useAction } from '@/components/hooks/useAction'
import { goBack, type ScreenProps } from '@/core/navigation'

import { usePotDevice } from './usePotDevice'

export function SelectCookScene({ route: { params } }: ScreenProps<'SelectCookScene'>) {
  const scenes = usePotDevice().defines.cookScene?.data ?? []
  const { isInFront } = useAction()

  function choose(value: string) {
    if (!isInFront()) return
    params.onSelect(value)
    goBack()
  }

  return (
    <ChoiceRows choices={scenes.map(({ name, value }) => ({ value, label: name ?? '' }))} chosen={params.defaultValue ?? undefined} onChoose={choose} />
  )
}
