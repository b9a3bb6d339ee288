import { useAction } from '@/components/hooks/useAction'
import { navigate } from '@/core/navigation'
import { type Course, courseDetail, type CourseId } from '@/services/courses'
import { dataOf } from '@/services/http/dataOf'
import { Refusal } from '@/services/http/failures'

import type { ArticleReport } from '../routes'

/** An answer without a course counts as refused. */
export async function courseToRead(id: CourseId): Promise<Course> {
  const detail = dataOf(await courseDetail({ id }))
  if (!detail) throw new Refusal('', {})
  return detail
}

type List = {
  /** For a list whose row the server no longer has. */
  reload: () => void
  /** Makes what takes the reports of one visit to an article. */
  followReports: (detail: Course) => (report: ArticleReport) => void
}

/** Opens the article of a list's row, one at a time. */
export function useOpenCourse({ reload, followReports }: List) {
  const { run, isInFront } = useAction()
  const reloadIfRefused = (failure: unknown): never => {
    if (failure instanceof Refusal && isInFront()) reload()
    throw failure
  }
  return ({ id }: Course) =>
    void run(async (wait) => {
      const detail = await wait(courseToRead(id).catch(reloadIfRefused))
      navigate({ name: 'Article', params: { detail, onUpdateData: followReports({ ...detail, id }) }, merge: true })
    })
}

export const withReport = (rows: Course[], id: CourseId, report: ArticleReport) =>
  rows.map((row) => (row.id === id ? { ...row, ...report } : row))
