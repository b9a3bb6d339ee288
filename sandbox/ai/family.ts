/*
 * Answers the endpoints that turn a cook's free text into a recipe, and keeps what was saved and
 * identified for each spec in world.aiRecipes. A text goes through identify to become sections,
 * and its steps go through stepsIn and programOf to become a program on the lanes. Saving does
 * both and also replaces the spec's program and lines, while the natural-language routes preview,
 * store or convert a text. The manner of the AI host's streams lives in the world too, where a
 * control route can change it.
 */
import type {
  AiRecipe,
  AiRecipeVersion,
  genRecipeRequest,
  getAiRecipe,
  getRecipeIdentityLog,
  saveAiRecipe,
} from '@/services/recipes/aiRecipe'
import type { getKeyWords, getPreview, getTemplate, saveText, toLaneSteps } from '@/services/recipes/naturalText'

import { answers, type Handlers, serves } from '../frame/answers'
import type { Family } from '../frame/family'
import { DAY } from '../frame/spans'
import type { World } from '../frame/world'
import { acceptProgram } from '../programs/family'
import { linesFor } from '../recipes/dishes'
import { change, kitchenOf, recipeNamed, specOf } from '../recipes/kitchens'
import { usedInSteps } from '../recipes/records'
import { identify, stepsIn } from './identify'
import { programOf } from './programOf'
import { keyWordsOf, previewOf } from './reader'
import { type StreamManner, streams } from './streams'

/** What was saved for a spec, and all that was identified for it, newest first. */
type Writings = { saved: AiRecipe | null; log: AiRecipeVersion[] }

/**
 * Declaration merging adds these fields to the world's records; their starting values come from
 * the records of the family below.
 */
declare module '../frame/world' {
  interface Records {
    /** By the id of the spec. */
    aiRecipes: Map<number, Writings>
    /**
     * One shared object, changed in place by the control route and read when a stream starts.
     */
    aiStream: StreamManner
  }
}

/**
 * Looks the spec up by the dish's name, so the recipes must already be in the world when this
 * runs.
 */
function sampleWritings(world: World): Map<number, Writings> {
  const version = (chili: number, sugar: number, daysAgo: number): AiRecipeVersion => ({
    ...identify(
      `2) 备菜处理：\n鸡腿肉切丁，上浆十分钟\n大葱切段\n3) 烹饪步骤：
      功率3000w，热锅25秒
      放油40克，中速转锅15秒
      下干辣椒${chili}克、花椒2克，爆香15秒
      下鸡腿肉350克，高速搅拌85秒
      加大葱60克、生抽15克、香醋12克、白糖${sugar}克，功率2000w，翻炒55秒
      淋入水淀粉25克，收汁25秒
      下花生米50克，低速搅拌15秒
      关火，转到出菜位出锅`,
    ),
    createTime: world.startedAt - daysAgo * DAY,
  })
  // Newest first, as identifyAndLog keeps it with unshift: 2, 9 and 16 days old. The versions
  // differ only in chili and sugar, and the newest is also the saved one.
  const log = [version(8, 15, 2), version(12, 15, 9), version(12, 25, 16)]
  return new Map([[recipeNamed(world, '宫保鸡丁').specs[0]!.specId, { saved: log[0]!, log }]])
}

/**
 * Creates an empty entry on first use, even for a mere read, and returns the stored object itself,
 * so callers change the record by changing the result.
 */
function writingsOf({ aiRecipes }: World, specId: number): Writings {
  if (!aiRecipes.has(specId)) aiRecipes.set(specId, { saved: null, log: [] })
  return aiRecipes.get(specId)!
}

/**
 * A text without a readable step makes identify throw before the log is touched, so refused texts
 * leave no entry.
 */
function identifyAndLog(world: World, specId: number, text: string): AiRecipe {
  const recipe = identify(text)
  writingsOf(world, specId).log.unshift({ ...recipe, createTime: world.now() })
  return recipe
}

type OfSpec = { specId: number }

/**
 * The id is taken from the spec that was found and not from the query, where numbers travel as
 * text: a Map doesn't match '12' with 12.
 */
const aiRecipes: Handlers = {
  'GET /recipe/ai/recipe/get': answers<typeof getAiRecipe, OfSpec>(
    (call) => writingsOf(call.world, specOf(call, call.query.specId).spec.specId).saved,
  ),
  'GET /recipe/ai/recipe/identify/getLog': answers<typeof getRecipeIdentityLog, OfSpec>(
    (call) => writingsOf(call.world, specOf(call, call.query.specId).spec.specId).log,
  ),
  'POST /recipe/ai/recipe/identify': answers<typeof genRecipeRequest>((call) => {
    const { specId, content } = call.body
    // The id -1 stands for no spec: the text is identified, but nothing is looked up or logged.
    return specId === -1 ? identify(content) : identifyAndLog(call.world, specOf(call, specId).spec.specId, content)
  }),
  'POST /recipe/ai/recipe/save': answers<typeof saveAiRecipe>((call) => {
    // The recommended text is taken out here so that it doesn't end up among the saved sections.
    const { specId, forceIdentify, originalText, recommendText: _recommendText, ...sections } = call.body
    const { recipe, spec } = specOf(call, specId)
    const kitchen = kitchenOf(call)
    change(call, recipe)
    // A forced save identifies the original text afresh and logs it. Otherwise the sections are
    // kept as sent, except for the ingredient text, which is worked out again from the steps so
    // that the two agree.
    const saved = forceIdentify
      ? identifyAndLog(call.world, spec.specId, originalText)
      : { ...sections, ingredientText: identify(sections.stepText ?? '').ingredientText }
    // The program has to be replaced before the lines, which are worked out from the spec's steps.
    spec.program = acceptProgram(kitchen, programOf(kitchen, recipe, stepsIn(saved.stepText ?? '')))
    spec.lines = linesFor(kitchen, usedInSteps(spec))
    // This stands last, so a refusal on the way leaves the earlier saved recipe in place.
    writingsOf(call.world, spec.specId).saved = saved
  }),
}

/**
 * The line breaks are \r\n; linesOf splits at either character and drops the empty pieces between
 * them.
 */
const TEMPLATE = [
  '热锅至180度',
  '放油40克，中速转锅10秒',
  '下生姜10克、大蒜10克，爆香15秒',
  '下牛肉500克，功率5千瓦，高速搅拌45秒',
  '加西兰花300克，中速搅拌1分钟',
  '加蚝油20克、盐3克，翻炒20秒',
  '关火，转到出菜位出锅',
].join('\r\n')

const texts: Handlers = {
  'POST /recipe/natural-language/textPreview': answers<typeof getPreview>(({ body }) => previewOf(body.content ?? '')),
  'POST /recipe/natural-language/getKeyWords': answers<typeof getKeyWords>(({ body }) => keyWordsOf(body.content ?? '')),
  'GET /recipe/natural-language/recipe/text/getTemplate': answers<typeof getTemplate>(() => Buffer.from(TEMPLATE).toString('base64')),
  'POST /recipe/natural-language/recipe/save': answers<typeof saveText>((call) => {
    const { recipe, spec } = specOf(call, call.body.specId)
    change(call, recipe)
    call.world.specTexts.set(spec.specId, { content: call.body.content, preview: call.body.preview })
  }),
  'POST /recipe/natural-language/recipe/text/toLaneStep': answers<typeof toLaneSteps>((call) => {
    // The contents are joined and read again, so a step that holds several lines becomes several
    // readings.
    const readings = stepsIn(call.body.steps.map(({ content }) => content).join('\n'))
    // The program is only returned, not stored in the spec, yet programOf may still add unknown
    // ingredients to the kitchen's library.
    return programOf(kitchenOf(call), specOf(call, call.body.specId).recipe, readings)
  }),
}

/**
 * The control route merges what it is sent into the current manner: { outcome: 'broken' } leaves
 * the pause at 60.
 */
export const ai: Family = {
  records: { aiRecipes: sampleWritings, aiStream: () => ({ pause: 60, outcome: 'whole' }) },
  business: [aiRecipes, texts],
  ai: streams,
  control: { 'POST /ai-stream': serves<Partial<StreamManner>>(({ world, body }) => Object.assign(world.aiStream, body)) },
  english: { 未识别到烹饪步骤: 'No cooking step was recognised' },
}
