/*
 * Shows the draft of an AI recipe for editing, and reports each change to the owner as a partial
 * draft. Without grouping there is a single text field; with it, tabs switch between cooking
 * steps, preparation and a read-only list of materials. The draft comes from the owner, and only
 * the chosen tab and the visibility of the techniques sheet are kept here. Using a tab, a link or
 * a field also calls onUse.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { LINK_COLOR, PAGE_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import { Material } from '../sections/Material'
import { Prepare } from '../sections/Prepare'
import { RowCountEditor } from '../sections/RowCountEditor'
import { SelectTab } from '../sections/SelectTab'
import type { AiDraft } from './aiDraft'
import { RecipeTechnicalDetails } from './RecipeTechnicalDetails'

type Props = {
  draft: AiDraft
  viewOnly: boolean
  isBusy: boolean
  /**
   * Carries only the fields that changed, so the owner has to merge them into the draft.
   */
  onChange: (fields: Partial<AiDraft>) => void
  /** The chef has turned to this area. */
  onUse: () => void
}

/**
 * The key identifies a section in the code and the label is what the user reads; they differ for
 * 菜谱信息, which is shown as 烹饪步骤. "as const" keeps the keys literal, so the tab state below accepts
 * these three values and no other string.
 */
const TABS = [
  { key: '菜谱信息', label: '烹饪步骤', icon: 'cook' },
  { key: '备菜处理', label: '备菜处理', icon: 'knife' },
  { key: '用料清单', label: '用料统计', icon: 'ingredient' },
] as const

/** The recipe as one free text, or as its three sections. */
export function EditingArea({ draft, viewOnly, isBusy, onChange, onUse }: Props) {
  const [tab, setTab] = useState<(typeof TABS)[number]['key']>('菜谱信息')
  const [showTechModal, setShowTechModal] = useState(false)
  // Shared by both text editors, so they lock together, for a reader as well as during work, and
  // both report their focus as use of this area.
  const field = { disabled: viewOnly || isBusy, callBackFocus: onUse }

  // Stands after the hooks, which must run in the same order on every render. The chosen tab
  // therefore survives a switch to the single text and back. A manual edit clears isGen along with
  // the new text.
  if (!draft.showByGroup) {
    return <RowCountEditor {...field} value={draft.recipeText} onChangeText={(recipeText) => onChange({ recipeText, isGen: false })} />
  }
  return (
    <>
      <SelectTab
        menu={TABS}
        currentkey={tab}
        onChange={(key) => {
          // The owner hears of the use before the section changes, as it does before the
          // techniques sheet opens.
          onUse()
          setTab(key)
        }}
      />
      {tab === '菜谱信息' && (
        <>
          <TrackedTouchable
            onPress={() => {
              onUse()
              setShowTechModal(true)
            }}
            style={styles.link}
          >
            <Text style={styles.linkText}>{translate('技法明细')}</Text>
            <Icon name="chevron-right" size={11} color={LINK_COLOR} />
          </TrackedTouchable>
          <RowCountEditor {...field} group value={draft.stepText} onChangeText={(stepText) => onChange({ stepText, isGen: false })} />
        </>
      )}
      {tab === '备菜处理' && (
        <Prepare text={draft.prepareText} disabled={viewOnly} onChange={(prepareText) => onChange({ prepareText })} onUse={onUse} />
      )}
      {tab === '用料清单' && (
        <View style={styles.materials}>
          <NoticeBand text={translate('用料统计仅供查看，不可修改')} />
          <ScrollView contentContainerStyle={styles.lists}>
            <Material title={translate('食材')} materials={draft.ingredients} />
            <Material title={translate('调料')} materials={draft.seasonings} />
          </ScrollView>
        </View>
      )}
      <RecipeTechnicalDetails
        text={draft.stepCollectInfo.stepDetailsText}
        showTechModal={showTechModal}
        setShowTechModal={setShowTechModal}
      />
    </>
  )
}

/**
 * The materials section fills the remaining height, so its list scrolls beneath the notice, which
 * stays in place.
 */
const styles = StyleSheet.create({
  link: { alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 2, paddingVertical: 10, paddingHorizontal: 16 },
  linkText: { color: LINK_COLOR, fontSize: 14 },
  materials: { flex: 1, backgroundColor: PAGE_COLOR },
  lists: { gap: 12, padding: 12 },
})
