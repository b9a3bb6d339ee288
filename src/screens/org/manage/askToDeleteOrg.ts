import { showFailure } from '@/components/popups/showFailure'
import { BLUE_COLOR, RED_COLOR } from '@/components/basics/theme'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { check4DeleteOrg } from '@/services/authorisation'
import { 删除组织 } from '@/services/merchants'
import type { Wait } from '@/components/hooks/useAction'

/** Deletes an organisation once the user knows what becomes of its accounts and of what stands below it. */
export async function askToDeleteOrg(org: { orgId: string; merchantId: string }, wait: Wait, onDeleted: () => void): Promise<void> {
  const num = (await wait(check4DeleteOrg(org)))?.length ?? 0
  confirm({
    title: translate('删除组织'),
    message: num
      ? translate('当前组织已关联{{num}}个账号，删除后账号无法正常使用功能，并且删除后子组织和门店将自动归属上一级组织。确定删除?', { num })
      : translate('删除后子组织和门店将自动归属于上一级组织，确定删除?'),
    buttons: [
      { title: translate('确定删除'), color: RED_COLOR, onPress: () => void 删除组织(org).then(onDeleted, showFailure) },
      { title: translate('再想想'), color: BLUE_COLOR },
    ],
  })
}
