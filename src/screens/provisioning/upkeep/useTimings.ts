import { useLoad } from '@/components/hooks/useLoad'
import { type DictionaryEntry, requestBasicData } from '@/services/catering'

export const SEASONING_TIMINGS = 'DeviceOpsSer.IngrUpkeepdRecord.UpkeepTiming'
export const WOK_TIMINGS = 'DeviceOpsSer.WokUpkeepdRecord.UpkeepTiming'

const NONE: DictionaryEntry[] = []

/** The occasions on which jobs are done; none when the server doesn't tell. */
export function useTimings(code: string) {
  const { data, loading } = useLoad(requestBasicData, { code }, { tell: 'quiet' })
  return { timings: data ?? NONE, loading }
}
