import { useState } from 'react'

import { CustomHeader } from '@/components/page/CustomHeader'
import { BLUE_COLOR } from '@/components/basics/theme'
import type { ScreenProps } from '@/core/navigation'
import { confirm } from '@/core/popup'
import { dispatch, getState } from '@/core/state'
import { translate } from '@/i18n/translate'
import { FormRows } from '@/components/forms/FormRow'
import { 修改节点, 新增节点 } from '@/services/merchants'

import { ParentOrgRow } from '../shared/ParentOrgRow'
import { SyncParentRow } from '../shared/SyncParentRow'
import { TextRow } from '@/components/forms/TextRow'
import { Failure } from '@/core/Failure'
import { EditPage } from '@/components/page/EditPage'
import { useAction } from '@/components/hooks/useAction'
import { useMerchantId } from '@/store/useMerchantId'

declare module '@/core/navigation' {
  interface RouteParams {
    /** With an `id` that organisation is edited, else a new one is made. */
    EditOrg: { parent?: string; id?: string; name?: string }
  }
}

/** Makes an organisation, renames it or moves it under another one. */
export function EditOrg({ route }: ScreenProps<'EditOrg'>) {
  const { id, name: oldName = '', parent: oldParent = '' } = route.params
  const { isInFront } = useAction()
  const merchantId = useMerchantId()
  const [name, setName] = useState(oldName)
  const [parent, setParent] = useState(oldParent)
  const [syncParentRecipe, setSync] = useState(true)

  const askToMove = (key: string) =>
    void confirm({
      title: translate('温馨提示'),
      message: translate('修改上级组织后，原分配的菜谱将被清空，确定修改？'),
      buttons: [{ title: translate('取消') }, { title: translate('确认'), color: BLUE_COLOR, onPress: () => setParent(key) }],
    })
  const save = async () => {
    if (!name) throw new Failure(translate('请填写组织名称'))
    if (id && !parent && id !== getState().org?.appTreeHandler?.rootKey) throw new Failure(translate('请选择上级组织'))
    await (id ? 修改节点(id, name, parent, merchantId) : 新增节点(name, parent, merchantId, syncParentRecipe))
    // Who left before this was saved came back to the old tree.
    if (!isInFront()) void dispatch({ type: 'org/getOrgMaps' })
  }
  return (
    <EditPage header={<CustomHeader title={translate(id ? '编辑组织' : '添加子组织')} />} onSave={save}>
      <FormRows>
        <TextRow
          label={translate('组织名称（简）')}
          isRequired
          placeholder={translate('请填写组织名称，最多20字')}
          maxLength={20}
          value={name}
          onChange={setName}
        />
        <ParentOrgRow label={translate('上级组织')} id={id} value={parent} onChange={id ? askToMove : setParent} />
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
