/*
 * One form for both adding and editing a store, told apart by whether the route brings a storeId.
 * useEdited lays the user's changes over the starting values and keeps them apart as `changed`.
 * Saving checks the required fields first, then sends only the changes for an existing store or
 * the whole form for a new one, and last tells the lists and trees to load anew.
 */
import { useState } from 'react'

import { FormRow, FormRows } from '@/components/forms/FormRow'
import { TextRow } from '@/components/forms/TextRow'
import { useEdited } from '@/components/forms/useEdited'
import { useLoad } from '@/components/hooks/useLoad'
import { chooseImage } from '@/components/media/chooseImage'
import { EditPage } from '@/components/page/EditPage'
import { EmptyView } from '@/components/page/EmptyView'
import { useTitle } from '@/components/page/useTitle'
import { showFailure } from '@/components/popups/showFailure'
import { Failure } from '@/core/Failure'
import type { ScreenProps } from '@/core/navigation'
import { tip } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { ParentOrgRow } from '@/screens/org/shared/ParentOrgRow'
import { StoreLogo } from '@/screens/org/shared/StoreLogo'
import { SyncParentRow } from '@/screens/org/shared/SyncParentRow'
import { dataOf } from '@/services/http/dataOf'
import { createStore, editStore, getStoreDetail, type MerchantStore } from '@/services/merchants'
import { useMerchantId } from '@/store/useMerchantId'

import { chooseRegion, loadRegions, regionName } from './regions'
import { tellOfStores } from './tellOfStores'
import { TextBlock } from './TextBlock'

/**
 * The empty start of each text field. Its keys also decide which fields the `text` helper below
 * accepts.
 */
const none = { storeLogo: '', storeName: '', storeCode: '', contactsName: '', contactsPhone: '', storeAddress: '', storeMainBusiness: '' }

/** What the merchant keeps about a store, to be filled in. */
export function StoreEdit({ route }: ScreenProps<'StoreEdit'>) {
  const { storeId = '', parentOrgId = '' } = route.params ?? {}
  useTitle(translate(storeId ? '编辑门店' : '添加门店'))

  const merchantId = useMerchantId()
  const { data: regions } = useLoad(loadRegions)
  // A new store has no record to read, so the request waits on a storeId.
  const { data: store, emptyType, reload } = useLoad(getStoreDetail, { storeId }, { ready: storeId !== '' })
  // Later spreads win: a loaded store replaces the blanks and the parent from the route. It may
  // bring null for a field, which is why values are read with `?? ''` below.
  const { fields, changed, isChanged, change } = useEdited<Omit<MerchantStore, 'storeId' | 'merchantId'>>({
    ...none,
    parentOrgId,
    ...store,
  })
  // On at the start and used only for a new store. Switching it off counts as a change to the
  // page, though it isn't one of the edited fields.
  const [syncParentRecipe, setSync] = useState(true)

  const save = async () => {
    const missing = findMissing(fields)
    // Ends the save before anything is sent.
    if (missing) throw new Failure(missing)
    // The loaded record decides, not the id alone. If only the phone was altered, `changed` holds
    // just contactsPhone, so colleagues' changes to other fields aren't sent back in their old
    // form.
    const answer = await (store ? editStore(storeId, changed) : createStore({ ...fields, merchantId, syncParentRecipe }))
    // Stands before the tip: if it throws on the answer, neither the success message nor the
    // reloading follows.
    dataOf(answer)
    tip(translate('保存成功'))
    tellOfStores()
  }
  // Builds the props that the text rows share. Props written after the spread override them, as
  // the placeholder of the remarks does.
  const text = (label: string, field: keyof typeof none, maxLength: number) => ({
    label: translate(label),
    placeholder: translate('请填写'),
    maxLength,
    value: fields[field] ?? '',
    onChange: (typed: string) => change({ [field]: typed }),
  })
  // Without this an existing store would first appear as an empty form.
  if (storeId && !store) return <EmptyView type={emptyType} onReloadPress={reload} />
  return (
    <EditPage isChanged={isChanged || !syncParentRecipe} onSave={save}>
      <FormRows>
        <FormRow
          label={translate('门店头像')}
          onPress={() => chooseImage({ CropW: 100, CropH: 100, cropping: true }, (storeLogo) => change({ storeLogo }), 'profile')}
        >
          <StoreLogo logo={fields.storeLogo} />
        </FormRow>
        <TextRow {...text('门店名称', 'storeName', 20)} isRequired />
        <ParentOrgRow
          label={translate('所属组织')}
          id={storeId || undefined}
          value={fields.parentOrgId ?? ''}
          onChange={(chosen) => change({ parentOrgId: chosen })}
        />
        <TextRow {...text('门店编码', 'storeCode', 30)} />
      </FormRows>
      <FormRows>
        <FormRow
          label={translate('所在区域')}
          isRequired
          value={regionName(regions, fields)}
          placeholder={translate('请选择')}
          onPress={() => void chooseRegion(fields, change).catch(showFailure)}
        />
        <TextBlock {...text('详细地址', 'storeAddress', 100)} lines={2} />
      </FormRows>
      <FormRows>
        <TextRow {...text('联系人', 'contactsName', 20)} />
        <TextRow {...text('联系电话', 'contactsPhone', 20)} inputMode="tel" />
        <TextBlock {...text('备注说明', 'storeMainBusiness', 300)} placeholder={translate('请填写300字以内')} lines={4} />
      </FormRows>
      {!storeId && (
        <SyncParentRow
          checked={syncParentRecipe}
          onChange={setSync}
          note={translate('创建后想开启/关闭同步上级菜谱，可前往菜谱管理--组织菜谱找到门店开启/关闭此功能。')}
        />
      )}
    </EditPage>
  )
}

/** What must be filled in before a store can be saved, in the words that ask for it. */
function findMissing({ storeName, parentOrgId, regionType, cityId }: Partial<MerchantStore>): string | undefined {
  // A name of blanks alone counts as missing. Only the first gap is reported, in the order in
  // which the form shows the fields.
  if (!storeName?.trim()) return translate('请填写{{title}}', { title: translate('门店名称') })
  if (!parentOrgId) return translate('请选择{{title}}', { title: translate('所属组织') })
  // Overseas stores have no city: chooseRegion gives them regionType 1 and an undefined cityId,
  // which passes. With regionType 0, or none chosen yet, a cityId is required.
  if (regionType !== 1 && !cityId) return translate('请选择{{title}}', { title: translate('所在区域') })
}
