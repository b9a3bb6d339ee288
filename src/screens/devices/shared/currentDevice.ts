import type { DeviceRecipeFacts } from '@/services/deviceRecipes'
import type { CookDevice, IotDevice } from '@/services/devices'
import { useStore } from '@/store/useStore'

/** The device whose screens are open: a row of the tab "Devices", or one of the recipe tab with `deviceCgid` beside its `cgid`. */
export type CurrentDevice = Partial<IotDevice & CookDevice> & { isFront?: boolean }

/** A recipe in the list of a stove: read from the "device", or chosen to "add". */
export type StoveRow = DeviceRecipeFacts & { from: 'device' | 'add'; isDel?: boolean; hasNew?: boolean }

export function useCurrentDevice(): CurrentDevice & { deviceCgid: string } {
  const device = useStore(({ runAccredit }) => runAccredit.currentDevice)
  return { ...device, deviceCgid: device.deviceCgid ?? device.cgid ?? '' }
}
