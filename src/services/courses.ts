import { businessRequest } from './http/businessRequest'

export type Course = { id: number; title: string; contentUrl: string }

/** Whether there are courses that the user has not read. */
export const existUnread = () => businessRequest<{ exist: boolean }>('/online-course/course/existUnread')

export const courseDetail = (params: { id: number | string }) => businessRequest<Course>('/online-course/course/get', { params })
