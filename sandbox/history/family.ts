import type { Family } from '../frame/family'
import { cookRecords } from './recordHandlers'
import { type Diary, shiftsOf } from './shifts'
import { cookStatistics, upkeepStatistics } from './statisticHandlers'

declare module '../frame/world' {
  interface Records {
    /** By space; read them through `shiftsOf`. */
    diaries: Map<string, Diary>
  }
}

/** What the machines have cooked and how they were kept. Nothing of it is stored: it follows from their shifts and the day. */
export const history: Family = {
  records: { diaries: () => new Map() },
  clockMoved: (world) => [...world.diaries.keys()].forEach((spaceId) => shiftsOf(world, spaceId)),
  business: [cookRecords, cookStatistics, upkeepStatistics],
  english: {
    记录不存在: 'This record does not exist',
    开始烹饪: 'Cooking started',
    '调料余量不足，请手动添加': 'The seasoning has run low; please add it by hand',
    继续加热: 'Heated further',
    烹饪完成: 'Cooking finished',
    用户取消了烹饪: 'The user cancelled the run',
    '锅底温度过高，已停止加热': 'The wok is too hot; heating has stopped',
    提前出锅: 'Taken out early',
  },
}
