/*
 * Tells whether courses are unread and serves a single fixed course.
 */
import { type Family, Refusal } from '../answers'

export const courses: Family = {
  'GET /online-course/course/existUnread': ({ world }) => ({ exist: world.unreadCourses }),
  'GET /online-course/course/get': ({ query }) => {
    // Query values are text, hence the comparison with a string.
    if (query.id !== '12') throw new Refusal(4040, '课程不存在')
    return { id: 12, title: '第一次开机', contentUrl: '' }
  },
}
