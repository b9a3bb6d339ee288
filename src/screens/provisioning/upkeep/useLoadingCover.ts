import { useEffect } from 'react'

import { showLoading } from '@/core/popup'

/** Lays the loading overlay over the screen for as long as it is due. */
export const useLoadingCover = (isDue: boolean) => useEffect(() => (isDue ? showLoading() : undefined), [isDue])
