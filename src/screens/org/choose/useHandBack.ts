import { useAction } from '@/components/hooks/useAction'
import { pop } from '@/core/navigation'

/** What a screen says when it opens a picker. */
export type PickerRequest<T> = {
  onChange: (choice: T) => unknown
  /** How many screens close once the choice is made, the picker included; none when who asked goes on by itself. */
  popN?: number
}

/** Gives a picker's choice to who asked for it. */
export function useHandBack<T>({ onChange, popN }: PickerRequest<T>) {
  const { isInFront } = useAction()
  return (choice: T) => {
    if (!isInFront()) return
    const work = onChange(choice)
    if (popN) pop(popN)
    return work
  }
}
