/*
 * Draws the two panels over the main tabs, steered wholly by the parent through `open` and
 * `onOpen`. A confirmed choice of organisations goes to the `org` store together with its stores,
 * and the selection shown is read back from there.
 */
import { dispatch } from '@/core/state'
import { SpaceModal } from '@/screens/account/shared/SpaceModal'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'
import { useStore } from '@/store/useStore'

import { OrgSelect } from '../shared/OrgSelect'

/**
 * One value names the open panel, so the two cannot show together; undefined closes both.
 */
type Panel = 'orgs' | 'spaces'
type Props = { open?: Panel; onOpen: (panel?: Panel) => void; disabledOrgMap?: Record<string, true> }

/** What the first line of the main tabs opens: the choice of an organisation for all of them, and that of another space. */
export function MainTopPanels({ open, onOpen, disabledOrgMap }: Props) {
  const { appTreeHandler, appTreeSelectedKeys } = useStore(({ org }) => org)
  const isPersonal = useIsPersonalSpace()
  // In a personal space the organisation panel is not mounted at all, while the space panel stays
  // available. Choosing a space from the first panel swaps `open` from 'orgs' to 'spaces'.
  return (
    <>
      {!isPersonal && (
        <OrgSelect
          show={open === 'orgs'}
          onlyOne
          allowEmpty
          isShowStoreNum
          showSpace
          keys={appTreeSelectedKeys}
          treeHandler={appTreeHandler}
          disabledOrgMap={disabledOrgMap}
          onConfirm={(keys, stores) =>
            dispatch({ type: 'org/updateState', payload: { appTreeSelectedKeys: keys, appTreeSelectedStores: stores } })
          }
          onSelectSpace={() => onOpen('spaces')}
          onClose={() => onOpen(undefined)}
        />
      )}
      <SpaceModal show={open === 'spaces'} onClose={() => onOpen(undefined)} />
    </>
  )
}
