/*
 * Shows one course as a scrolling article with its title and facts on top. The course itself comes
 * with the route's parameters, so the heading can be drawn at once, while the body is first
 * fetched from the content address and parsed. The collect and like buttons lie outside the
 * scrolling page and don't wait for the body.
 */
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { type Course, courseContent } from '@/services/courses'

import { publishTimeOf } from '../courses/courseTexts'
import { ViewCount } from '../courses/Item'
import { ArticleBody, SIDE_MARGIN } from './ArticleBody'
import { Btns } from './Btns'
import { readArticle } from './readArticle'

/**
 * The address serves twice: to fetch the HTML, and as the base for relative addresses in it. A
 * picture `2.png` in `courses/12.html` is looked for at `courses/2.png`.
 */
const loadArticle = async (url: string) => readArticle(await courseContent(url), url)

/** One course: its article, and the buttons that collect and like it. */
export function Article({ route }: ScreenProps<'Article'>) {
  const { detail, onUpdateData } = route.params
  useDarkStatusBar()
  // `ready` is false for a course whose content address is missing or empty, since there is
  // nothing to load then.
  const { data: article, loading, failed, reload } = useLoad(loadArticle, detail.contentUrl ?? '', { ready: Boolean(detail.contentUrl) })
  useEffect(() => {
    // What `toast` returns becomes the effect's cleanup, which React runs when `loading` changes
    // or the screen is unmounted. Without the `return` that call would be lost.
    if (loading) return toast({ type: 'loading', title: translate('加载中...') })
  }, [loading])

  return (
    <View style={styles.screen}>
      <Page scrolls background="#fff" contentStyle={styles.content}>
        <Heading course={detail} />
        {article && <ArticleBody article={article} />}
        {failed && <EmptyView type="reload" onReloadPress={reload} />}
      </Page>
      <Btns detail={detail} onUpdateData={onUpdateData} />
    </View>
  )
}

/**
 * The facts wrap onto another line when they run out of width. The automatic left margin of the
 * time pushes it to the right end of its line.
 */
const Heading = ({ course }: { course: Course }) => (
  <View style={styles.heading}>
    <Text role="heading" style={styles.title}>
      {course.title}
    </Text>
    <View style={styles.facts}>
      <View style={styles.origin}>
        <Picture source={require('@/assets/pictures/login_logo.png')} fit="contain" style={styles.logo} />
        <Text style={styles.official}>{translate('官方教程')}</Text>
      </View>
      <ViewCount count={course.viewCount} />
      <Text style={styles.time}>{publishTimeOf(course)}</Text>
    </View>
  </View>
)

/**
 * The bottom padding of 104 depends on the sizes in `Btns`: the buttons start 45 above the bottom
 * and are 48 high, so they reach up to 93 and leave a gap of 11. Change the two together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  /** The article's end comes to rest above the buttons. */
  content: { paddingHorizontal: SIDE_MARGIN, paddingBottom: 104 },
  heading: { gap: 10, paddingVertical: 12, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER_COLOR },
  title: { color: TEXT_COLOR, fontSize: 20, lineHeight: 28, fontWeight: '600' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 4 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  logo: { width: 16, height: 16 },
  official: { color: SECONDARY_COLOR, fontSize: 12 },
  time: { marginLeft: 'auto', color: HINT_COLOR, fontSize: 12 },
})
