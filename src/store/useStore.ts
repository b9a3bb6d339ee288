import { useSelector } from 'react-redux'

import type { RootState } from '@/core/state'

/** Reads a part of the state and follows it. */
export const useStore = <T>(select: (state: RootState) => T): T => useSelector(select)
