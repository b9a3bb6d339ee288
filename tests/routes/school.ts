import type { RouteCases } from '../RouteCases'

export const cases: RouteCases = {
  Scan: { params: { mode: 'course' }, shows: '返回' },
}
