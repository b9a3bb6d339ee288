/*
 * Wraps its content in a touchable that is measured on each press, and opens a menu with
 * `placeMenu`'s default limit and choice of side.
 */
import type { ComponentProps } from 'react'

import { HITSLOP } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { MenuButtons } from '@/core/popup'

import { useMenuTrigger } from './useMenuTrigger'

type Props = Omit<ComponentProps<typeof TrackedTouchable>, 'ref' | 'onPress'> & { buttons: MenuButtons }

/** Makes its content the trigger of a menu that opens at its centre. */
export function SimplePopoverProvider({ buttons, ...touchable }: Props) {
  const { trigger, open } = useMenuTrigger()
  const openMenu = () => open(({ x, y, width, height }) => ({ buttons, center: { x: x + width / 2, y: y + height / 2 } }))
  // `ref` and `onPress` follow the spread, so callers can replace the hit area but not the
  // trigger.
  return <TrackedTouchable hitSlop={HITSLOP} {...touchable} ref={trigger} onPress={openMenu} />
}
