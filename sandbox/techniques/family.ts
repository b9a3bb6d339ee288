/*
 * Keeps the glossary of cooking techniques and their categories, for a whole merchant or for a
 * single recipe. Records without a merchant belong to the system: everybody can read them, nobody
 * can change them. Handlers get a record by `techniqueOf` or `categoryOf`, which search what the
 * caller may see, and pass it through `changeable` before they edit or delete it. Techniques and
 * categories draw their ids from one counter, `lastId`.
 */
import type * as glossary from '@/services/recipes/glossary'

import { answers, type Caller, type Handlers, Refusal } from '../frame/answers'
import type { Family } from '../frame/family'
import { pageFrom0 } from '../frame/paging'
import { membershipOf } from '../merchants/scope'
import { recipeOf } from '../recipes/kitchens'
import { catalogue, type Glossary, sampleGlossary, type Technique } from './samples'

declare module '../frame/world' {
  interface Records {
    glossary: Glossary
  }
}

type Owned = { id: number; merchantId: string | null }

/** The system's, and those of the caller's space. */
const visible = <T extends Owned>(caller: Caller, all: T[]) =>
  all.filter(({ merchantId }) => merchantId === null || merchantId === membershipOf(caller).spaceId)

/**
 * A record of another merchant is reported as missing, just like an id that doesn't exist. Ids
 * from a query are text, hence the conversion.
 */
function find<T extends Owned>(caller: Caller, all: T[], id: unknown, missing: string): T {
  const found = visible(caller, all).find((one) => one.id === Number(id))
  if (!found) throw new Refusal(4040, missing)
  return found
}

const techniqueOf = (caller: Caller, id: unknown) => find(caller, caller.world.glossary.techniques, id, '技法不存在')
const categoryOf = (caller: Caller, id: unknown) => find(caller, caller.world.glossary.categories, id, '分类不存在')

/**
 * Hands back the same object, not a copy, so that callers can assign to it or find it in its list.
 */
function changeable<T extends Owned>(record: T): T {
  if (record.merchantId === null) throw new Refusal(403, '系统技法不可修改')
  return record
}

/**
 * The new id stands after the spread, so it replaces the old one when a whole technique is passed
 * in to be copied. `void` drops the length that `unshift` returns.
 */
const addTechnique = ({ world }: Caller, fields: Omit<Technique, 'id'>) =>
  void world.glossary.techniques.unshift({ ...fields, id: ++world.glossary.lastId })

type ById = { glossaryId: string }

const techniqueHandlers: Handlers = {
  'POST /recipe/nlp/glossary/query': answers<typeof glossary.requestGlossaryList>((call) => {
    const { glossaryLevel, recipeId, categoryId } = call.body
    const rows = visible(call, call.world.glossary.techniques)
      .filter((one) => one.level === glossaryLevel && (glossaryLevel !== 'recipe' || one.recipeId === Number(recipeId)))
      .filter((one) => !categoryId || one.categoryId === Number(categoryId))
    // An empty page is answered with `null` instead of an empty list.
    const { content, last } = pageFrom0(rows, call.body)
    return { list: content.length ? content.map(({ id, name }) => ({ id, name })) : null, isLastPage: last }
  }),
  'GET /recipe/nlp/glossary/getDetails': answers<typeof glossary.requestGlossaryDetails, ById>((call) => {
    const technique = techniqueOf(call, call.query.glossaryId)
    // An unknown category would refuse the whole call. That a category can't be deleted while
    // techniques use it keeps this from happening.
    return { ...technique, categoryName: technique.categoryId ? categoryOf(call, technique.categoryId).name : null }
  }),
  'POST /recipe/nlp/glossary/save': answers<typeof glossary.requestSaveGlossary>((call) => {
    const { id, name, categoryId, description, steps, params, merchantId, recipeId } = call.body
    if (!name || !steps?.length) throw new Refusal(4000, '技法名称和步骤不能为空')
    // Empty texts and a missing category become `null`. A category that is given must be visible
    // to the caller, and may be one of the system's.
    const fields = {
      name,
      description: description || null,
      steps,
      params: params ?? [],
      categoryId: categoryId ? categoryOf(call, categoryId).id : null,
    }
    // An edit replaces these fields alone; level, merchant and recipe stay as they were.
    if (id) return void Object.assign(changeable(techniqueOf(call, id)), fields)
    // The `merchantId` sent along only chooses between the two levels. The owner is taken from the
    // caller's membership, and a technique for a recipe must name one that `recipeOf` finds.
    addTechnique(call, {
      ...fields,
      level: merchantId ? 'merchant' : 'recipe',
      merchantId: membershipOf(call).spaceId,
      recipeId: merchantId ? null : recipeOf(call, recipeId).recipeId,
    })
  }),
  'DELETE /recipe/nlp/glossary/del': answers<typeof glossary.requestDeleteGlossary, ById>((call) => {
    const { techniques } = call.world.glossary
    // The lookup must yield the very object in the list. For a copy `indexOf` would give -1, and
    // `splice` would then remove the last technique.
    techniques.splice(techniques.indexOf(changeable(techniqueOf(call, call.query.glossaryId))), 1)
  }),
  'POST /recipe/nlp/glossary/copy': answers<typeof glossary.requestCopyGlossary>((call) => {
    const { id, targetLevel, targetId } = call.body
    if (targetLevel !== 'merchant' || targetId !== membershipOf(call).spaceId) throw new Refusal(403, '无权访问该商家')
    // The source may be a system technique, which thus becomes one the merchant can edit. Steps
    // and params are shared with the source, but saving puts new lists in their place and leaves
    // the other technique alone.
    addTechnique(call, { ...techniqueOf(call, id), level: 'merchant', merchantId: targetId, recipeId: null })
  }),
  'GET /recipe/nlp/glossary/getParams': answers<typeof glossary.requestGlossaryParams>(({ say }) => catalogue(say)),
}

const categoryHandlers: Handlers = {
  'POST /recipe/nlp/glossary/category/query': answers<typeof glossary.requestGlossaryCategory>((call) => {
    const categories = visible(call, call.world.glossary.categories).filter(({ type }) => type === call.body.type)
    return categories.length ? categories : null
  }),
  'POST /recipe/nlp/glossary/category/save': answers<typeof glossary.requestSaveGlossaryCategory, { id?: number; name: string }>((call) => {
    const { id, name } = call.body
    const kept = call.world.glossary
    // Renaming changes the stored object in place, so techniques that refer to it by id show the
    // new name at once.
    if (id) changeable(categoryOf(call, id)).name = name
    else kept.categories.push({ id: ++kept.lastId, name, type: 'merchant', merchantId: membershipOf(call).spaceId })
  }),
  'DELETE /recipe/nlp/glossary/category/del': answers<typeof glossary.requestDeleteGlossaryCategory, { id: string }>((call) => {
    const { techniques, categories } = call.world.glossary
    const category = changeable(categoryOf(call, call.query.id))
    // Looks through the techniques of all levels and merchants, not just those the caller sees, so
    // none is left pointing to a category that is gone.
    if (techniques.some(({ categoryId }) => categoryId === category.id)) throw new Refusal(4000, '该分类下还有技法，不能删除')
    categories.splice(categories.indexOf(category), 1)
  }),
}

export const techniques: Family = {
  records: { glossary: sampleGlossary },
  business: [techniqueHandlers, categoryHandlers],
  english: {
    技法不存在: 'The technique does not exist',
    分类不存在: 'The category does not exist',
    系统技法不可修改: 'System techniques cannot be changed',
    技法名称和步骤不能为空: 'A technique needs a name and a step',
    '该分类下还有技法，不能删除': 'The category still holds techniques',
    直立位: 'Upright',
    高斜位: 'High tilt',
    中斜位: 'Medium tilt',
    低斜位: 'Low tilt',
    出菜位: 'Serving',
    静止转锅: 'Pot still',
    低速转锅: 'Slow turn',
    中速转锅: 'Medium turn',
    高速转锅: 'Fast turn',
    静止搅拌: 'No stirring',
    低速搅拌: 'Slow stir',
    中速搅拌: 'Medium stir',
    高速搅拌: 'Fast stir',
    不摇摆: 'Off',
    开启摇摆: 'On',
  },
}
