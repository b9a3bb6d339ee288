import type { ComponentProps } from 'react'
import { StyleSheet } from 'react-native'

import { MUTED_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import { useTranslate } from '@/i18n/translate'

import { CollapsibleSection, type FilterSection } from '../basics/CollapsibleSection'
import { Text } from '../basics/Text'
import { Drawer } from './Drawer'

type Props = {
  visible: boolean
  /** Copies of the owner's filters: the chosen flags change in place. */
  sectionData: FilterSection[]
  /** Gets the sections with their chosen options only. */
  onOK: (sections: FilterSection[]) => unknown
  /** "重置" and the back button. */
  onReset: () => void
  onCancel: () => void
  navigation?: ComponentProps<typeof Drawer>['navigation']
}

/** The side filter of the lists: sections of options to choose from. */
export function RecipeFilterDrawer({ visible, sectionData, onOK, onReset, onCancel, navigation }: Props) {
  const t = useTranslate()
  const confirm = () => onOK(sectionData.map((section) => ({ ...section, listData: section.listData.filter(({ selected }) => selected) })))
  return (
    <Drawer show={visible} onCancelText={translate('重置')} onOk={confirm} onCancel={onReset} onHide={onCancel} navigation={navigation}>
      {sectionData.map((section) => (
        <CollapsibleSection key={section.type} section={section} />
      ))}
      {sectionData.length === 0 && <Text style={styles.none}>{t('暂无分组')}</Text>}
    </Drawer>
  )
}

const styles = StyleSheet.create({
  none: { padding: 24, color: MUTED_COLOR, fontSize: 14, textAlign: 'center' },
})
