import { translate } from '@/i18n/translate'

import { UnderlinedTabs } from '../writing/UnderlinedTabs'

type Props = { showsSteps: boolean; onText: () => void; onPreview: () => void }

/** Between a text and the steps that the server reads in it. */
export const TextTabs = ({ showsSteps, onText, onPreview }: Props) => (
  <UnderlinedTabs
    index={showsSteps ? 1 : 0}
    tabs={[
      { title: translate('文本编写'), onPress: onText },
      { title: translate('生成步骤'), onPress: onPreview },
    ]}
  />
)
