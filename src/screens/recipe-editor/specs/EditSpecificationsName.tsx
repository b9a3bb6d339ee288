/*
 * Edits one name in a local draft that starts from the name in the route, or empty when there is
 * none. Saving hands the draft to `onSave` and goes back at once, without waiting for a result.
 */
import { useState } from 'react'

import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { goBack, type ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { NameField } from '../forms/NameField'
import { sectionStyles } from '../forms/SectionItem'

/** Hands a name back to whoever has opened it, as it was typed. */
export function EditSpecificationsName({ route }: ScreenProps<'EditSpecificationsName'>) {
  const { name, onSave } = route.params
  const [text, setText] = useState(name ?? '')
  const save = () => {
    onSave(text)
    goBack()
  }
  // The flag is true for an empty text, unless the name came in as exactly ''. Clearing "A", or
  // opening without a name, sets it.
  useHeaderAction(translate('保存'), save, !text && name !== '')
  return (
    <Page background="#fff" contentStyle={sectionStyles.form}>
      <NameField value={text} maxLength={16} placeholder={translate('请填写规格名称…')} onChangeText={setText} />
    </Page>
  )
}
