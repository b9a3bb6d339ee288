/*
 * Adds sample recipes whose programs use the special settings of several machines. For each,
 * sample has cook make the recipe, lets a writer fill an empty program, and then derives the
 * ingredient lines and the weight from those steps. The programs go straight into the spec without
 * the checks made on saving. Whoever edits them must therefore keep the seconds of a kind
 * ascending, give steps of one slot different seconds and put the end last.
 */
import type { DeviceStepData, StepData, StepKind, StoredLaneStep } from '@/services/recipes/laneSteps'

import { type Combination, combinations } from '../recipes/combinations'
import { dishNamed, linesFor } from '../recipes/dishes'
import { dispensedCodes, ingredientNamed } from '../recipes/pantry'
import { emptyProgram, type Kitchen, nextId, ON_KEY, usedInSteps } from '../recipes/records'
import type { Cook } from '../recipes/samples'
import { feedingText } from './feedingText'
import { laneConfigOf } from './laneConfigs'

type Conditions = Pick<StoredLaneStep, 'startCondition' | 'endCondition' | 'stopHeating'>
type Grams = Record<string, number>

/** Writes the steps of one program. */
function writer(kitchen: Kitchen, { code }: Combination) {
  const program = emptyProgram()
  const dispensed = dispensedCodes(kitchen, code)
  // The texts pass through unchanged, so box names enter the descriptions as laneConfigOf writes
  // them.
  const config = laneConfigOf(code, (text) => text)
  // The conditions come after the nulls and replace them; stopHeating is absent unless it is
  // given.
  const add = (kind: StepKind, index: number, data: StepData | null, conditions?: Conditions) =>
    void program[kind]?.push({
      id: nextId(kitchen),
      index,
      pointTime: index,
      startCondition: null,
      endCondition: null,
      ...conditions,
      data,
    })
  // Keeps the order in which the grams are written. Whether a row is auto depends on the machine,
  // so the same ingredient may be fed by one and added by hand at another.
  const rowsOf = (grams: Grams) =>
    Object.entries(grams).map(([ingredientName, ingredientQuantity]) => {
      const { ingredientCode, ingredientType } = ingredientNamed(kitchen, ingredientName)
      return {
        ingredientCode,
        ingredientName,
        ingredientType,
        ingredientQuantity,
        ingredientUnit: 'g',
        auto: dispensed.includes(ingredientCode),
      }
    })
  return {
    program,
    // The option is a position from 0, not the stored value: loop('fcTempLoop', 1) gives the
    // option with value '2', 中火 at 160℃. A machine without that loop gives undefined.
    loop: (name: string, option: number) => config.device?.data?.find((define) => define.name === name)?.data?.[option],
    say: (second: number, description: string, conditions?: Conditions, images?: string[]) =>
      add('promptSteps', second, { description, customizeDescription: true, images: images ?? null }, conditions),
    // The text is not derived from the data, so the two have to be changed together.
    pot: (second: number, text: string, data: DeviceStepData, conditions?: Conditions) =>
      add('deviceSteps', second, { ...data, description: `锅设置为${text}` }, conditions),
    feed(second: number, grams: Grams, conditions?: Conditions) {
      const ingredients = rowsOf(grams)
      add('ingredientSteps', second, { ingredients, description: feedingText(ingredients) }, conditions)
    },
    box(second: number, number: number, grams: Grams) {
      // Boxes are numbered from 1. Only the config of the boxes machine has this data; for another
      // one it is null and reading it throws.
      const { feedBoxId, feedBoxName } = config.feedBox!.data![number - 1]!
      const box = { feedBoxId, feedBoxName, optionIndex: 1, shake: 2, speed: 1, stayTime: 2, ingredients: rowsOf(grams) }
      add('feedBoxSteps', second, { feedBoxs: [box], description: `自动投放${feedBoxName}` })
    },
    end: (second: number) => add('completeSteps', second, null),
  }
}

/** A dish for each kind of machine, using what only that one can do. */
export function addProgramSamples(kitchen: Kitchen, cook: Cook) {
  function sample(
    recipeName: string,
    like: string,
    combination: Combination,
    prepare: string,
    write: (steps: ReturnType<typeof writer>) => void,
  ) {
    const spec = cook({ ...dishNamed(like), prepare: [prepare] }, combination, { recipeName, recipeStatus: -1 }).specs[0]!
    const steps = writer(kitchen, combination)
    write(steps)
    // Must come before the lines, as usedInSteps is handed the spec and not the program.
    spec.program = steps.program
    spec.lines = linesFor(kitchen, usedInSteps(spec))
    // Only lines of ingredientType 0 count, and a missing quantity counts as 0. The sum is divided
    // by 1000, so 450 grams become 0.45.
    spec.specValue = spec.lines.reduce((grams, line) => grams + (line.ingredientType === 0 ? (line.ingredientQuantity ?? 0) : 0), 0) / 1000
  }
  // The values are positions in the counted lists of r28: 顺时针, 中速, 烹饪.
  const turning = { direction: '1', speed: '3', position: '1' }

  sample('慢炖牛腩', '红烧牛肉面', combinations.r28, '牛腩切大块，冷水下锅焯去血沫。', ({ pot, feed, say, end }) => {
    pot(0, '3000瓦，顺时针，中速，烹饪', { power: '3000', ...turning })
    feed(12, { 食用油: 30 })
    feed(24, { 牛腩: 900, 生姜: 20, 八角: 3 })
    feed(36, { 水: 1000, 生抽: 40, 老抽: 10 })
    // It simmers and is turned by turns, so that nothing catches.
    for (let step = 4; step < 299; step++) {
      // One step every 12 seconds, from 48 to 3576, which leaves 3588 for switching off and 3600
      // for the end.
      const second = step * 12
      // The order of the cases matters, as 200 is also a multiple of 25 and of 5. Step 25 adds
      // water at 300 seconds, step 5 gives a prompt at 60, step 7 turns the pot at 84 and step 8
      // rests it at 96.
      if (step === 200) feed(second, { 土豆: 400, 胡萝卜: 200 })
      else if (step % 25 === 0) feed(second, { 水: 30 })
      else if (step % 5 === 0) say(second, step % 2 ? '撇去浮沫' : '查看汤汁是否没过牛腩')
      else if (step % 2) pot(second, '1000瓦，顺时针，慢速，烹饪', { power: '1000', ...turning, speed: '2' })
      else pot(second, '500瓦，静止，烹饪', { power: '500', speed: '1', position: '1' })
    }
    pot(3588, '关火，静止，出菜', { power: '0', speed: '1', position: '3' })
    end(3600)
  })

  sample('菜盒青椒肉丝', '西兰花炒牛肉', combinations.boxes, '里脊、青椒切丝，分装菜盒。', ({ pot, feed, box, end }) => {
    pot(0, '3000瓦，顺时针，中速', { power: '3000', direction: '1', speed: '3' }, { startCondition: ON_KEY })
    feed(20, { 食用油: 35 })
    // Boxes share their seconds with the ingredient steps, so 32 and 75 must stay clear of 20 and
    // 120.
    box(32, 1, { 猪里脊: 300, 生姜: 8 })
    box(75, 2, { 青椒: 450 })
    feed(120, { 生抽: 15, 料酒: 10 })
    pot(145, '关火，静止', { power: '0', speed: '1' })
    end(150)
  })

  sample('滚筒炒面', '扬州炒饭', combinations.drum, '面条煮至八成熟，过凉。', ({ pot, feed, end }) => {
    // The drum stores the value of a band, not a position: '150' is 中速, '60' is 慢速 and '35' is 烹饪.
    const stirring = { direction: '2', speed: '150', position: '35', relativeDirection: '1', stirSpeed: '60', stirState: '1' }
    pot(0, '3000瓦，逆时针，中速，烹饪；搅拌为正转，慢速，搅拌', { power: '3000', ...stirring })
    feed(20, { 食用油: 30 })
    feed(32, { 包菜: 150, 豆芽: 100 })
    feed(70, { 面条: 400 })
    feed(110, { 生抽: 20, 老抽: 5, 料酒: 8, 盐: 10 })
    pot(170, '关火，静止，出菜；搅拌为不搅拌', { power: '0', speed: '1', position: '130', stirState: '2' })
    end(180)
  })

  sample('红烧鸡翅', '糖醋里脊', combinations.stirrer, '鸡翅两面各划两刀。', ({ pot, feed, loop, end }) => {
    const stirring = { direction: '2', speed: '2', position: '1', relativeDirection: '1', stirSpeed: '2' }
    const motion = '逆向搅拌，转锅慢速，搅拌慢速，烹饪位置'
    // Option 0 of the loop aims at 180, the same figure as in the text and the end condition.
    pot(0, `热锅 180℃，${motion}`, { rgTempLoop: loop('rgTempLoop', 0), ...stirring }, { endCondition: 'T2=180' })
    feed(1, { 食用油: 30 })
    feed(15, { 鸡翅: 600, 生姜: 10 })
    pot(16, `翻炒 中火，${motion}`, { fcTempLoop: loop('fcTempLoop', 1), ...stirring })
    feed(150, { 水: 250, 生抽: 25, 冰糖: 20 })
    pot(600, `收汁，${motion}`, { szTempLoop: loop('szTempLoop', 1), ...stirring }, { endCondition: 'T1=115' })
    // One second after the step before, since two device steps may not share a second.
    pot(601, '0瓦，全停止，出菜位置', { power: '0', speed: '1', stirSpeed: '1', position: '3' })
    end(610)
  })

  sample('香煎豆腐', '麻婆豆腐', combinations.dispenserStove, '豆腐切厚片，吸干水分。', ({ pot, feed, say, end }) => {
    pot(0, '180℃', { cookScene: '1', potTemperature: '180' }, { endCondition: 'temperature=180' })
    feed(1, { 食用油: 25 })
    feed(12, { 豆腐: 400 })
    // Scene '3' refers to fryTemperature, so the heat moves there from potTemperature.
    pot(13, '160℃', { cookScene: '3', fryTemperature: '160' })
    say(120, '底面金黄后翻面')
    feed(220, { 生抽: 15, 水: 50, 盐: 2 })
    feed(270, { 水淀粉: 15 })
    pot(290, '关火', { power: '0' })
    end(295)
  })

  sample('控温宫保鸡丁', '宫保鸡丁', combinations.r28, '鸡腿肉切丁，上浆十分钟。', ({ pot, feed, say, end }) => {
    pot(0, '180摄氏度，顺时针，中速，烹饪', { temperature: '180', cookScene: '1', ...turning }, { endCondition: 'temperature=180' })
    feed(1, { 食用油: 40 })
    feed(12, { 干辣椒: 8, 花椒: 2 })
    say(24, '闻到香味后下鸡丁')
    // May share second 24 with the prompt, which lies in another slot.
    feed(24, { 鸡腿肉: 350 }, { startCondition: ON_KEY })
    pot(36, '3000瓦，顺时针，快速，烹饪', { power: '3000', ...turning, speed: '4' })
    feed(130, { 生抽: 15, 料酒: 10, 白糖: 15, 香醋: 12, 大葱: 60 })
    feed(195, { 水淀粉: 25 })
    feed(215, { 花生米: 50 })
    say(226, '芡汁裹匀即可出锅', undefined, ['samples/dishes/kung-pao-chicken'])
    pot(235, '关火，静止，出菜', { power: '0', speed: '1', position: '3' })
    end(240)
  })
}
