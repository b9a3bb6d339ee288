import { useEffect, useState } from 'react'

import { toast } from '@/core/popup'

/** Covers a screen until its first load has ended, whichever way. */
export function useFirstLoadToast(loading: boolean) {
  const [isFirst, setFirst] = useState(true)
  if (isFirst && !loading) setFirst(false)
  useEffect(() => (isFirst ? toast() : undefined), [isFirst])
}
