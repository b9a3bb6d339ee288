/*
 * Plays the release service: it offers the build in world.release to apps with a lower build
 * number, hands out the package's address and serves the package itself. No starting value is set
 * here, so nothing is offered until a release is put into the world.
 */
import type { getAppNewVersion, getNewDownloadUrl, reportUpgrade, UpdateTask } from '@/services/appRelease'

import { answers, Refusal, Reply, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { originOf, ports } from '../settings'

declare module '../frame/world' {
  interface Records {
    /** The build that the release service offers, if any. */
    release?: UpdateTask
  }
}

/**
 * The package's Content-Length repeats the size of its buffer, 300,000 bytes, so the two must
 * change together.
 */
export const appRelease: Family = {
  business: {
    'POST /app-platform/upgrade/public/fetchTask/v2': answers<typeof getAppNewVersion, { currentBuild: number }>(({ world, body }) =>
      world.release && world.release.build > body.currentBuild ? world.release : null,
    ),
    'POST /app-platform/app/version/public/getDownloadUrl': answers<typeof getNewDownloadUrl>(({ world, body }) => {
      // Only the package of the release on offer has an address.
      if (body.resId !== world.release?.upgradeResId) throw new Refusal(1, '安装包不存在')
      return { urlSign: `${originOf(ports.storage)}/packages/${world.release?.build}` }
    }),
    'POST /app-platform/upgrade/public/taskProgress': answers<typeof reportUpgrade>(() => null),
  },
  storage: { 'GET /packages/*': serves(() => new Reply(200, Buffer.alloc(300_000, 'package'), { 'Content-Length': '300000' })) },
  english: {
    安装包不存在: 'The update package does not exist',
  },
}
