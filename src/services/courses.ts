import { businessRequest } from './businessRequest'

/** Whether there are courses that the user has not read. */
export const existUnread = () => businessRequest<{ exist: boolean }>('/online-course/course/existUnread')
