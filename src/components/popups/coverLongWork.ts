import { canGoBack } from '@/core/navigation'
import { toast } from '@/core/popup'
import type { Translated } from '@/core/translated'

/**
 * Covers the screen during work that goes on without the user. Going back takes the cover away and leaves the screen, which may first ask
 * its own question. Returns the function that uncovers.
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
