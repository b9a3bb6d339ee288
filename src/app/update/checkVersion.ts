import { getAppBuild } from '@/core/appBuild'
import { IGNORE_BUILD, IGNORE_BUILD_TIME } from '@/core/constants'
import { ENV } from '@/core/environment'
import { navigationRef } from '@/core/navigation'
import { popups, showPopup, tip } from '@/core/popup'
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
    if (code !== 0) tell(msg || translate('检查更新失败'))
    else if (!data || !isAppUpdateRequired(data.build, getAppBuild())) tell(translate('已经是最新版本'))
    else if (!silent || (await interrupts(data))) offer = data
  } catch {
    tell(translate('检查更新失败'))
  }
  if (!offer) return onNext?.()
  // A dialog that downloads, or has a package to install, is left alone.
  if (silent && isUpdateUnderWay()) return
  // Who returns to an offer has read it.
  const isOpen = popups.open().some(({ kind }) => kind === AppUpdate.kind)
  const isNews = silent && !isOpen && navigationRef.isReady() && navigationRef.getCurrentRoute()?.name !== 'AuthLoading'
  showPopup(AppUpdate, { task: offer, onNext: silent ? onNext : undefined, isNews })
}

/** Reports an update that was offered earlier and runs now. */
export async function checkUpdateSuccess(): Promise<void> {
  const { taskId = '', build } = getState().app?.update ?? {}
  if (!taskId || Number(build) !== getAppBuild()) return
  const answer = await reportUpgrade(taskId).catch(() => undefined)
  if (answer?.code === 0) dispatch({ type: 'app/updateState', payload: { update: { taskId: '', build: -1 } } })
}
