/*
 * Describes what the pot of one machine can be set to, which steps it offers and whether it has
 * feed boxes. Small builders turn short rows into options, whose names go through say while their
 * values stay the same in any language. Programs store those values, so a changed value alters the
 * meaning of programs already written. The settings of all machines are built on each call, and
 * the combination code then picks one set.
 */
import type { DefineOption, DeviceParamDefine, LaneConfig, LoopParameter, PotField } from '@/services/recipes/laneSteps'

import { combinations } from '../recipes/combinations'

type Say = (text: string) => string

/** What each machine can do, named in the caller's language. */
export function laneConfigOf(combinationCode: string, say: Say): LaneConfig {
  // What is given in more is spread last and so replaces the null defaults.
  const define = (name: PotField, title: string, data: DefineOption[], more?: Partial<DeviceParamDefine>): DeviceParamDefine => ({
    name,
    displayname: say(title),
    dataType: null,
    totalRange: null,
    stepSize: null,
    data,
    ...more,
  })
  // The value is the position counted from 1: 烹饪, 投料, 出菜 become '1', '2', '3'. A new name belongs
  // at the end, or the later ones are renumbered.
  const counted = (...names: string[]) => names.map((name, index) => ({ name: say(name), value: String(index + 1) }))
  // Here the value is the number itself: 500 with W gives the name 500W and the value '500'. Zero
  // is named 关火 for either unit.
  const levels = (unit: string, ...values: number[]) =>
    values.map((value) => ({ name: value ? value + unit : say('关火'), value: String(value) }))
  // The value stands for its whole range: 慢速 covers 2 to 99 and is stored as '60'.
  const bands = (...rows: [name: string, low: number, high: number, value: number][]): DefineOption[] =>
    rows.map(([name, low, high, value]) => ({ name: say(name), value: String(value), range: [low, high] }))
  const whole = (name: string, unit: string, low: number, high: number): LoopParameter => ({
    name: say(name),
    unit,
    scope: [low, high],
    type: 'int',
  })

  const power = define('power', '功率', levels('W', 0, 500, 1000, 2000, 3000, 5000))
  const temperature = define('temperature', '温度', levels('℃', 0, 100, 140, 160, 180, 220), { stepSize: 5 })
  const direction = define('direction', '转向', counted('顺时针', '逆时针', '摇摆'))
  const speed = define('speed', '转速', counted('静止', '慢速', '中速', '快速'))
  const stirSpeed = define('stirSpeed', '搅拌速度', counted('静止', '慢速', '中速', '快速'))
  const position = define('position', '工位', counted('烹饪', '投料', '出菜'))
  const relativeDirection = define('relativeDirection', '搅拌方向', counted('正转', '反转'))

  // For the dispenserStove. The refVarName of a scene is the name of the setting that goes with
  // it, so scene '1' is used with potTemperature; both names have to stay equal.
  const scenes = [
    define('cookScene', '烹饪场景', [
      { name: say('热锅'), value: '1', refVarName: 'potTemperature' },
      { name: say('热油'), value: '2', refVarName: 'oilTemperature' },
      { name: say('煎炸'), value: '3', refVarName: 'fryTemperature' },
      { name: say('炖煮'), value: '4', refVarName: 'temperatureLevel' },
    ]),
    define('potTemperature', '锅温', levels('℃', 160, 180, 200), { totalRange: [0, 240], stepSize: 5 }),
    define('oilTemperature', '油温', levels('℃', 120, 150, 180), { totalRange: [0, 220], stepSize: 5 }),
    define('fryTemperature', '煎炸温度', levels('℃', 140, 160, 180)),
    define('temperatureLevel', '火候', counted('微沸', '小沸', '大沸')),
  ]
  // For the stirrer. An option's valueExtend holds its ready numbers, while that of the whole
  // setting gives the limits for each number. In 热锅 the values follow the order of the list, not
  // the heat: 180 is '1', 120 is '2' and 220 is '3'. The samples pick options by position, so
  // reordering changes their programs.
  const loops = [
    define(
      'rgTempLoop',
      '热锅',
      [180, 120, 220].map((target, index) => ({
        name: `${target}℃`,
        value: String(index + 1),
        valueExtend: { targetTemperature: target, maxPower: 5000 },
      })),
      { valueExtend: { targetTemperature: whole('目标温度', '℃', 100, 250), maxPower: whole('最大功率', 'W', 500, 5000) } },
    ),
    define(
      'fcTempLoop',
      '翻炒',
      [
        { name: `${say('大火')}/200℃`, value: '1', valueExtend: { targetTemperature: 200 } },
        { name: `${say('中火')}/160℃`, value: '2', valueExtend: { targetTemperature: 160 } },
      ],
      { valueExtend: { targetTemperature: whole('目标温度', '℃', 100, 250) } },
    ),
    define(
      'szTempLoop',
      '收汁',
      [
        { name: say('薄芡'), value: '1', valueExtend: { maxPower: 2000, endSensor: 'T1', endTemperature: 105 } },
        { name: say('浓汁'), value: '2', valueExtend: { maxPower: 3000, endSensor: 'T1', endTemperature: 115 } },
      ],
      {
        valueExtend: {
          maxPower: whole('最大功率', 'W', 500, 5000),
          endSensor: { name: say('传感器'), unit: null, scope: null, select: ['T1', 'T2', 'T3'] },
          endTemperature: whole('结束温度', '℃', 80, 150),
        },
      },
    ),
  ]
  // The ranges join without a gap from 1 to 300 and serve both the pot and the stirring of the
  // drum.
  const speedBands = bands(['静止', 1, 1, 1], ['慢速', 2, 99, 60], ['中速', 100, 200, 150], ['快速', 201, 300, 250])
  const typed = { dataType: 'text' }

  // The key type demands an entry for each of the combinations, so a new machine does not compile
  // until its settings are listed. The shared settings are the same objects in several lists;
  // studio spreads power into a copy to change it for itself alone.
  const pots: Record<keyof typeof combinations, DeviceParamDefine[]> = {
    stove: [power],
    k5: [power, define('direction', '转向', counted('顺时针', '逆时针')), speed, position],
    r28: [power, temperature, define('cookScene', '烹饪场景', counted('爆炒', '滑炒', '焖烧')), direction, speed, position],
    studio: [
      { ...power, dataType: 'slider', totalRange: [0, 5000], stepSize: 100 },
      temperature,
      direction,
      speed,
      stirSpeed,
      relativeDirection,
    ],
    dispenserStove: [power, ...scenes],
    stirrer: [power, ...loops, direction, speed, stirSpeed, relativeDirection, position],
    drum: [
      power,
      direction,
      define('speed', '转速', speedBands, typed),
      define('stirState', '搅拌状态', counted('搅拌', '不搅拌')),
      define('stirSpeed', '搅拌速度', speedBands, typed),
      relativeDirection,
      define('position', '锅体角度', bands(['烹饪', 20, 60, 35], ['投料', 61, 90, 80], ['出菜', 91, 150, 130]), typed),
    ],
    boxes: [power, temperature, direction, speed],
  }
  // Stays undefined for an unknown code, which then gets the power setting alone and no feed
  // boxes.
  const machine = (Object.keys(pots) as (keyof typeof pots)[]).find((name) => combinations[name].code === combinationCode)
  // The box steps in the samples repeat the numbers of option 1, so a change here has to be made
  // there too.
  const ways = [
    { optionIndex: 0, description: say('直接倒入'), shake: 0, speed: null, stayTime: null },
    { optionIndex: 1, description: say('轻轻抖动'), shake: 2, speed: 1, stayTime: 2 },
    { optionIndex: 2, description: say('用力抖动'), shake: 4, speed: 3, stayTime: 3 },
  ]
  // Index 0 is falsy, so the first box has no default shake and the other two have 3.
  const boxes = ['一号菜盒', '二号菜盒', '三号菜盒'].map((name, index) => ({
    feedBoxId: index + 1,
    feedBoxName: say(name),
    defaultShake: index ? 3 : null,
  }))
  return {
    prompt: { enable: true },
    ingredient: { enable: true, data: machine === 'stirrer' || machine === 'drum' ? [{ name: 'enableRaiseStirArm' }] : null },
    device: { enable: true, data: machine ? pots[machine] : [power] },
    feedBox:
      machine === 'boxes'
        ? { enable: true, data: boxes, shakeConfig: { options: ways } }
        : { enable: false, data: null, shakeConfig: null },
  }
}
