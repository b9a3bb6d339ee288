/*
 * Serves the courses: the directory tree, lists and search, single articles, and each account's
 * likes and collections. Lessons are shared by everyone, while views and marks are kept in a study
 * per account; rows and trees are worked out from both on each request. Opening a course records a
 * view and answers with the address of its HTML, which the storage routes deliver. The control
 * routes publish and withdraw courses while the sandbox runs.
 */
import type * as service from '@/services/courses'

import { answers, type Caller, Refusal, Reply, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { drawings } from '../frame/files'
import { pageFrom0 } from '../frame/paging'
import { fileUrl, linkedPages } from './articles'
import { lessonBy, publishCourse, withdrawCourse } from './editing'
import { coursePicture } from './pictures'
import { type Directory, isUnread, type Lesson, studyOf } from './records'
import { sampleDirectories, sampleLessons, sampleStudies } from './samples'

/**
 * Both names are keys of a study, where they hold sets of course ids, and of `others`, where they
 * hold plain numbers.
 */
type Mark = 'likes' | 'collections'

/**
 * Makes the row that lists and the detail answer share. Withdrawn and deleted lessons get one as
 * well, told apart by `publishState` and `del`.
 */
function courseOf({ world, account }: Caller, lesson: Lesson) {
  const { id, title, publishTime, state, others } = lesson
  const [own, all] = [studyOf(world, account), [...world.studies.values()]]
  // Adds the accounts of this world to a fixed base: 120 other likes and two accounts that like
  // the course make 122. Views differ, since one account that opens a course three times adds
  // three.
  const countOf = (mark: Mark) => others[mark] + all.filter((study) => study[mark].has(id)).length
  return {
    id,
    title,
    imgUrl: fileUrl(lesson.cover),
    existVideo: Number(lesson.html.includes('<video')),
    read: own.views.includes(id),
    viewCount: others.views + all.flatMap(({ views }) => views).filter((viewed) => viewed === id).length,
    likeCount: countOf('likes'),
    collectCount: countOf('collections'),
    like: own.likes.has(id),
    collect: own.collections.has(id),
    publishTime,
    del: state === 'deleted',
    publishState: state === 'withdrawn' ? 0 : 1,
  }
}

function pageOf(caller: Caller, lessons: Lesson[], query: { page: string; size: string; directoryIdPath?: string }) {
  // Paths end in a slash, so `5/` does not take in `51/`. Without a directory the prefix is empty
  // and every lesson stays.
  const rows = lessons.filter(({ path }) => path.startsWith(query.directoryIdPath ?? '')).map((lesson) => courseOf(caller, lesson))
  return pageFrom0(rows, query)
}

/** The latest first. */
const marked = ({ world, account }: Caller, mark: Mark) => [...studyOf(world, account)[mark]].reverse().map((id) => lessonBy(world, id))

/** With `only`, just the directories that hold one of those courses. */
function treeOf({ world, account }: Caller, only?: Lesson[]) {
  const study = studyOf(world, account)
  // `above` grows on the way down: directory 5 has the path `5/`, and its child 12 has `5/12/`.
  const describe = (directories: Directory[], above: string): service.CourseDirectory[] =>
    directories.flatMap(({ id, name, index, child }) => {
      const path = `${above}${id}/`
      // The prefix also matches lessons in deeper directories, so a parent shows as unread, or is
      // kept, because of a course further down.
      const within = (only ?? world.courses).filter((lesson) => lesson.path.startsWith(path))
      // Empty directories vanish only from the caller's own tree; the full one keeps them.
      if (only && !within.length) return []
      return {
        id,
        name,
        index,
        child: child ? describe(child, path) : null,
        existUnReadCourse: within.some((lesson) => isUnread(lesson, study)),
      }
    })
  return describe(world.courseDirectories, '')
}

/**
 * Passes a published lesson through, and refuses the other two states with different codes.
 */
function readable(lesson: Lesson): Lesson {
  if (lesson.state === 'deleted') throw new Refusal(4040, '课程不存在')
  if (lesson.state === 'withdrawn') throw new Refusal(4041, '课程已下架')
  return lesson
}

/**
 * The marks are a set, so liking twice changes nothing.
 */
const sets = (mark: Mark) =>
  answers<typeof service.likeCourse>(
    ({ world, account, body }) => void studyOf(world, account)[mark].add(readable(lessonBy(world, body.courseId)).id),
  )

/**
 * Leaves out `readable`, so a mark can still be taken off a course that was withdrawn or deleted
 * since.
 */
const cancels = (mark: Mark) =>
  answers<typeof service.cancelLikeCourse>(
    ({ world, account, body }) => void studyOf(world, account)[mark].delete(lessonBy(world, body.courseId).id),
  )

/**
 * Only undefined means not found; an empty article is still a page.
 */
const page = (html: string | undefined) =>
  html === undefined
    ? new Reply(404, { error: 'no such file' })
    : new Reply(200, Buffer.from(html), { 'Content-Type': 'text/html; charset=utf-8' })

export const courses: Family = {
  records: { courseDirectories: sampleDirectories, courses: sampleLessons, studies: sampleStudies },
  business: {
    'GET /online-course/directory/get': answers<typeof service.contentList>((call) => treeOf(call)),
    'GET /online-course/directory/getOwn': answers<typeof service.contentOwnList>((call) =>
      treeOf(call, [...marked(call, 'collections'), ...marked(call, 'likes')]),
    ),
    'GET /online-course/course/query': answers<typeof service.courseList>((call) => {
      // An empty search matches every title, as each string includes "".
      const wanted = (call.query.title ?? '').trim().toLowerCase()
      const found = call.world.courses.filter(({ title }) => title.toLowerCase().includes(wanted))
      return pageOf(call, found, call.query)
    }),
    'GET /online-course/course/queryCollect': answers<typeof service.collectCourseList>((call) =>
      pageOf(call, marked(call, 'collections'), call.query),
    ),
    'GET /online-course/course/queryLike': answers<typeof service.likeCourseList>((call) =>
      pageOf(call, marked(call, 'likes'), call.query),
    ),
    'GET /online-course/course/get': answers<typeof service.courseDetail>((call) => {
      // Comes before the view is recorded, so a refused course gains none.
      const lesson = readable(lessonBy(call.world, call.query.id))
      // Recorded before the row is built, so the answer already says `read` and counts this view.
      studyOf(call.world, call.account).views.push(lesson.id)
      return { ...courseOf(call, lesson), contentUrl: fileUrl(`courses/articles/${lesson.id}.html`) }
    }),
    'GET /online-course/course/existUnread': answers<typeof service.existUnread>(({ world, account }) => ({
      exist: world.courses.some((lesson) => isUnread(lesson, studyOf(world, account))),
    })),
    'POST /online-course/course/like': sets('likes'),
    'POST /online-course/course/cancelLike': cancels('likes'),
    'POST /online-course/course/collect': sets('collections'),
    'POST /online-course/course/cancelCollect': cancels('collections'),
  },
  storage: {
    'GET /courses/pictures/*': drawings(coursePicture),
    'GET /courses/articles/*.html': serves(({ world, wildcards }) =>
      page(world.courses.find(({ id }) => String(id) === wildcards[0])?.html),
    ),
    'GET /courses/pages/*.html': serves(({ wildcards }) => page(linkedPages.get(wildcards[0] ?? ''))),
  },
  control: {
    'POST /course': serves<Partial<Lesson> | undefined>(({ world, body }) => publishCourse(world, body)),
    'POST /course/withdraw': serves<{ id: number }>(({ world, body }) => withdrawCourse(world, body.id)),
  },
  english: { 课程不存在: 'This course does not exist', 课程已下架: 'This course has been withdrawn' },
}
