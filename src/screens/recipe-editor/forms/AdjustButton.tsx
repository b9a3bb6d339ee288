import { GREEN_COLOR, LINK_COLOR } from '@/components/basics/theme'
import { IconButton } from '@/components/buttons/IconButton'
import { translate } from '@/i18n/translate'

type Props = {
  /** What it says while the list is only read, as a source text. */
  title: string
  isAdjusting: boolean
  /** How analytics know the press that ends adjusting. */
  doneEvent?: string
  onPress: () => unknown
}

/** Starts and ends the mode in which the rows of a list are moved and deleted. */
export const AdjustButton = ({ title, isAdjusting, doneEvent = '完成调整', onPress }: Props) => (
  <IconButton
    title={translate(isAdjusting ? '完成调整' : title)}
    track={{ eventName: isAdjusting ? doneEvent : title }}
    icon="sort"
    iconColor={isAdjusting ? GREEN_COLOR : LINK_COLOR}
    editable={isAdjusting}
    onPress={onPress}
  />
)
