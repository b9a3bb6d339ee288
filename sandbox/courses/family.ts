import type { courseDetail, existUnread } from '@/services/courses'

import { answers, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'

declare module '../frame/world' {
  interface Records {
    unreadCourses: boolean
  }
}

export const courses: Family = {
  records: { unreadCourses: () => true },
  business: {
    'GET /online-course/course/existUnread': answers<typeof existUnread>(({ world }) => ({ exist: world.unreadCourses })),
    'GET /online-course/course/get': answers<typeof courseDetail>(({ query }) => {
      if (query.id !== '12') throw new Refusal(4040, '课程不存在')
      return { id: 12, title: '第一次开机', contentUrl: '' }
    }),
  },
  english: { 课程不存在: 'This course does not exist' },
}
