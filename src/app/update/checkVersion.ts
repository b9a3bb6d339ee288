import { getAppBuild } from '@/core/appBuild'
import { IGNORE_BUILD, IGNORE_BUILD_TIME } from '@/core/constants'
import { ENV } from '@/core/environment'
import { navigationRef } from '@/core/navigation'
import { popups, showPopup, tip } from '@/core/popup'
import { routeTable } from '@/core/routes'
import { dispatch, getState } from '@/core/state'
import { Storage } from '@/core/storage'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { getAppNewVersion, reportUpgrade, type UpdateTask, UpgradeModeEnum } from '@/services/appRelease'

import { AppUpdate, isUpdateUnderWay } from './AppUpdate'

const postponement = 12 * 60 * 60 * 1000

export const isAppUpdateRequired = (offered: number | string, running: number): boolean => Number(offered) > running

/** Whether an offer that the user did not ask for interrupts them. */
async function interrupts({ upgradeMode, build }: UpdateTask): Promise<boolean> {
  if (upgradeMode === UpgradeModeEnum.Force) return true
  if (upgradeMode !== UpgradeModeEnum.Optional) return false
  if (String(await Storage.get(IGNORE_BUILD, '')) !== String(build)) return true
  const postponed = Number(await Storage.get(IGNORE_BUILD_TIME, ''))
  return !postponed || Date.now() - postponed > postponement
}

/** Was found while the user was at work on a screen, and is offered once they are back on a tab. */
let waiting: UpdateTask | undefined

/**
 * Asks for a newer build and offers it. `onNext` runs once, as soon as nothing is left to wait for; a check that the
 * user asked for also tells how it ended.
 */
export async function checkVersion({ silent, onNext }: { silent: boolean; onNext?: () => void }): Promise<void> {
  const tell = (text: Translated) => void (silent || tip(text))
  if (ENV === 'DEV') return onNext?.()
  let offer: UpdateTask | undefined
  try {
    const { code, msg, data } = await getAppNewVersion(silent ? 0 : 1)
    if (code === 0) waiting = undefined
    if (code !== 0) tell(msg || translate('检查更新失败'))
    else if (!data || !isAppUpdateRequired(data.build, getAppBuild())) tell(translate('已经是最新版本'))
    else if (!silent || (await interrupts(data))) offer = data
  } catch {
    tell(translate('检查更新失败'))
  }
  if (offer) show(offer, silent, onNext)
  else onNext?.()
}

/** Without one the app is still starting. */
const currentRoute = () => (navigationRef.isReady() && navigationRef.getCurrentRoute()?.name) || 'AuthLoading'

/** The tabs have no row in the table of routes; until they are drawn "Main" stands for them. */
const isOnTab = () => currentRoute() === 'Main' || !(currentRoute() in routeTable)

function show(offer: UpdateTask, silent: boolean, onNext?: () => void) {
  // Away from the tabs an offer waits, so as not to disturb the user. A start, which has an `onNext`, shows it at once.
  if (silent && !onNext && !isOnTab()) return void (waiting = offer)
  // A dialog that downloads, or has a package to install, is left alone.
  if (silent && isUpdateUnderWay()) return
  // An offer that is open already is no news: the user has read it.
  const isOpen = popups.open().some(({ kind }) => kind === AppUpdate.kind)
  const isNews = silent && !isOpen && currentRoute() !== 'AuthLoading'
  showPopup(AppUpdate, { task: offer, onNext: silent ? onNext : undefined, isNews })
}

/** Shows the offer that has waited, if the user is back on a tab. */
export async function offerWaiting(): Promise<void> {
  const offer = waiting
  if (!offer || !isOnTab()) return
  waiting = undefined
  if (await interrupts(offer)) show(offer, true)
}

/** Reports an update that was offered earlier and runs now. */
export async function checkUpdateSuccess(): Promise<void> {
  const { taskId = '', build } = getState().app?.update ?? {}
  if (!taskId || Number(build) !== getAppBuild()) return
  const answer = await reportUpgrade(taskId).catch(() => undefined)
  if (answer?.code === 0) dispatch({ type: 'app/updateState', payload: { update: { taskId: '', build: -1 } } })
}
