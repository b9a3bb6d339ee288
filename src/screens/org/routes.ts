import type { ComponentType } from 'react'

import { lateScreen } from '@/components/page/lateScreen'
import type { RouteName } from '@/core/routes'

export const orgRoutes: Partial<Record<RouteName, ComponentType<never>>> = {
  EditOrg: lateScreen(async () => (await import('./manage/EditOrg')).EditOrg),
  OrgManage: lateScreen(async () => (await import('./manage/OrgManage')).OrgManage),
  SelectMutiOrg: lateScreen(async () => (await import('./choose/SelectMutiOrg')).SelectMutiOrg),
  SelectRecipeAuth: lateScreen(async () => (await import('./choose/SelectRecipeAuth')).SelectRecipeAuth),
}
