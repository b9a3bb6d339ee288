/*
 * Holds the tables by which upkeep records get their name, picture and colour, for three lists:
 * seasoning jobs, reminders and wok jobs. Shared job entries are combined into a table of types
 * for each list, and a table of states stands beside it. `readerOf` closes over both tables and
 * the list's fallbacks, and returns the function that turns a record's codes into a `JobKind`.
 * Lookups go by id and not by position, so moving an entry changes the filter but not what a
 * record is shown as.
 */
import { ACCENT_COLOR, ALERT_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'

/** The types and states of the three lists, each in the order of its filter. The same number means different things in each. */

type JobType = { id: number | string; name: string; picture: number }
type JobState = { id: number; name: string; color: string }

/**
 * Ids 0 to 3 and 5 mean the same job for seasonings and reminders, so both can share these
 * objects. Id 4 differs: it is 精度测试 among the seasoning jobs and 养锅 among the reminders.
 */
const calibration = { id: 0, name: '精度校准', picture: require('@/assets/pictures/upkeep_calibrate.png') }
const seasoningCheck = { id: 1, name: '调料检查', picture: require('@/assets/pictures/upkeep_check.png') }
const pipeCleaning = { id: 2, name: '管道清洗', picture: require('@/assets/pictures/upkeep_pipe_clean.png') }
const pipeFilling = { id: 3, name: '管道填充', picture: require('@/assets/pictures/upkeep_pipe_fill.png') }
export const precisionTest = { id: 4, name: '精度测试', picture: require('@/assets/pictures/upkeep_test.png') }
const solidPipeCleaning = { id: 5, name: '固体管道清洗', picture: require('@/assets/pictures/upkeep_solid.png') }
/**
 * Carries no id, because its two lists know it by different ones: 4 for reminders, 'wokUpkeep' for
 * woks.
 */
const wokSeasoning = { name: '养锅', picture: require('@/assets/pictures/upkeep_wok_season.png') }

export const seasoningTypes: JobType[] = [pipeCleaning, pipeFilling, seasoningCheck, calibration, precisionTest, solidPipeCleaning]
export const seasoningStates: JobState[] = [
  { id: 0, name: '手动结束', color: ALERT_COLOR },
  { id: 1, name: '异常结束', color: ALERT_COLOR },
  { id: 2, name: '已完成', color: SECONDARY_COLOR },
]

export const reminderTypes: JobType[] = [calibration, seasoningCheck, pipeCleaning, { id: 4, ...wokSeasoning }, solidPipeCleaning]
export const reminderStates: JobState[] = [
  { id: 0, name: '未开始', color: ACCENT_COLOR },
  { id: 1, name: '已完成', color: SECONDARY_COLOR },
  { id: 3, name: '已提醒', color: ACCENT_COLOR },
  { id: 2, name: '已超时', color: ACCENT_COLOR },
  { id: 4, name: '已失效', color: ACCENT_COLOR },
]

const rinsing = require('@/assets/pictures/upkeep_wok_rinse.png')
const quickWash = { id: 'quickWokWash', name: '快速自动洗锅', picture: rinsing }

export const wokTypes: JobType[] = [
  quickWash,
  { id: 'standardWokWash', name: '标准自动洗锅', picture: rinsing },
  { id: 'manualWokWash', name: '手动辅助洗锅', picture: rinsing },
  { id: 'wokUpkeep', ...wokSeasoning },
  { id: 'wokWash', name: '普通洗锅', picture: require('@/assets/pictures/upkeep_wok_wash.png') },
  { id: 'heatWokWash', name: '加热洗锅', picture: require('@/assets/pictures/upkeep_wok_heat.png') },
]
export const wokStates: JobState[] = [
  { id: 0, name: '已完成', color: SECONDARY_COLOR },
  { id: 1, name: '手动结束', color: ALERT_COLOR },
  { id: 2, name: '异常结束', color: ALERT_COLOR },
]

/**
 * The state comes without its id, since the fallback for an unknown state has none to give.
 */
export type JobKind = { type: JobType; state: Omit<JobState, 'id'> }

/** Reads a record's two codes by a list's tables. An unknown state counts as completed, in the colour that warns. */
const readerOf =
  (types: JobType[], usualType: JobType, states: JobState[], warning: string) =>
  ({ upkeepType, state }: { upkeepType?: number | string | null; state?: number | null }): JobKind => ({
    type: types.find(({ id }) => id === upkeepType) ?? usualType,
    state: states.find(({ id }) => id === state) ?? { name: '已完成', color: warning },
  })

export const kindOfSeasoningJob = readerOf(seasoningTypes, calibration, seasoningStates, ALERT_COLOR)
/**
 * 管道填充 is added for reading alone, so the filter doesn't offer it but a record with type 3 still
 * gets its name. For example, type 3 with state 2 reads as 管道填充, 已超时, while an unlisted type 9
 * would read as 精度校准.
 */
export const kindOfReminder = readerOf([...reminderTypes, pipeFilling], calibration, reminderStates, ACCENT_COLOR)
export const kindOfWokJob = readerOf(wokTypes, quickWash, wokStates, ALERT_COLOR)
