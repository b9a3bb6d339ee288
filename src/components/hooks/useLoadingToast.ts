import { useEffect, useLayoutEffect, useState } from 'react'

import { canGoBack } from '@/core/navigation'
import { showLoading, toast } from '@/core/popup'
import type { Translated } from '@/core/translated'

/**
 * "正在加载", or the title, over the screen while something loads; who doesn't want to wait can leave the screen. The toast of a
 * failure takes its place and stays.
 */
export function useLoadingToast(loading: boolean, title?: Translated) {
  useLayoutEffect(() => (loading ? toast({ title, onBack: () => !canGoBack() }) : undefined), [loading, title])
}

/** The same, but only until the first load has ended, whichever way. */
export function useFirstLoadToast(loading: boolean) {
  const [isFirst, setFirst] = useState(true)
  if (isFirst && !loading) setFirst(false)
  useLoadingToast(isFirst)
}

/** Lays the loading overlay over the screen for as long as it is due. */
export const useLoadingCover = (isDue: boolean) => useEffect(() => (isDue ? showLoading() : undefined), [isDue])
