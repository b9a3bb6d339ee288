import type { Screens } from '@/core/navigation'
import type { CategoryType, GlossaryCategory, GlossaryLevel, TermVar } from '@/services/recipes/glossary'
import type { ServerId } from '@/services/recipes/ServerId'

declare module '@/core/navigation' {
  interface RouteParams {
    NaturalEditor: {
      recipeId: ServerId
      /** Else the recipe's first. */
      specId?: ServerId
      /** To begin with, in place of what was saved. Nobody passes it yet. */
      initText?: string
      /** "AI" opens the prompt panel. */
      cType?: string
      /** Only to look at. */
      disabled?: boolean
    }
    AIPrompt: { deviceType?: string; onSave?: (text: string) => void; action?: string; recipeId?: ServerId } | undefined
    /** Edits what "record/init" and "record/initText" have loaded. */
    NaturalEdit: { recipeId: ServerId; title?: string | null; disabled?: boolean }
    NaturalExample: { disableRightButton?: boolean } | undefined
    NaturalDetail: { recipeId: ServerId; title?: string | null; disabled?: boolean }
    TermList: { recipeId: ServerId }
    /** Techniques of the level "recipe" belong to `recipeId`. */
    TermDetail: { termId: ServerId; termName?: string | null; level: GlossaryLevel; recipeId?: ServerId; onSaveCB?: () => void }
    /** Without a `termId` it makes a new technique. */
    TermEdit: { termId?: ServerId; level: Exclude<GlossaryLevel, 'sys'>; recipeId?: ServerId; onSaveCB?: () => void }
    TermStepSettings: { step?: TermVar[] | null; onSaveCB?: (fixVars: TermVar[]) => void } | undefined
    /** `onSelect` gets nothing when the chosen category was deleted. */
    TermTypeGroups: { category?: GlossaryCategory; categoryType: CategoryType; onSelect?: (category?: GlossaryCategory) => void }
  }
}

export const aiRoutes = {
  NaturalEditor: () => import('./editor/NaturalEditor'),
  TermList: () => import('./techniques/TermList'),
  TermDetail: () => import('./techniques/TermDetail'),
  TermEdit: () => import('./techniques/TermEdit'),
  TermTypeGroups: () => import('./techniques/TermTypeGroups'),
  TermStepSettings: () => import('./stepSettings/TermStepSettings'),
  // No control leads to these yet.
  AIPrompt: () => import('./prompt/AIPrompt'),
  NaturalEdit: () => import('./text/NaturalEdit'),
  NaturalExample: () => import('./text/NaturalExample'),
  NaturalDetail: () => import('./text/NaturalDetail'),
  NaturalTest: () => import('./text/NaturalTest'),
} satisfies Screens
