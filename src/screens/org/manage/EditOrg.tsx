/*
 * Edits the name and parent of an organisation in one form, for a new one as well as an existing
 * one. The route's id decides between the two, for the starting values, the checks and the
 * request. The fields are held by useEdited and the sync switch beside them, and save reads both.
 * After a successful save the loaded data is marked old.
 */
import { useState } from 'react'

import { BLUE_COLOR } from '@/components/basics/theme'
import { FormRows } from '@/components/forms/FormRow'
import { TextRow } from '@/components/forms/TextRow'
import { useEdited } from '@/components/forms/useEdited'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EditPage } from '@/components/page/EditPage'
import { Failure } from '@/core/Failure'
import type { ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { markAllOld } from '@/services/http/changes'
import { 修改节点, 新增节点 } from '@/services/merchants'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import { ParentOrgRow } from '../shared/ParentOrgRow'
import { SyncParentRow } from '../shared/SyncParentRow'

/** Makes an organisation, renames it or moves it under another one. */
export function EditOrg({ route }: ScreenProps<'EditOrg'>) {
  const { id, parent: preset } = route.params
  const merchantId = useMerchantId()
  const tree = useStore(({ org }) => org.appTreeHandler)
  const org = tree?.关系数据map[id ?? '']
  // An existing organisation starts with its own name and parent, a new one with an empty name and
  // the parent from the route, if any.
  const { fields, changed, isChanged, change } = useEdited({ name: org?.label ?? '', parentOrgId: (id ? org?.parent : preset) ?? '' })
  const [syncParentRecipe, setSync] = useState(true)

  // Moving an existing organisation needs consent first, because its assigned recipes are cleared;
  // cancelling leaves the field as it was. A new one has none to lose, so its parent changes at
  // once.
  const choose = (parentOrgId: string) => {
    if (!id) return change({ parentOrgId })
    confirm({
      title: translate('温馨提示'),
      message: translate('修改上级组织后，原分配的菜谱将被清空，确定修改？'),
      buttons: [{ title: translate('取消') }, { title: translate('确认'), color: BLUE_COLOR, onPress: () => change({ parentOrgId }) }],
    })
  }
  // The checks throw before any request is sent, and a failed request skips the marking below.
  const save = async () => {
    const { name, parentOrgId } = fields
    if (!name) throw new Failure(translate('请填写组织名称'))
    // The root has no parent to name, so it can be renamed with the field empty.
    if (id && !parentOrgId && id !== tree?.rootKey) throw new Failure(translate('请选择上级组织'))
    // An edit sends what changed, while a new organisation sends its full values and the sync
    // switch.
    await (id ? 修改节点(id, changed, merchantId) : 新增节点(name, parentOrgId, merchantId, syncParentRecipe))
    markAllOld()
  }
  // Switching sync off counts as a change even with untouched fields. The switch is shown only for
  // a new organisation, so it stays on during an edit.
  return (
    <EditPage
      header={(leave) => <CustomHeader title={translate(id ? '编辑组织' : '添加子组织')} onBack={leave} />}
      isChanged={isChanged || !syncParentRecipe}
      onSave={save}
    >
      <FormRows>
        <TextRow
          label={translate('组织名称（简）')}
          isRequired
          placeholder={translate('请填写组织名称，最多20字')}
          maxLength={20}
          value={fields.name}
          onChange={(name) => change({ name })}
        />
        <ParentOrgRow label={translate('上级组织')} id={id} value={fields.parentOrgId} onChange={choose} />
      </FormRows>
      {!id && (
        <SyncParentRow
          checked={syncParentRecipe}
          onChange={setSync}
          note={translate('创建后如想开启/关闭同步上级所有菜谱，可前往菜谱管理--组织菜谱选择组织开启/关闭此功能。')}
        />
      )}
    </EditPage>
  )
}
