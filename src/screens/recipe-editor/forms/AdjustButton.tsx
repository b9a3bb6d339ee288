import { GREEN_COLOR, LINK_COLOR } from '@/components/basics/theme'
import { IconButton } from '@/components/buttons/IconButton'
import type { TrackDescription } from '@/core/track'
import { translate } from '@/i18n/translate'

type Props = {
  /** What it says while the list is only read, as a source text. */
  title: string
  isAdjusting: boolean
  /** Else analytics know the press by its text. */
  track?: TrackDescription
  onPress: () => unknown
}

/** Starts and ends the mode in which the rows of a list are moved and deleted. */
export const AdjustButton = ({ title, isAdjusting, track, onPress }: Props) => (
  <IconButton
    title={translate(isAdjusting ? '完成调整' : title)}
    track={track ?? { eventName: isAdjusting ? '完成调整' : title }}
    icon="sort"
    iconColor={isAdjusting ? GREEN_COLOR : LINK_COLOR}
    editable={isAdjusting}
    onPress={onPress}
  />
)
