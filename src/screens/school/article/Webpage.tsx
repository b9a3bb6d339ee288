import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { WebPage } from '@/platform/views/WebPage'

import { useDarkStatusBar } from '../useDarkStatusBar'

/** The page behind a link of an article. */
export function Webpage({ route }: ScreenProps<'Webpage'>) {
  useDarkStatusBar()
  return (
    <Page header={<CustomHeader title="" />} background="#fff">
      <WebPage url={route.params.url} />
    </Page>
  )
}
