/*
 * Shows the recipe groups of one owner and, where groups may be ticked, saves the ticked ones as
 * the groups of the recipe in the store. The list component holds the rows and their ticks; the
 * page reads them through a ref when the button is pressed and hears of changes by onChange. A
 * save reads the rows, awaits saveGroups and then goes back.
 */
import { type ReactNode, useRef, useState } from 'react'

import { HeaderRightButton } from '@/components/buttons/HeaderRightButton'
import { useAction } from '@/components/hooks/useAction'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { goBack } from '@/core/navigation'
import type { Translated } from '@/core/translated'
import { isChinese, translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

import { type GroupListHandle, MerchantGroupList, StoreGroupList } from './GroupList'
import { saveGroups } from './saveGroups'

type Props = {
  title: Translated
  /** The user ticks the groups of the recipe that is being edited. */
  canSelect: boolean
  /** Without it the groups are the merchant's. */
  storeId?: string
  /** Above the list. */
  children?: ReactNode
}

export function GroupManagePage({ title, canSelect, storeId, children }: Props) {
  const { recipeId, recipeGroups } = useStore(({ recipe }) => recipe.recipeData)
  const list = useRef<GroupListHandle>(null)
  // Nothing sets it back to false: once the list has reported a change the button stays enabled,
  // even if the ticks end up as they began.
  const [isChanged, setChanged] = useState(false)
  const { run } = useAction({ cover: 'toast', tell: 'toast', fallback: translate('保存失败') })
  const save = () =>
    run(async (wait) => {
      const rows = list.current?.getCurrentList()
      // Without a mounted list or a recipe id the press ends here: nothing is sent and the page
      // stays open.
      if (!rows || recipeId === undefined) return
      const ticked = rows.filter(({ selected }) => selected)
      await wait(saveGroups(recipeId, ticked, translate('保存失败')))
      goBack()
    })

  // Both lists take the same selection props; only the store's needs an id as well.
  const selecting = { canSelect, oriSelected: recipeGroups, onChange: () => setChanged(true) }
  return (
    <Page
      background="#fff"
      header={
        <CustomHeader title={canSelect ? translate('菜谱分组') : title} titleStyle={{ fontSize: isChinese() ? 15 : 12 }} height={44}>
          {canSelect && (
            <HeaderRightButton text={translate('保存')} track={{ eventName: '保存分组' }} disable={!isChanged} onPress={save} />
          )}
        </CustomHeader>
      }
    >
      {children}
      {storeId === undefined ? (
        <MerchantGroupList ref={list} {...selecting} />
      ) : (
        <StoreGroupList ref={list} {...selecting} storeId={storeId} />
      )}
    </Page>
  )
}
