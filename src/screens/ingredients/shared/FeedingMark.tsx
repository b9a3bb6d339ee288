import { Picture } from '@/components/basics/Picture'

const size = { width: 10, height: 10 }

/** Green for what the machine feeds, grey for what the cook adds. */
export const FeedingMark = ({ auto }: { auto?: number | boolean | null }) => (
  <Picture source={auto ? require('@/assets/pictures/feeding_auto.png') : require('@/assets/pictures/feeding_manual.png')} style={size} />
)
