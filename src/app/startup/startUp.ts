import { WXAPP_ID, WXAPP_UNIVERSAL_LINK } from '@/core/constants'
import { delay } from '@/core/delay'
import { initErrorHandler } from '@/core/errors'
import { replaceRoute } from '@/core/navigation'
import { confirm, popups } from '@/core/popup'
import { settings } from '@/core/settings'
import { dispatch, getState } from '@/core/state'
import { Storage } from '@/core/storage'
import { translate } from '@/i18n/translate'
import { leaveApp } from '@/platform/device/backButton'
import { device } from '@/platform/device/device'
import { OS } from '@/platform/device/os'
import { analytics } from '@/platform/vendors/analytics'
import { NativeAndroid } from '@/platform/vendors/nativeAndroid'
import { NativeCustom, orientationHelper } from '@/platform/vendors/nativeCustom'
import { NativeALiYunPushManager } from '@/platform/vendors/push'
import { registerWeChat } from '@/platform/vendors/wechat'
import { getTokenSpaceClaims } from '@/services/http/spaceClaims'
import { hasToken } from '@/services/http/tokens'
import { getAuthListAsync } from '@/services/userRights'

import { checkUpdateSuccess, checkVersion } from '../update/checkVersion'

export type Consent = 'PRE_POLICY_KEY' | 'HAS_ACCEPT_KEY'

let headStart: Promise<void> | undefined

/** Until the user has agreed nothing is sent for them, so an expired sign-in can't open "Login" over a consent. */
export let hasAgreed = false

/** Begins what needs no screen while the first one is still being drawn; on the channel "xiaomi" a consent comes before all of it. */
export function beginStartUp() {
  if (NativeCustom?.getChannelId?.() !== 'xiaomi') headStart = prepare()
}

/** The one way into the app. `ask` shows a consent and settles once it is given. */
export async function startUp(ask: (consent: Consent) => Promise<void>): Promise<void> {
  const channel = NativeCustom?.getChannelId?.()
  const isAndroid = OS === 'android'

  if (channel === 'xiaomi') await ensure('PRE_POLICY_KEY', ask)
  await (headStart ?? prepare())
  // The next start prepares anew, as Android may open the app again in a process that lives on.
  headStart = undefined
  await ensure('HAS_ACCEPT_KEY', ask)
  hasAgreed = true
  reloadPermissions()

  const listened = !(isAndroid && channel === 'huawei')
  if (listened) NativeALiYunPushManager?.initCloudPush()
  if (!isAndroid) orientationHelper.lockToPortrait()
  const checked = new Promise<void>((resolve) => void checkVersion({ silent: true, onNext: resolve }))
  if (!isAndroid) analytics.start(settings.talkingDataKey, 'AppStore')
  else if (listened) analytics.start(settings.talkingDataKey, channel ?? '', `${device.brand}|${device.systemVersion}`)
  if (isAndroid) NativeAndroid?.enableTDReportUncaughtExceptions()
  await checked

  const accessToken = getState().app?.accessToken
  if (accessToken && getTokenSpaceClaims(accessToken).spaceType !== 1) void dispatch({ type: 'org/getOrgMaps' })
  replaceRoute('AuthLoading', 'Main')
}

export function reloadPermissions() {
  if (hasToken()) void getAuthListAsync()
}

function prepare(): Promise<void> {
  initErrorHandler()
  registerWeChat(WXAPP_ID, WXAPP_UNIVERSAL_LINK)
  return loadConfiguration()
}

async function ensure(consent: Consent, ask: (consent: Consent) => Promise<void>) {
  if (await Storage.get(consent, false).catch(() => false)) return
  await ask(consent)
  await Storage.set(consent, true).catch(() => {})
}

/** Loading the storage host is also the check of the network: it is tried until it answers. */
async function loadConfiguration() {
  if (await getQiniuConfig()) void checkUpdateSuccess()
  else {
    await delay(1000)
    await askForRetry('未开启网络或者网络权限，请开启网络后重试')
  }
  while (!(await retryConfiguration())) await askForRetry('服务异常,请检查网络后重试')
}

async function retryConfiguration(): Promise<boolean> {
  const startTime = Date.now()
  for (let attempt = 1; attempt <= 50 && Date.now() - startTime <= 10000; attempt++) {
    void dispatch({ type: 'app/getQiniuConfig', payload: { appKey: 'user' } })
    if (await getQiniuConfig()) return true
    await delay(Math.min(200 * (attempt + 1), 1000))
  }
  return false
}

const getQiniuConfig = async () => (await dispatch({ type: 'app/getQiniuConfig' }))?.code === 0

/** Settles when the user wants to try again; the question comes back when another dialog took its place. */
async function askForRetry(message: string): Promise<void> {
  const color = '#021D33'
  let retry = false
  while (!retry) {
    await new Promise<void>((resolve) => {
      confirm({
        title: translate('提示'),
        message: translate(message),
        maskClosable: false,
        backCancelable: false,
        buttons: [
          ...(OS === 'android' ? [{ title: translate('取消'), color, onPress: leave }] : []),
          { title: translate('重试'), color, onPress: () => void (retry = true) },
        ],
        onGone: resolve,
      })
    })
    if (!retry) await otherDialogGone()
  }
}

/** Android keeps an app that was left: whoever comes back finds the question again. */
function leave() {
  leaveApp()
  return 'nohide'
}

const otherDialogGone = () =>
  new Promise<void>((resolve) => {
    const isOpen = () => popups.open().some(({ kind }) => kind === 'Confirm')
    if (!isOpen()) return resolve()
    const stop = popups.subscribe(() => {
      if (isOpen()) return
      stop()
      resolve()
    })
  })
