import type { ComponentProps } from 'react'

import { HITSLOP } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import type { MenuButtons } from '@/core/popup'

import { rowsThatFit } from './menuPlace'
import { useMenuTrigger } from './useMenuTrigger'

type Props = Omit<ComponentProps<typeof TrackedPressable>, 'ref' | 'onPress' | 'disabled'> & {
  buttons: MenuButtons
  /** How many rows show before the menu scrolls. */
  heightLimit?: number
  /** Opens below in any case and shows only the rows that fit there. */
  autoLimit?: boolean
  /** Opens above, from a point `offsetY` below the upper edge. */
  forceUp?: boolean
  offsetY?: number
  /** A press on the trigger does nothing while the menu shows. */
  transparentTrigger?: boolean
  disable?: boolean
}

/** Makes its content the trigger of a menu. */
export function PopoverProvider({
  buttons,
  heightLimit,
  autoLimit = false,
  forceUp = false,
  offsetY = 0,
  transparentTrigger = false,
  disable = false,
  ...pressable
}: Props) {
  const { trigger, open } = useMenuTrigger()
  const openMenu = () =>
    open(({ x, y, width, height }) => {
      const center = { x: x + width / 2, y: forceUp ? y + offsetY : y + height / 2 }
      const count = buttons.filter(Boolean).length
      const limit = autoLimit ? rowsThatFit({ center, count, forceUp }) : count
      return {
        buttons,
        center,
        autoLimit,
        forceUp,
        heightLimit: heightLimit || limit,
        transparentTrigger,
        triggerRect: { x, y, width, height },
      }
    })
  return <TrackedPressable hitSlop={HITSLOP} {...pressable} ref={trigger} disabled={disable} onPress={openMenu} />
}
