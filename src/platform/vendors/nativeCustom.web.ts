import { record } from '../browser/phoneRecord.web'
import type { NativeCustomModule } from '../contracts'

/** The store channel that the browser's phone claims; kept, so that a test can choose it before the start. */
const channelKey = 'phone:channel'

export const NativeCustom: Partial<NativeCustomModule> | undefined = {
  getChannelId: () => localStorage.getItem(channelKey) ?? 'browser',
  lockToPortrait: () => record('orientation', 'portrait'),
  lockToLandscapeLeft: () => record('orientation', 'landscapeLeft'),
}

export const orientationHelper = {
  lockToPortrait: () => NativeCustom?.lockToPortrait?.(),
  lockToLandscapeLeft: () => NativeCustom?.lockToLandscapeLeft?.(),
}
