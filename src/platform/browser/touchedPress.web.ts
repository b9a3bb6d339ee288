const PRESSABLE = 'button, a, [tabindex="0"]'

/** A browser presses what lies under the finger as it lifts; a phone presses what the finger came down on, also when that moves. */
export function pressWhatWasTouched(): () => void {
  let touched: Element | null = null
  const touch = ({ pointerType, target }: PointerEvent) => {
    touched = pointerType === 'touch' ? (target as Element).closest(PRESSABLE) : null
  }
  const press = (event: MouseEvent) => {
    if (!event.isTrusted || !touched || touched === (event.target as Element).closest(PRESSABLE)) return
    event.stopPropagation()
    event.preventDefault()
    touched.dispatchEvent(new MouseEvent('click', event))
  }
  addEventListener('pointerdown', touch, true)
  addEventListener('click', press, true)
  return () => {
    removeEventListener('pointerdown', touch, true)
    removeEventListener('click', press, true)
  }
}
