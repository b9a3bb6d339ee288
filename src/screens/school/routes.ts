import type { Screens } from '@/core/navigation'
import type { Course } from '@/services/courses'

import type { ScanMode } from './scan/useCodes'

/** What an article tells the list that opened it, each time that it is left or covered. */
export type ArticleReport = Pick<Course, 'likeCount' | 'viewCount'> & { read: true; like: boolean; collect: boolean }

declare module '@/core/navigation' {
  interface RouteParams {
    Article: { detail: Course; onUpdateData?: (report: ArticleReport) => void }
    Webpage: { url: string }
    Scan: { mode: ScanMode }
  }
}

export const schoolRoutes = {
  School: () => import('./courses/School'),
  Article: () => import('./article/Article'),
  Webpage: () => import('./article/Webpage'),
  Star: () => import('./collected/Star'),
  Scan: () => import('./scan/Scan'),
} satisfies Screens
