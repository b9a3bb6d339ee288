import { Failure } from '@/core/Failure'
import { overHttps } from '@/core/pictureUrl'

import type { PageEnvelope } from './http/businessRequest'
import { ask, change } from './http/calls'

export type CourseId = number | string

export type Course = {
  id: CourseId
  title?: string | null
  /** The cover's whole address. */
  imgUrl?: string | null
  /** 1 with a video. */
  existVideo?: number | null
  read?: boolean | null
  viewCount?: number | null
  likeCount?: number | null
  collectCount?: number | null
  like?: boolean | null
  collect?: boolean | null
  publishTime?: number | string | null
  del?: boolean | null
  /** 0 withdrawn. */
  publishState?: number | null
  /** Where the article lies; only the detail tells it. */
  contentUrl?: string | null
}

export type DirectoryId = number | string

export type CourseDirectory = {
  id: DirectoryId
  name?: string | null
  /** Its place among its siblings. */
  index?: number | null
  child?: CourseDirectory[] | null
  existUnReadCourse?: boolean | null
}

/** Pages count from 0. The path holds the directories' ids from the top down, each followed by "/". */
type CourseQuery = { page: number; size: number; directoryIdPath?: string }
type CoursePage = PageEnvelope<Course> | null
type OneCourse = { courseId: CourseId }

/** The directories in which the courses lie. */
export const contentList = () => ask<CourseDirectory[] | null>('/online-course/directory/get')

/** Only the directories that hold courses which the user has collected or liked. */
export const contentOwnList = () => ask<CourseDirectory[] | null>('/online-course/directory/getOwn')

export const courseList = (params: CourseQuery & { title?: string }) => ask<CoursePage>('/online-course/course/query', { params })

export const collectCourseList = (params: CourseQuery) => ask<CoursePage>('/online-course/course/queryCollect', { params })

export const likeCourseList = (params: CourseQuery) => ask<CoursePage>('/online-course/course/queryLike', { params })

/** Counts as reading the course. */
export const courseDetail = (params: { id: CourseId }) => ask<Course | null>('/online-course/course/get', { params })

/** Whether there are courses that the user has not read. */
export const existUnread = () => ask<{ exist: boolean }>('/online-course/course/existUnread')

export const likeCourse = (data: OneCourse) => change<null>('/online-course/course/like', { data })

export const cancelLikeCourse = (data: OneCourse) => change<null>('/online-course/course/cancelLike', { data })

export const collectCourse = (data: OneCourse) => change<null>('/online-course/course/collect', { data })

export const cancelCollectCourse = (data: OneCourse) => change<null>('/online-course/course/cancelCollect', { data })

/** The HTML of a course's article. */
export async function courseContent(contentUrl: string): Promise<string> {
  const body: unknown = await ask(overHttps(contentUrl), { answers: 'text' })
  if (typeof body !== 'string') throw new Failure('')
  return body
}
