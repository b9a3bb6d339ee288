import type { Wait } from '@/components/hooks/useAction'
import { askToDelete } from '@/components/popups/askUser'
import { translate } from '@/i18n/translate'
import { check4DeleteOrg } from '@/services/authorisation'
import { markAllOld } from '@/services/http/changes'
import { 删除组织 } from '@/services/merchants'

/** Deletes an organisation once the user knows what becomes of its accounts and of what stands below it. */
export async function askToDeleteOrg(org: { orgId: string; merchantId: string }, wait: Wait, onDeleted: () => void): Promise<void> {
  const num = (await wait(check4DeleteOrg(org)))?.length ?? 0
  const message = num
    ? translate('当前组织已关联{{num}}个账号，删除后账号无法正常使用功能，并且删除后子组织和门店将自动归属上一级组织。确定删除?', { num })
    : translate('删除后子组织和门店将自动归属于上一级组织，确定删除?')
  const texts = { title: translate('删除组织'), yes: translate('确定删除'), no: translate('再想想') }
  askToDelete(message, () => 删除组织(org).then(markAllOld).then(onDeleted), texts)
}
