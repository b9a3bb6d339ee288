import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { FormRow } from '@/components/forms/FormRow'
import type { Translated } from '@/core/translated'
import type { TreeHandler } from '@/store/TreeHandler'

import { OrgSelectField } from './OrgSelectField'

type Props = {
  label: Translated
  /** The organisation or store that is edited. */
  id?: string
  value: string
  onChange: (key: string) => void
}

/** The row of a form for the organisation above. Where the user may not see that one, it can't be changed either. */
export function ParentOrgRow({ label, id, value, onChange }: Props) {
  const [tree, setTree] = useState<TreeHandler>()
  if (id && tree && !tree.上级(id)) return null
  return (
    <FormRow label={label} isRequired>
      <OrgSelectField hideLeaf currentKey={id} value={value} onChange={onChange} onTreeHandlerChange={setTree} style={styles.field} />
    </FormRow>
  )
}

const styles = StyleSheet.create({ field: { alignSelf: 'stretch', marginVertical: -10 } })
