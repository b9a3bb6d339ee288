const PRESSABLE = 'button, a, [tabindex]'
const pressableOf = ({ target }: Event) => (target as Element).closest(PRESSABLE)
/** Milliseconds after which a page that hasn't moved rests, even where nothing has told its end. */
const ROLL_PAUSE = 250

/**
 * A browser presses what lies under the finger as it lifts; a phone presses what the finger came down on, also when that moves or something
 * comes up above it. And a touch that stops a rolling page does nothing else on a phone, so gestures don't hear of it here either.
 */
export function pressWhatWasTouched(): () => void {
  let touched: Element | null = null
  let finger: number | undefined
  let rolledAt = -Infinity
  const roll = ({ type, timeStamp }: Event) => {
    rolledAt = type === 'scroll' ? timeStamp : -Infinity
  }
  const touch = (event: PointerEvent) => {
    touched = pressableOf(event)
    finger = event.pointerId
    if (event.pointerType === 'touch' && event.timeStamp - rolledAt < ROLL_PAUSE) event.stopPropagation()
  }
  const press = (event: PointerEvent) => {
    // On a busy page a click may come only after the next finger is down, to which `touched` then belongs.
    if (!event.isTrusted || event.pointerType !== 'touch' || event.pointerId !== finger || touched === pressableOf(event)) return
    event.stopPropagation()
    event.preventDefault()
    touched?.dispatchEvent(new MouseEvent('click', event))
  }
  addEventListener('scroll', roll, true)
  addEventListener('scrollend', roll, true)
  addEventListener('pointerdown', touch, true)
  addEventListener('click', press, true)
  return () => {
    removeEventListener('scroll', roll, true)
    removeEventListener('scrollend', roll, true)
    removeEventListener('pointerdown', touch, true)
    removeEventListener('click', press, true)
  }
}
