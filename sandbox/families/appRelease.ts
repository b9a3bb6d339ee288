/*
 * Offers the app a release whose build is higher than its own, and gives out the address of that
 * release's package.
 */
import { type Family, Refusal } from '../answers'
import { originOf, ports } from '../settings'

export const appRelease: Family = {
  'POST /app-platform/upgrade/public/fetchTask/v2': ({ world, body }) =>
    world.release && world.release.build > body.currentBuild ? world.release : null,
  'POST /app-platform/app/version/public/getDownloadUrl': ({ world, body }) => {
    // While no release is set, an id that is sent matches nothing and is refused.
    if (body.resId !== world.release?.upgradeResId) throw new Refusal(1, '安装包不存在')
    return { urlSign: `${originOf(ports.storage)}/packages/${world.release?.build}` }
  },
  'POST /app-platform/upgrade/public/taskProgress': () => null,
}
