import type { DictionaryEntry } from '@/services/catering'

/** The server's dictionaries by their codes. */
export const dictionaries: Record<string, DictionaryEntry[]> = {
  'DeviceOpsSer.DeviceState': [
    { key: 1, value: '正常' },
    { key: 2, value: '已禁用菜谱' },
    { key: 3, value: '已锁机' },
  ],
}
