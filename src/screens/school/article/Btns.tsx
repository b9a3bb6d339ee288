/*
 * Floats two toggle buttons over an article and tracks the course's flags and counts as they
 * change. A tap sends its request first, and the local copy changes after the answer has passed
 * `dataOf`. The state drives what is drawn, while the ref holds the newest copy for code that runs
 * outside a render. `onUpdateData` hears the result when the article loses the front, or at once
 * if an answer comes later than that.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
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

/**
 * The keys double as the names of the course's flags, read as `course[mark]`, and `count` names
 * the field with the matching number. Renaming a key breaks both reads and writes.
 */
const marks = {
  collect: { name: '收藏', done: '收藏成功', count: 'collectCount', icon: 'star', set: collectCourse, cancel: cancelCollectCourse },
  like: { name: '点赞', done: '点赞成功', count: 'likeCount', icon: 'thumbs-up', set: likeCourse, cancel: cancelLikeCourse },
} as const

type Mark = keyof typeof marks
/** `isSeen`: the article is still in front. */
type Change = (mark: Mark, isSet: boolean, isSeen: boolean) => void

/** Collect and like. They keep their own copy of the course, and report it whenever the article is left or covered. */
export function Btns({ detail, onUpdateData }: ParamsOf<'Article'>) {
  const [course, setCourse] = useState(detail)
  const [copied, setCopied] = useState(detail)
  // Setting state during render makes React start over before the buttons are drawn, so a new
  // `detail` never shows old marks. The comparison keeps this from looping.
  if (copied !== detail) {
    setCopied(detail)
    setCourse(detail)
  }

  // An answer may come when the article has been left; the list has to hear of it all the same.
  const latest = useRef(course)
  // `void` keeps the assigned course from being returned, as React takes an effect's return value
  // for its cleanup.
  useLayoutEffect(() => void (latest.current = course), [course])
  const report = () => {
    const { likeCount, viewCount, like, collect } = latest.current
    // Sent even when no button was pressed, so that the course counts as read. Flags that are
    // missing go out as false.
    onUpdateData?.({ read: true, likeCount, viewCount, like: Boolean(like), collect: Boolean(collect) })
  }
  const reportOnLeaving = useEffectEvent(report)
  const isInFront = useIsInFront()
  useEffect(() => {
    // The cleanup runs when the front is lost or the screen is unmounted in front. An article that
    // is already covered doesn't report again on unmounting.
    if (isInFront) return () => reportOnLeaving()
  }, [isInFront])

  const change: Change = (mark, isSet, isSeen) => {
    const { count, done } = marks[mark]
    // The ref is written before the state, so `report` below sees the change at once and two
    // answers before a redraw add up. Cancelling at a count of 0 or none stays at 0.
    latest.current = { ...latest.current, [mark]: isSet, [count]: Math.max(0, (latest.current[count] ?? 0) + (isSet ? 1 : -1)) }
    setCourse(latest.current)
    // The report on leaving has already gone out by then without this change, so it is repeated
    // here and the tip is left out.
    if (!isSeen) report()
    else if (isSet) tip(translate(done))
  }
  // With `box-none` the row itself takes no touches, so the article can still be scrolled beside
  // and between the buttons.
  return (
    <View pointerEvents="box-none" style={styles.row}>
      <MarkButton mark="collect" course={course} onChange={change} />
      <MarkButton mark="like" course={course} onChange={change} />
    </View>
  )
}

function MarkButton({ mark, course, onChange }: { mark: Mark; course: Course; onChange: Change }) {
  const { name, count, icon, set, cancel } = marks[mark]
  const isSet = Boolean(course[mark])
  const { run, isInFront } = useAction({ sends: true })
  const toggle = async () => {
    dataOf(await (isSet ? cancel : set)({ courseId: course.id }))
    // `isInFront` is asked after the answer has come, not at the tap. If the request or `dataOf`
    // throws, this line isn't reached and the mark stays as it was.
    onChange(mark, !isSet, isInFront())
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
