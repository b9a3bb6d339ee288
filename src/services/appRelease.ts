/*
 * Runs the app's side of an update: asks whether a newer build is on offer, fetches a download
 * address and reports the outcome. The task that the check returns goes back whole as `source`
 * when an address is requested, and a task's id is what the report needs. A null answer to the
 * check carries no task.
 */
import { APP_ID, getAppBuild } from '@/core/appBuild'
import { getState } from '@/core/state'
import { device, getDeviceId } from '@/platform/device/device'

import { ask, change } from './http/calls'

export const UpgradeModeEnum = { Optional: 0, Force: 1 } as const

export type UpdateTask = {
  build: number
  upgradeMode: number
  version: string
  updateInfo?: string[] | null
  downloadUrl?: string | null
  upgradeResId: string
  taskId: string
}

export const mainServiceOnlyApi = {
  fetchUpdateTask: '/app-platform/upgrade/public/fetchTask/v2',
  reportUpgrade: '/app-platform/upgrade/public/taskProgress',
  getNewDownloadUrl: '/app-platform/app/version/public/getDownloadUrl',
}

/** Asks for a newer build; 0 when the app asks by itself, 1 when the user does. */
export async function getAppNewVersion(checkActionType: 0 | 1) {
  // Without a signed-in user, or without `chefInfo`, both ids are undefined here and go out as
  // empty strings, so the check can be sent before sign-in.
  const { merchantId, userId } = getState().user?.chefInfo ?? {}
  return ask<UpdateTask | null>(mainServiceOnlyApi.fetchUpdateTask, {
    sign: true,
    data: {
      checkActionType,
      appId: APP_ID,
      currentBuild: getAppBuild(),
      deviceId: await getDeviceId(),
      addition: {
        curPlatformType: device.brand,
        curPlatformVersion: device.systemVersion,
        deviceMerchantId: merchantId ?? '',
        deviceUserId: userId ?? '',
      },
    },
  })
}

/**
 * Both the answer and its `urlSign` can be null, so a caller has to be ready for no address.
 */
export const getNewDownloadUrl = (data: { resId: string; source: UpdateTask }) =>
  ask<{ urlSign?: string | null } | null>(mainServiceOnlyApi.getNewDownloadUrl, { sign: true, data })

/** Tells the service that the device runs the build it was offered. */
export const reportUpgrade = async (taskId: string) =>
  change<null>(mainServiceOnlyApi.reportUpgrade, { data: { deviceId: await getDeviceId(), taskId, upgradeState: '50', msgCode: '0' } })
