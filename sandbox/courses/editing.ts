/*
 * Finds, publishes and withdraws courses in the world's list, which it changes in place.
 */
import { Refusal } from '../frame/answers'
import type { World } from '../frame/world'
import { sendPush } from '../push/sendPush'
import type { Lesson } from './records'

/**
 * Ids are compared as text, so 7 and "7" find the same course.
 */
export function lessonBy(world: World, id: unknown): Lesson {
  const lesson = world.courses.find((candidate) => String(candidate.id) === String(id))
  if (!lesson) throw new Refusal(4040, '课程不存在')
  return lesson
}

/** Puts a course at the head of the list, and tells the phones. */
export function publishCourse(world: World, fields: Partial<Lesson> = {}): Lesson {
  // The 0 gives the first course id 1 when the list is empty. `fields` comes last and can replace
  // any default, even the id.
  const lesson: Lesson = {
    id: Math.max(0, ...world.courses.map(({ id }) => id)) + 1,
    title: '新教程',
    path: '5/',
    cover: 'courses/pictures/phone-0',
    html: '<p>内容即将更新。</p>',
    publishTime: world.now(),
    state: 'published',
    others: { views: 0, likes: 0, collections: 0 },
    ...fields,
  }
  world.courses.unshift(lesson)
  sendPush(world, 'message', { content: JSON.stringify({ api: 'online-course-service.newCourse' }) })
  return lesson
}

export function withdrawCourse(world: World, id: number) {
  // The course stays in the list, and only its state changes.
  lessonBy(world, id).state = 'withdrawn'
}
