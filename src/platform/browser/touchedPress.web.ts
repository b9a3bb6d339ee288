const PRESSABLE = 'button, a, [tabindex]'
const pressableOf = ({ target }: Event) => (target as Element).closest(PRESSABLE)

/**
 * A browser presses what lies under the finger as it lifts; a phone presses what the finger came down on, also when that moves or
 * something comes up above it. And on a phone a rolling page keeps the finger that stops it.
 */
export function pressWhatWasTouched(): () => void {
  let down: PointerEvent | undefined
  let touched: Element | null = null
  const touch = (event: PointerEvent) => {
    down = event
    touched = pressableOf(event)
  }
  const press = (event: PointerEvent) => {
    if (!event.isTrusted || event.pointerType !== 'touch' || touched === pressableOf(event)) return
    event.stopPropagation()
    event.preventDefault()
    touched?.dispatchEvent(new MouseEvent('click', event))
  }
  // Only the touch that stops a page can't be cancelled. Gestures are told what they hear of every finger that scrolls.
  const stop = ({ cancelable, target }: TouchEvent) => {
    if (!cancelable) target?.dispatchEvent(new PointerEvent('pointercancel', down))
  }
  addEventListener('pointerdown', touch, true)
  addEventListener('click', press, true)
  addEventListener('touchstart', stop, { capture: true, passive: false })
  return () => {
    removeEventListener('pointerdown', touch, true)
    removeEventListener('click', press, true)
    removeEventListener('touchstart', stop, true)
  }
}
