import { useLayoutEffect } from 'react'

import { toast } from '@/core/popup'

/** "正在加载" over the screen while something loads. The toast of a failure takes its place and stays. */
export function useLoadingToast(loading: boolean) {
  useLayoutEffect(() => (loading ? toast() : undefined), [loading])
}
