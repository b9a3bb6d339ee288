import { EVENT_BACK_ONLINE } from '@/core/eventBus'

import { useNews } from './useNews'

/** Calls back each time that the phone has a network again after it had none. */
export const useBackOnline = (onBack: () => void) => useNews(EVENT_BACK_ONLINE, onBack)
