import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import type { ParamsOf } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { cancelCollectCourse, cancelLikeCourse, collectCourse, type Course, likeCourse } from '@/services/courses'
import { dataOf } from '@/services/http/dataOf'

import { formatNumber } from '../courses/courseTexts'

const marks = {
  collect: { name: '收藏', done: '收藏成功', count: 'collectCount', icon: 'star', set: collectCourse, cancel: cancelCollectCourse },
  like: { name: '点赞', done: '点赞成功', count: 'likeCount', icon: 'thumbs-up', set: likeCourse, cancel: cancelLikeCourse },
} as const

type Mark = keyof typeof marks

/** Collect and like. They keep their own copy of the course, and report it whenever the article is left or covered. */
export function Btns({ detail, onUpdateData }: ParamsOf<'Article'>) {
  const [course, setCourse] = useState(detail)
  const [copied, setCopied] = useState(detail)
  if (copied !== detail) {
    setCopied(detail)
    setCourse(detail)
  }

  const report = useEffectEvent(() => {
    const { likeCount, viewCount, like, collect } = course
    onUpdateData?.({ read: true, likeCount, viewCount, like: Boolean(like), collect: Boolean(collect) })
  })
  const isInFront = useIsInFront()
  useEffect(() => {
    if (isInFront) return () => report()
  }, [isInFront])

  const change = (mark: Mark, isSet: boolean) => {
    const { count } = marks[mark]
    setCourse((last) => ({ ...last, [mark]: isSet, [count]: Math.max(0, (last[count] ?? 0) + (isSet ? 1 : -1)) }))
  }
  return (
    <View pointerEvents="box-none" style={styles.row}>
      <MarkButton mark="collect" course={course} onChange={change} />
      <MarkButton mark="like" course={course} onChange={change} />
    </View>
  )
}

function MarkButton({ mark, course, onChange }: { mark: Mark; course: Course; onChange: (mark: Mark, isSet: boolean) => void }) {
  const { name, done, count, icon, set, cancel } = marks[mark]
  const isSet = Boolean(course[mark])
  const { run, isInFront } = useAction()
  const toggle = async () => {
    // The answer counts even when a link has covered the article meanwhile.
    dataOf(await (isSet ? cancel : set)({ courseId: course.id }))
    onChange(mark, !isSet)
    if (!isSet && isInFront()) tip(translate(done))
  }
  const color = isSet ? ACCENT_COLOR : TEXT_COLOR
  const shown = formatNumber(course[count])
  return (
    <TrackedTouchable
      accessibilityLabel={`${translate(name)} ${shown}`}
      aria-selected={isSet}
      activeOpacity={0.9}
      onPress={() => void run(toggle)}
      style={[styles.button, isSet && styles.set]}
    >
      <Icon name={isSet ? `${icon}-solid` : icon} size={22} color={color} />
      <Text style={[styles.count, { color }]}>{shown}</Text>
    </TrackedTouchable>
  )
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0, bottom: 45, flexDirection: 'row', justifyContent: 'center', gap: 16 },
  button: {
    width: 120,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 24,
    backgroundColor: '#fff',
    boxShadow: '0 2px 12px rgba(0, 0, 0, 0.16)',
  },
  set: { backgroundColor: '#FFF0E9' },
  count: { fontSize: 15, fontWeight: '500' },
})
