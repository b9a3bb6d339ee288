import type { Account } from '../accounts/records'
import type { World } from '../frame/world'

export type Directory = { id: number; name: string; index: number; child?: Directory[] }

export type Lesson = {
  id: number
  title: string
  /** The directories that it lies in, each id followed by "/". */
  path: string
  /** The cover's key on the file host. */
  cover: string
  html: string
  publishTime: number | null
  state: 'published' | 'withdrawn' | 'deleted'
  /** What the platform's users beyond the sandbox's accounts have done. */
  others: { views: number; likes: number; collections: number }
}

/** What one user has done, by the courses' ids, oldest first. A course stands in `views` once for each time it was read. */
export type Study = { views: number[]; likes: Set<number>; collections: Set<number> }

declare module '../frame/world' {
  interface Records {
    courseDirectories: Directory[]
    /** Newest first. */
    courses: Lesson[]
    /** By the user's uid. */
    studies: Map<string, Study>
  }
}

export function studyOf({ studies }: World, { userUid }: Account): Study {
  if (!studies.has(userUid)) studies.set(userUid, { views: [], likes: new Set(), collections: new Set() })
  return studies.get(userUid)!
}

export const isUnread = (lesson: Lesson, study: Study) => lesson.state === 'published' && !study.views.includes(lesson.id)
