import { failureText } from '@/components/popups/showFailure'
import { EndedError, Failure } from '@/core/Failure'
import { dispatch } from '@/core/state'
import { onLogin } from '@/core/track'
import { translate } from '@/i18n/translate'
import { dataOf } from '@/services/http/dataOf'
import { Unanswered } from '@/services/http/failures'
import { curUser } from '@/services/users'
import { loadStoreInfo } from '@/store/user'

/** What a signed-in user can't do without, by name, with the text of a failure that has none. */
const tasks: { name: string; load: () => Promise<void>; fallback: string }[] = [
  { name: 'curUser', load: loadUser, fallback: '获取用户信息失败' },
  { name: 'getStoreInfo', load: loadStoreInfo, fallback: '获取门店信息失败' },
  { name: 'app/getServicePhone', load: () => dispatch({ type: 'app/getServicePhone' }), fallback: '获取客服电话失败' },
  { name: 'app/getUnits', load: () => dispatch({ type: 'app/getUnits' }), fallback: '获取单位配置失败' },
  { name: 'app/getUnitFuns', load: () => dispatch({ type: 'app/getUnitFuns' }), fallback: '获取单位换算失败' },
  { name: 'login/storeList', load: () => dispatch({ type: 'login/storeList' }), fallback: '获取授权店铺失败' },
]

/** Runs all loaders together; one failure tells of every one that failed. Of a user's own space there may be no shop record. */
export async function getAppConfig(isPersonal: boolean): Promise<void> {
  const texts: string[] = []
  const failures = await Promise.all(
    tasks.map(({ name, load, fallback }) =>
      load().catch((failure: Error) => {
        if (failure instanceof EndedError) return failure
        if (isPersonal && load === loadStoreInfo && !(failure instanceof Unanswered)) return undefined
        texts.push(`${name}: ${failureText(failure, translate(fallback))}`)
        return failure
      }),
    ),
  )
  if (texts.length) throw new Failure(texts.join('；'))
  if (failures.some(Boolean)) throw new EndedError()
}

async function loadUser() {
  const data = dataOf(await curUser())
  if (!data) throw new Failure()
  onLogin(data.userUid ?? '', data.username ?? '')
  dispatch({ type: 'user/updateState', payload: { userInfo: data } })
}
