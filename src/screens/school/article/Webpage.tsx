/*
 * Shows an article's link in a web view inside the app, under a header with an empty title; the
 * address passes through `overHttps` before it is loaded.
 */
import { useDarkStatusBar } from '@/components/hooks/useDarkStatusBar'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { overHttps } from '@/core/pictureUrl'
import { WebPage } from '@/platform/views/WebPage'

/** The page behind a link of an article. */
export function Webpage({ route }: ScreenProps<'Webpage'>) {
  useDarkStatusBar()
  return (
    <Page header={<CustomHeader title="" />} background="#fff">
      <WebPage url={overHttps(route.params.url)} />
    </Page>
  )
}
