import type { Screens } from '@/core/navigation'
import type { OrgNode } from '@/store/TreeHandler'

import type { PickerRequest } from './choose/useHandBack'

declare module '@/core/navigation' {
  interface RouteParams {
    /** With an `id` that organisation is edited, else a new one is made. */
    EditOrg: { parent?: string; id?: string }
    /**
     * `级联`: a tick also ticks all nodes below, and taking it off also unticks those above; only nodes where the user may edit recipes can
     * be ticked. `isRecall`: the nodes are to lose recipes, which those that follow their parent keep.
     */
    SelectMutiOrg: PickerRequest<[keys: string[], stores: string[]]> & { 级联?: boolean; isRecall?: boolean }
    /** `key` is what is chosen at first. */
    SelectRecipeAuth: PickerRequest<[OrgNode]> & { key?: string }
  }
}

export const orgRoutes = {
  EditOrg: () => import('./manage/EditOrg'),
  OrgManage: () => import('./manage/OrgManage'),
  SelectMutiOrg: () => import('./choose/SelectMutiOrg'),
  SelectRecipeAuth: () => import('./choose/SelectRecipeAuth'),
} satisfies Screens
