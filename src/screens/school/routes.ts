import type { Screens } from '@/core/navigation'

export const schoolRoutes = {
  Scan: () => import('./scan/Scan'),
} satisfies Screens
