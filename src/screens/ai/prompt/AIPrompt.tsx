import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { goBack, type ScreenProps } from '@/core/navigation'

import { PromptPanel } from './PromptPanel'

/** The prompt panel as a screen of its own. */
export const AIPrompt = ({ route: { params } }: ScreenProps<'AIPrompt'>) => (
  <Page header={<CustomHeader />} background="#fff">
    <PromptPanel isExpanded deviceType={params?.deviceType ?? ''} onSave={params?.onSave} onClose={goBack} />
  </Page>
)
