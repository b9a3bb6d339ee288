import { canGoBack } from '@/core/navigation'
import { toast } from '@/core/popup'
import type { Translated } from '@/core/translated'

/**
 * Covers the screen while something runs that goes on without the user: going back uncovers the screen and leaves it, with its question if
 * it has one. Returns the way to uncover.
 */
export function coverLongWork(title: Translated): () => void {
  const uncover = toast({
    title,
    onBack: () => {
      uncover()
      return !canGoBack()
    },
  })
  return uncover
}
