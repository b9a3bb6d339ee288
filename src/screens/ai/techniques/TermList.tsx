/*
 * Shows the techniques in three tabs, one per glossary level, with the same TermTab component
 * behind each. The tab index is held here and drives both the tab bar and the scenes. Copying
 * passes through here as well: a tab reports a copy, the counter rises, and the merchant tab
 * receives the new count as part of its list query.
 */
import { useState } from 'react'

import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import type { Translated } from '@/core/translated'
import { isChinese, translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import type { GlossaryLevel } from '@/services/recipes/glossary'

import { UnderlinedTabs } from '../writing/UnderlinedTabs'
import { TermTab } from './TermTab'

/** The techniques of one recipe, of the merchant and of the system. */
export function TermList({ route: { params } }: ScreenProps<'TermList'>) {
  const [index, setIndex] = useState(0)
  // Handed on to the merchant tab alone, while the others get 0, so a copy made from a recipe
  // renews the merchant's list and leaves the other queries as they were.
  const [copyCount, setCopyCount] = useState(0)
  const routes: { key: GlossaryLevel; title: Translated }[] = [
    { key: 'recipe', title: translate('菜谱技法') },
    { key: 'merchant', title: translate('商家技法') },
    { key: 'sys', title: translate('系统技法') },
  ]
  return (
    <Page header={<CustomHeader title={translate('技法库')} titleStyle={{ fontSize: isChinese() ? 15 : 12 }} />}>
      <TabView
        lazy
        animationEnabled={false}
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        renderTabBar={({ jumpTo }) => (
          <UnderlinedTabs index={index} tabs={routes.map(({ key, title }) => ({ title, onPress: () => jumpTo(key) }))} />
        )}
        renderScene={({ route: { key } }) => (
          <TermTab
            level={key}
            recipeId={params.recipeId}
            isCurrent={key === routes[index]?.key}
            copyCount={key === 'merchant' ? copyCount : 0}
            onCopied={() => setCopyCount((count) => count + 1)}
          />
        )}
      />
    </Page>
  )
}
