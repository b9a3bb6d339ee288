import type { Family } from '../answers'

export const courses: Family = {
  'GET /online-course/course/existUnread': ({ world }) => ({ exist: world.unreadCourses }),
}
