/*
 * Shows the course list under a header with a search field and directory tabs. `question` holds
 * what the server is asked, `selection` the confirmed directories, and `inPanel` the one whose
 * tree the filter panel displays. A tab press opens the panel; confirming it passes through
 * `onFilter` to `narrow`, and a search ends in `narrow` too. Refreshes also come from the unread
 * flag, from pushes about a new course and from a refused opening.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useBarPlace } from '@/components/filters/DropPanel'
import { SearchBar } from '@/components/forms/SearchBar'
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { useIsInFront } from '@/components/hooks/useIsInFront'
import { useLoad } from '@/components/hooks/useLoad'
import type { ListHandle } from '@/components/lists/ListProps'
import { PagedList } from '@/components/lists/PagedList'
import { usePagedList } from '@/components/lists/usePagedList'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { navigate } from '@/core/navigation'
import { tellsOfNewCourse, usePushListener } from '@/core/usePushListener'
import { translate } from '@/i18n/translate'
import { contentList, type CourseDirectory, courseList } from '@/services/courses'
import { dataOf } from '@/services/http/dataOf'
import { useStore } from '@/store/useStore'

import { DirectoryTabs, TABS_HEIGHT } from '../directories/DirectoryTabs'
import { pathOf, type Selection, sortTreeByLevelAndIndex } from '../directories/directoryTree'
import { Filter } from '../directories/Filter'
import { ScanButton } from '../scan/ScanButton'
import { Item } from './Item'
import { useOpenCourse, withReport } from './useOpenCourse'

/**
 * An absent answer becomes an empty tree, which leaves just the fixed first tab. The sort works in
 * place on the array that this call received.
 */
const loadTree = async () => sortTreeByLevelAndIndex(dataOf(await contentList()) ?? [])

/** The platform's courses, searched by title and narrowed by directory. */
export function School() {
  useDarkStatusBar()
  const { data: tree = [] } = useLoad(loadTree)
  /** Asks for everything until the user narrows it. */
  const [question, setQuestion] = useState<{ title?: string; directoryIdPath?: string }>({})
  // Runs from the top level down: `[1, 12]` becomes the path "1/12/", and an empty array becomes
  // "".
  const [selection, setSelection] = useState<Selection>([])
  /** The one directory whose tab was pressed last. */
  const [inPanel, setInPanel] = useState<CourseDirectory[]>([])
  const [isPanelOpen, setPanelOpen] = useState(false)
  // The panel waits until `tabsTop` is above 0, since its upper edge is computed from it: tabs at
  // 150 put the edge at 150 + 48 = 198.
  const { bar, y: tabsTop } = useBarPlace(isPanelOpen)

  const list = useRef<ListHandle>(null)
  const courses = usePagedList(courseList, question, { initPage: 0, uniqKey: 'id' })
  const reload = () => void courses.handleRefresh()
  useWhileUnread(reload)
  // The tabs, which raise that flag, hear no push while this screen covers them.
  usePushListener((push) => tellsOfNewCourse(push) && reload())
  const open = useOpenCourse({
    reload,
    // A report rewrites the matching row without a reload. It carries `read: true`, so the row
    // loses its "New" badge.
    followReports: (course) => (report) => courses.handleUpdateList((rows) => withReport(rows, course.id, report)),
  })

  const narrow = (fields: typeof question) => {
    // Jumps without animation, so the narrowed list starts at its top rather than at the old
    // offset.
    list.current?.scrollToOffset({ offset: 0, animated: false })
    // Merging keeps the other criterion: a new title leaves the directory path as it was.
    setQuestion({ ...question, ...fields })
    reload()
  }
  const search = (title: string) => narrow({ title })
  const onFilter = (chosen: Selection) => {
    setSelection(chosen)
    setPanelOpen(false)
    narrow({ title: question.title ?? '', directoryIdPath: pathOf(chosen) })
  }
  const openPanel = (directory: CourseDirectory) => {
    // Pressing the same tab again keeps the array. It also stays after closing, so the panel still
    // has its columns while it goes away.
    if (inPanel[0] !== directory) setInPanel([directory])
    setPanelOpen(true)
  }

  const header = (
    <>
      <CustomHeader title={translate('在线学堂')}>
        <HeaderRightButton type="text" text={translate('我的收藏')} onPress={() => navigate('Star')} style={styles.collected} />
      </CustomHeader>
      <View style={styles.searchRow}>
        <ScanButton />
        <SearchBar placeholder={translate('输入教程名称…')} onSubmitEditing={search} onCancel={() => search('')} style={styles.search} />
      </View>
      <View ref={bar} collapsable={false}>
        <DirectoryTabs
          directories={tree}
          chosenId={selection[0]}
          openId={isPanelOpen ? inPanel[0]?.id : undefined}
          onPressAll={() => onFilter([])}
          onPressDirectory={openPanel}
        />
      </View>
    </>
  )
  return (
    <Page header={header}>
      <PagedList
        ref={list}
        rows={courses}
        emptyText={translate('无内容')}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <Item type="all" data={item} onPressItem={open} />}
      />
      <Filter
        data={inPanel}
        defaultValue={selection}
        visible={isPanelOpen && tabsTop > 0}
        barTop={tabsTop + TABS_HEIGHT}
        titleHeight={TABS_HEIGHT}
        onCancel={() => setPanelOpen(false)}
        onConfirm={onFilter}
      />
    </Page>
  )
}

/** Calls back when the screen comes to the front while a course is unread, and when one becomes so while it is there. */
function useWhileUnread(callback: () => void) {
  const hasUnread = useStore(({ app }) => app.unread)
  const isInFront = useIsInFront()
  // `callback` is a new function at each render. As an effect event it runs in its latest form
  // without being a dependency; as a dependency it would rerun the effect after each render and
  // refresh the list over and over.
  const latest = useEffectEvent(callback)
  useEffect(() => {
    if (hasUnread && isInFront) latest()
  }, [hasUnread, isInFront])
}

const styles = StyleSheet.create({
  collected: { flexShrink: 1, paddingLeft: 4 },
  searchRow: { height: 61, flexDirection: 'row', alignItems: 'center', paddingRight: 16 },
  search: { flex: 1 },
})
