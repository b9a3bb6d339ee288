import { sidewaysScroller } from './sidewaysScroller.web'

/** A mouse that moves less, in points, means a click. */
const SLOP = 8
/** Here a drag has a meaning of its own: in texts, on sliders and on the lanes. */
const OWN_DRAG = 'input, textarea, [role="slider"], [role="region"]'

type Drag = { view: Element; x: number; scrolled: number; hasMoved: boolean }

/** A mouse without a sideways wheel drags what scrolls sideways, as a finger does. Letting go presses nothing. */
export function scrollByMouse(): () => void {
  let drag: Drag | undefined
  const grasp = ({ pointerType, button, target, clientX }: PointerEvent) => {
    const isFree = pointerType === 'mouse' && button === 0 && !(target as Element).closest(OWN_DRAG)
    const view = isFree ? sidewaysScroller(target as Element) : undefined
    drag = view && { view, x: clientX, scrolled: view.scrollLeft, hasMoved: false }
  }
  const pull = ({ buttons, pointerId, clientX }: PointerEvent) => {
    if (!drag || !buttons) return
    const way = clientX - drag.x
    if (!drag.hasMoved && Math.abs(way) < SLOP) return
    // With the pointer captured, the drag goes on outside the window.
    if (!drag.hasMoved) drag.view.setPointerCapture(pointerId)
    drag.hasMoved = true
    drag.view.scrollLeft = drag.scrolled - way
  }
  const press = (event: MouseEvent) => {
    if (drag?.hasMoved && event.isTrusted) event.stopPropagation()
    drag = undefined
  }
  // Keeps the browser from dragging a picture out of the page.
  const carry = (event: DragEvent) => drag && event.preventDefault()

  const ending = new AbortController()
  const options = { capture: true, signal: ending.signal }
  addEventListener('pointerdown', grasp, options)
  addEventListener('pointermove', pull, options)
  addEventListener('click', press, options)
  addEventListener('dragstart', carry, options)
  return () => ending.abort()
}
