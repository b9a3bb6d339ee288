import type { ComponentType } from 'react'

import { lateScreen } from '@/components/lateScreen'
import type { RouteName } from '@/core/routes'

export const orgRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  EditOrg: lateScreen(async () => (await import('./EditOrg')).EditOrg),
  OrgManage: lateScreen(async () => (await import('./OrgManage')).OrgManage),
  SelectMutiOrg: lateScreen(async () => (await import('./SelectMutiOrg')).SelectMutiOrg),
  SelectRecipeAuth: lateScreen(async () => (await import('./SelectRecipeAuth')).SelectRecipeAuth),
}
