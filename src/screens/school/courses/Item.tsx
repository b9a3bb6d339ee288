/*
 * Draws one course row: a cover, the title, two counts and the publish time, plus a popover menu
 * in the collected and liked lists. Item keeps no state and derives its look from `data` and
 * `type` at each render. A press hands the whole course to `onPressItem`, while the menu hands
 * just the id to the cancel callback that matches the list. The menu is a sibling of the
 * touchable, not a child, so it stays usable when a faded row has its press disabled.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { translate, useLanguage } from '@/i18n/translate'
import type { Course, CourseId } from '@/services/courses'

import { formatNumber, publishTimeOf } from './courseTexts'

type Cancel = (course: { courseId: CourseId }) => void

type Props = {
  /** The list that the row stands in: of all courses, of the collected or of the liked ones. */
  type: 'all' | 'collect' | 'star'
  data: Course
  onPressItem: (course: Course) => void
  runCancelStar?: Cancel
  runCancelCollect?: Cancel
}

const menuEntries = { collect: { title: '取消收藏', icon: 'star' }, star: { title: '取消点赞', icon: 'thumbs-up' } } as const

/** A course in a list. One that was deleted or withdrawn is faded and can't be opened, but keeps its menu. */
export function Item({ type, data, onPressItem, runCancelStar, runCancelCollect }: Props) {
  // Both tests are strict, so a course that lacks `del` or `publishState` counts as available.
  const isGreyed = data.del === true || data.publishState === 0
  // Undefined for the list of all courses, which drops the menu and also the margin that keeps the
  // time clear of it.
  const menuEntry = type === 'all' ? undefined : menuEntries[type]
  // With type 'all' this falls to `runCancelCollect`, but no menu exists then to call it.
  const cancel = type === 'star' ? runCancelStar : runCancelCollect
  return (
    <View style={styles.row}>
      <TrackedTouchable disabled={isGreyed} onPress={() => onPressItem(data)}>
        <View style={[styles.content, isGreyed && styles.greyed]}>
          <Cover course={data} isNew={type === 'all' && data.read === false} />
          <View style={styles.texts}>
            <Text numberOfLines={2} style={styles.title}>
              {data.title}
            </Text>
            <View style={styles.counts}>
              <ViewCount count={data.viewCount} />
              <View style={styles.count}>
                <Icon name="thumbs-up" size={14} color={HINT_COLOR} />
                <Text style={styles.small}>{formatNumber(data.likeCount)}</Text>
              </View>
            </View>
            <Text style={[styles.small, styles.time, menuEntry && styles.beforeMenu]}>{publishTimeOf(data)}</Text>
          </View>
        </View>
        {isGreyed && <GoneMark />}
      </TrackedTouchable>
      {menuEntry && (
        <PopoverProvider
          accessibilityLabel={translate('更多')}
          hitSlop={0}
          buttons={[
            {
              title: translate(menuEntry.title),
              customIcon: <Icon name={menuEntry.icon} size={20} />,
              onPress: () => cancel?.({ courseId: data.id }),
            },
          ]}
          style={styles.menu}
        >
          <IconFont name="more" size={20} color={SECONDARY_COLOR} />
        </PopoverProvider>
      )}
    </View>
  )
}

export const ViewCount = ({ count }: { count: Course['viewCount'] }) => (
  <View style={styles.count}>
    <Picture source={require('@/assets/pictures/eye_open.png')} style={styles.eye} />
    <Text style={styles.small}>{formatNumber(count)}</Text>
  </View>
)

/**
 * The outer square has a background of its own, so a course without `imgUrl` keeps the same 90 by
 * 90 space and its title does not shift. The hidden overflow clips picture and badge to the
 * rounded corners.
 */
const Cover = ({ course, isNew }: { course: Course; isNew: boolean }) => (
  <View style={[styles.square, styles.cover]}>
    {course.imgUrl ? <Picture source={{ uri: course.imgUrl }} style={styles.square} /> : null}
    {course.existVideo === 1 && (
      <View style={styles.play}>
        <Icon name="play" size={12} color="#fff" />
      </View>
    )}
    {isNew && (
      <LinearGradient colors={['#FC7E9C', '#FF3C3C']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.badge}>
        <Text style={styles.badgeText}>New</Text>
      </LinearGradient>
    )}
  </View>
)

/**
 * Sits outside the faded view, so it keeps full opacity over a cover at 0.4. As a component of its
 * own it can call the `useLanguage` hook although the row renders it conditionally.
 */
function GoneMark() {
  // Each `require` needs a literal path, since Metro resolves assets when it bundles; the path
  // can't be built from the language.
  const source = useLanguage() === 'zh' ? require('@/assets/pictures/course_gone.png') : require('@/assets/pictures/course_gone_en.png')
  return <Picture source={source} label={translate('已失效')} style={[styles.square, styles.gone]} />
}

/**
 * Some offsets depend on each other. `gone` repeats the padding of `content`, 12 down and 16 in,
 * to lie exactly on the cover. `menu` reaches 4 + 44 = 48 from the right edge, and the time ends
 * at 16 + 32 = 48, so the two meet without overlapping.
 */
const styles = StyleSheet.create({
  row: { marginTop: 6, backgroundColor: '#fff' },
  content: { flexDirection: 'row', gap: 12, paddingVertical: 12, paddingHorizontal: 16 },
  greyed: { opacity: 0.4 },
  square: { width: 90, height: 90 },
  cover: { borderRadius: 6, overflow: 'hidden', backgroundColor: PAGE_COLOR },
  gone: { position: 'absolute', top: 12, left: 16 },
  play: {
    position: 'absolute',
    right: 5,
    bottom: 5,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  badge: { position: 'absolute', top: 0, left: 0, paddingHorizontal: 6, borderBottomRightRadius: 6 },
  badgeText: { color: '#fff', fontSize: 11, lineHeight: 17, fontWeight: '500' },
  texts: { flex: 1 },
  title: { color: TEXT_COLOR, fontSize: 16, lineHeight: 22, fontWeight: '500' },
  counts: { flexDirection: 'row', gap: 16, marginTop: 6 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  eye: { width: 16, height: 16 },
  small: { color: HINT_COLOR, fontSize: 12, lineHeight: 16 },
  time: { marginTop: 'auto', textAlign: 'right' },
  beforeMenu: { marginRight: 32 },
  menu: { position: 'absolute', right: 4, bottom: 0, width: 44, height: 40, alignItems: 'center', justifyContent: 'center' },
})
