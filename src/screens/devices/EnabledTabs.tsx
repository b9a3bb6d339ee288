/*
 * Puts two ready-made lists under two tabs, with their totals next to the titles. The caller holds
 * the index, so a swipe or press shows only once onIndexChange has updated it.
 */
import type { ReactNode } from 'react'

import { renderTabBar } from '@/components/page/renderTabBar'
import { translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'

type Tab = { total?: number; list: ReactNode }
type Props = { enabled: Tab; disabled: Tab; index: number; onIndexChange: (index: number) => void }

/** A device's enabled and disabled recipes, side by side. */
export function EnabledTabs({ enabled, disabled, index, onIndexChange }: Props) {
  // The order gives index its meaning: 0 is enabled, 1 is disabled. The keys must match the test
  // in renderScene.
  const routes = [
    { key: 'enabled', title: translate('启用（状态）'), supText: enabled.total },
    { key: 'disabled', title: translate('停用（状态）'), supText: disabled.total },
  ]
  return (
    <TabView
      navigationState={{ routes, index }}
      onIndexChange={onIndexChange}
      renderTabBar={renderTabBar()}
      renderScene={({ route }) => (route.key === 'enabled' ? enabled : disabled).list}
    />
  )
}
