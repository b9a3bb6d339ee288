import { useAction } from '@/components/hooks/useAction'
import { pop } from '@/core/navigation'

/** What a screen says when it opens a picker. */
export type PickerRequest<Choice extends unknown[]> = {
  onChange: (...choice: Choice) => unknown
  /** How many screens close once the choice is made, the picker included; none when who asked goes on by itself. */
  popN?: number
}

/** Gives a picker's choice to who asked for it. */
export function useHandBack<Choice extends unknown[]>({ onChange, popN }: PickerRequest<Choice>) {
  const { isInFront } = useAction()
  return (...choice: Choice) => {
    if (!isInFront()) return
    const work = onChange(...choice)
    if (popN) pop(popN)
    return work
  }
}
