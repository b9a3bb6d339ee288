import type { ComponentType } from 'react'

import { lateScreen } from '@/components/page/lateScreen'
import type { RouteName } from '@/core/routes'

export const schoolRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  Scan: lateScreen(async () => (await import('./scan/Scan')).Scan),
}
