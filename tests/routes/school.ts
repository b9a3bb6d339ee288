/*
 * Covers course, article, web and scan screens; Article's parameters are fetched from the course
 * service when the case runs.
 */
import { courseDetail } from '@/services/courses'

import type { RouteCases } from '../RouteCases'

export const cases: RouteCases = {
  School: { shows: '每日洗锅与养锅' },
  Star: { shows: '第一次开机' },
  Article: { params: async () => ({ detail: (await courseDetail({ id: 12 })).data! }), shows: '一、通电前检查' },
  Webpage: { params: { url: 'https://example.com/help' }, shows: '返回' },
  Scan: { params: { mode: 'course' }, shows: '返回' },
}
