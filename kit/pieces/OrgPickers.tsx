import { useState } from 'react'
import { ScrollView } from 'react-native'

import { Text } from '@/components/Text'
import { TrackedTouchable } from '@/components/Tracked'
import { tip } from '@/core/popup'
import { OrgSelect } from '@/screens/org/OrgSelect'
import { treeOf } from '@/store/TreeHandler'

import { sampleMerchants } from '../../sandbox/merchants'
import { State } from '../State'

const [noodleTree, , chainTree] = sampleMerchants.map(({ orgs }) =>
  treeOf(
    orgs.map(({ orgId, orgName, parentOrgId, orgType, syncParentRecipe }) => {
      const isOwn = orgId !== '1001-R' && orgId !== '1001-4'
      const auth = { accountAuth: isOwn, orgAuth: isOwn, dataAuth: isOwn }
      return { code: orgId, label: orgName, parent: parentOrgId, isStore: orgType === 11, orgType, syncParentRecipe, ...auth }
    }),
  ),
)

/** What a picker hands back shows as a tip. */
export default function OrgPickers() {
  const [open, setOpen] = useState<string>()
  const [keys, setKeys] = useState<string[]>([])
  const select = (name: string) => ({
    show: open === name,
    keys,
    onClose: () => setOpen(undefined),
    onConfirm: (chosen: string[], stores: string[]) => {
      setKeys(chosen)
      tip(`${chosen.length} / ${stores.length}`)
    },
  })
  return (
    <ScrollView>
      <State name="OrgSelect">
        {['one', 'any', 'one of 3,000', 'any of 3,000', 'loading'].map((name) => (
          <TrackedTouchable key={name} onPress={() => setOpen(name)}>
            <Text>{name}</Text>
          </TrackedTouchable>
        ))}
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
