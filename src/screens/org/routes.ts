import type { Screens } from '@/core/navigation'

export const orgRoutes = {
  EditOrg: () => import('./manage/EditOrg'),
  OrgManage: () => import('./manage/OrgManage'),
  SelectMutiOrg: () => import('./choose/SelectMutiOrg'),
  SelectRecipeAuth: () => import('./choose/SelectRecipeAuth'),
} satisfies Screens
