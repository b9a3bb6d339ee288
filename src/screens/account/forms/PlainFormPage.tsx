import type { ReactNode } from 'react'

import { useCoveredHeight } from '@/components/hooks/useCoveredHeight'
import { Page } from '@/components/page/Page'

/** A form under a header; it draws closer together in the part of the screen that the keyboard leaves. */
export function PlainFormPage({ isBare = false, children }: { isBare?: boolean; children: ReactNode }) {
  const gap = useCoveredHeight() ? 12 : 20
  const content = { gap, paddingTop: isBare ? 8 : 20, paddingHorizontal: 28, paddingBottom: 20 }
  return (
    <Page scrolls background={isBare ? 'transparent' : '#fff'} contentStyle={content}>
      {children}
    </Page>
  )
}
