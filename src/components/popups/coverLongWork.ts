import { goBack } from '@/core/navigation'
import { toast } from '@/core/popup'
import type { Translated } from '@/core/translated'

/** Covers the screen while something runs that goes on without the user: going back uncovers it and leaves. Returns the way to uncover. */
export function coverLongWork(title: Translated): () => void {
  const uncover = toast({
    title,
    onBack: () => {
      uncover()
      goBack()
    },
  })
  return uncover
}
