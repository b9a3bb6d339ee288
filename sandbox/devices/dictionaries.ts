/*
 * Holds the lists of keys and labels that the client looks up by code.
 */
import type { DictionaryEntry } from '@/services/catering'

import { UPKEEP_TIMINGS } from '../history/machineDay'

/**
 * `Object.entries` makes these keys strings, unlike the numeric device states. Both upkeep
 * dictionaries share this one array.
 */
const upkeepTimings = Object.entries(UPKEEP_TIMINGS).map(([key, value]) => ({ key, value }))

/** The server's dictionaries by their codes. */
export const dictionaries: Record<string, DictionaryEntry[]> = {
  'DeviceOpsSer.DeviceState': [
    { key: 1, value: '正常' },
    { key: 2, value: '已禁用菜谱' },
    { key: 3, value: '已锁机' },
  ],
  'DeviceOpsSer.IngrUpkeepdRecord.UpkeepTiming': upkeepTimings,
  'DeviceOpsSer.WokUpkeepdRecord.UpkeepTiming': upkeepTimings,
}
