/*
 * Turns the raw fields of a device into the texts, colours and flags that its row shows; absent
 * values become an empty text or `undefined`, not an error.
 */
import { GREEN_COLOR } from '@/components/basics/theme'
import { type EnvName, getENV } from '@/core/environment'
import { translate } from '@/i18n/translate'
import type { DictionaryEntry } from '@/services/catering'
import type { IotDevice } from '@/services/devices'

/** The product keys of Bluetooth stoves, which hold their recipes themselves. */
export const supportBle: Record<EnvName, string[]> = { DEV: ['a1oBpKcDEoK'], PRE: ['a1UscWcmb2b'], PROD: ['a15y0sB3DMt'] }

export const isBluetoothStove = ({ productKey }: Partial<IotDevice>) => supportBle[getENV()].includes(productKey ?? '')

export const isOnline = ({ status }: IotDevice) => status === 'ONLINE'

export const stateTextOf = ({ deviceState }: IotDevice, states: DictionaryEntry[]) =>
  states.find(({ key }) => key === deviceState)?.value ?? ''

export const stateColorOf = ({ deviceState }: IotDevice) => (deviceState === 1 ? GREEN_COLOR : '#F04A1D')

/**
 * A negative or missing number counts as unknown: -1 and null give `undefined`, while 0 stays 0.
 */
export const formalCountOf = ({ formalRecipeNum }: IotDevice) => ((formalRecipeNum ?? -1) >= 0 ? formalRecipeNum : undefined)

/**
 * 0 and 1 pick a name; a missing state looks up index -1, finds nothing and ends as ''.
 */
export const modeTextOf = (feederState: IotDevice['feederState']) => translate(['单机模式', '组合模式'][feederState ?? -1] ?? '')
