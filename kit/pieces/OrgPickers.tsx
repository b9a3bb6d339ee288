/*
 * Tries the organization pickers on trees made from the sandbox's sample merchants. Buttons open
 * the modal pickers by name, and the page bars, selector bars and field stand inline. The modal
 * pickers and page bars share one pair of chosen keys and covered stores; the editable selector
 * bars and the field share a single value. A choice made in one therefore shows in the others that
 * read the same state.
 */
import { useState } from 'react'
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { tip } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'
import { OrgSelect } from '@/screens/org/shared/OrgSelect'
import { OrgSelectField } from '@/screens/org/shared/OrgSelectField'
import { OrgSelectorBar } from '@/screens/org/shared/OrgSelectorBar'
import { PageOrgTop } from '@/screens/org/shared/PageOrgTop'
import { treeOf } from '@/store/TreeHandler'

import { sampleMerchants } from '../../sandbox/merchants/samples'
import { State } from '../State'

/**
 * Takes the first and third merchant and skips the second. The trees are built once on import, so
 * renders reuse the same handlers and the large tree isn't rebuilt.
 */
const [noodleTree, , chainTree] = sampleMerchants.map(({ orgs }) =>
  treeOf(
    orgs.map(({ orgId, orgName, parentOrgId, orgType, syncParentRecipe }) => {
      // These two organizations get all three auth flags as false and the others get true, so the
      // pickers have nodes without rights to show.
      const isOwn = orgId !== '1001-R' && orgId !== '1001-4'
      const auth = { accountAuth: isOwn, orgAuth: isOwn, dataAuth: isOwn }
      // Renames the sample's fields to those of the tree: parentOrgId becomes the parent link, and
      // an orgType of 11 marks a store.
      return { code: orgId, label: orgName, parent: parentOrgId, isStore: orgType === 11, orgType, syncParentRecipe, ...auth }
    }),
  ),
)

/** What a picker hands back shows as a tip. */
export default function OrgPickers() {
  // Holds the name of the open picker, so at most one is shown; undefined means none.
  const [open, setOpen] = useState<string>()
  const [keys, setKeys] = useState<string[]>([])
  const [stores, setStores] = useState<string[]>([])
  const [value, setValue] = useState('')
  // Receives the chosen keys and the stores they cover. The tip gives both counts: two keys
  // covering five stores read "2 / 5". It doesn't touch open, so closing is left to onClose.
  const take = (chosen: string[], covered: string[]) => {
    setKeys(chosen)
    setStores(covered)
    tip(asIs(`${chosen.length} / ${covered.length}`))
  }
  // Builds the props common to the modal pickers. The name must equal one in the button list
  // below, or the picker could never open. The same keys go to pickers on both trees, so a picker
  // may receive keys from the other tree.
  const select = (name: string) => ({
    show: open === name,
    keys,
    onClose: () => setOpen(undefined),
    onConfirm: take,
  })
  // The loading picker gets no tree, and one selector bar gets undefined as its tree together with
  // a reload handler.
  return (
    <ScrollView>
      <State name="OrgSelect">
        {['one', 'any', 'one of 3,000', 'any of 3,000', 'loading'].map((name) => (
          <TrackedTouchable key={name} onPress={() => setOpen(name)}>
            <Text>{name}</Text>
          </TrackedTouchable>
        ))}
      </State>
      <State name="PageOrgTop">
        <PageOrgTop keys={keys} stores={stores} onConfirm={take} treeHandler={noodleTree} 门店子账号={false} />
        <PageOrgTop keys={keys} stores={stores} onConfirm={take} treeHandler={noodleTree} 门店子账号 />
      </State>
      <State name="OrgSelectorBar">
        <OrgSelectorBar value={value} onChange={setValue} treeHandler={noodleTree} canSelectDisabled disableMiddle />
        <OrgSelectorBar
          value={value}
          onChange={setValue}
          treeHandler={noodleTree}
          hideLeaf
          allowSelectAll
          allTitle={translate('全部组织')}
        />
        <OrgSelectorBar value="1003-900" onChange={() => {}} treeHandler={chainTree} canSelectDisabled />
        <OrgSelectorBar value="" onChange={() => {}} treeHandler={undefined} onReload={() => tip(asIs('onReload'))} />
      </State>
      <State name="OrgSelectField">
        <OrgSelectField value={value} onChange={setValue} currentKey="1001-S" />
      </State>
      <OrgSelect
        {...select('one')}
        onlyOne
        allowEmpty
        isShowStoreNum
        showSpace
        treeHandler={noodleTree}
        disabledOrgMap={{ '1001-6': true }}
      />
      <OrgSelect {...select('any')} treeHandler={noodleTree} />
      <OrgSelect {...select('one of 3,000')} onlyOne allowEmpty isShowStoreNum treeHandler={chainTree} />
      <OrgSelect {...select('any of 3,000')} treeHandler={chainTree} />
      <OrgSelect {...select('loading')} loading />
    </ScrollView>
  )
}
