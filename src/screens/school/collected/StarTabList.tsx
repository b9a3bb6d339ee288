/*
 * Lists the courses of one kind, collected or liked, with a table that supplies the matching
 * services and flags. An opened article reports its flags back, and the list then changes the row,
 * takes it out or loads again. If the report changes the flag of the other kind, the other tab's
 * list is refreshed through its handle. The total goes up to the parent whenever it changes.
 */
import { type Ref, type RefObject, useEffect, useEffectEvent, useImperativeHandle, useLayoutEffect, useRef } from 'react'

import { useAction } from '@/components/hooks/useAction'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { translate } from '@/i18n/translate'
import { cancelCollectCourse, cancelLikeCourse, collectCourseList, type Course, type CourseId, likeCourseList } from '@/services/courses'

import { Item } from '../courses/Item'
import { useOpenCourse, withReport } from '../courses/useOpenCourse'
import type { ArticleReport } from '../routes'

export type StarTabListHandle = { refreshData(): void }

type Props = {
  type: keyof typeof kinds
  directoryIdPath: string
  /** Told of no total while it isn't known. */
  onTotalChange: (total?: number) => void
  ref: Ref<StarTabListHandle>
  /** The list of the other tab. */
  other: RefObject<StarTabListHandle | null>
}

/**
 * Note the naming: the kind `star` is the list of liked courses and goes with the flag `like`.
 */
const kinds = {
  collect: { service: collectCourseList, cancel: cancelCollectCourse, ownFlag: 'collect', otherFlag: 'like' },
  star: { service: likeCourseList, cancel: cancelLikeCourse, ownFlag: 'like', otherFlag: 'collect' },
} as const

/** The collected or the liked courses; it follows what the user does in their articles. */
export function StarTabList({ type, directoryIdPath, onTotalChange, ref, other }: Props) {
  const { service, cancel, ownFlag, otherFlag } = kinds[type]
  const courses = usePagedList(service, { directoryIdPath }, { initPage: 0, uniqKey: 'id' })
  const { total } = courses
  const tellTotal = useEffectEvent(onTotalChange)
  useEffect(() => tellTotal(total), [total])
  const refreshData = () => void courses.handleRefresh()
  useImperativeHandle(ref, () => ({ refreshData }))

  // An article holds its callback for longer than these rows stay.
  const rows = useRef(courses.list)
  // Has no dependency list on purpose: it runs after every commit, so `rows` matches what is
  // drawn.
  useLayoutEffect(() => {
    rows.current = courses.list
  })
  const followReports = (detail: Course) => {
    // Remembered for each opened article, because its row may be gone by the next report. In the
    // collected list, a like that goes from false to true refreshes the other tab; a second report
    // with the same like doesn't, unless the row disagrees.
    let wasInOther = Boolean(detail[otherFlag])
    return (report: ArticleReport) => {
      const row = rows.current.find(({ id }) => id === detail.id)
      if (report[otherFlag] !== wasInOther || (row && report[otherFlag] !== row[otherFlag])) other.current?.refreshData()
      wasInOther = report[otherFlag]

      // A row that keeps its flag is changed in place, and one that lost it is removed. A course
      // without a row but with the flag was taken out and marked again, so the list is loaded
      // anew. With neither, nothing happens.
      if (row && report[ownFlag]) courses.handleUpdateList((list) => withReport(list, row.id, report))
      else if (row) courses.removeRows(({ id }) => id === row.id)
      else if (report[ownFlag]) refreshData()
    }
  }
  const open = useOpenCourse({ reload: refreshData, followReports })

  const { run } = useAction({ cover: 'toast' })
  // Serves both cancel callbacks of `Item`, since `cancel` already belongs to this list's kind.
  const takeOut = (course: { courseId: CourseId }) =>
    void run(async (wait) => {
      // The list is loaded again after the cancellation has gone through; if it throws, the rows
      // stay as they are.
      await wait(cancel(course))
      refreshData()
    })

  return (
    <PagedList
      rows={courses}
      emptyText={translate('无内容')}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <Item type={type} data={item} onPressItem={open} runCancelCollect={takeOut} runCancelStar={takeOut} />}
    />
  )
}
