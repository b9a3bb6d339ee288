import type { TextProps } from 'react-native'

/** Browsers don't shrink a text by themselves, so each such line watches its room and its letters. */
export const fitText = { numberOfLines: 1, ref: keepFitting } as TextProps

const smallest = 0.6

function keepFitting(line: HTMLElement | null) {
  if (!line?.parentElement) return
  const fit = () => {
    line.style.zoom = ''
    const { clientWidth: room, scrollWidth: length } = line
    if (length > room) line.style.zoom = String(Math.max(smallest, (room - 1) / length))
  }
  new ResizeObserver(fit).observe(line.parentElement)
  new MutationObserver(fit).observe(line, { childList: true, characterData: true, subtree: true, attributeFilter: ['class'] })
}
