/*
 * Runs chains of pseudo-random edits against a sandbox whose saves and reloads are made to fail or
 * come late. Each turn enters the lanes from the editor, makes two changes, leaves with or without
 * saving and waits for the outcome. Three copies are compared on the way: the record in the lanes,
 * the spec in the sandbox and the spec in the editor's state. They are compared by content only,
 * because ids play no part in `contentOf`.
 */
import type { Fault } from '../../sandbox/frame/control'
import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { type StoredLaneSteps, TYPES } from '../../src/services/recipes/laneSteps'
import { expect, test } from '../phone'
import { block, button, canvas, endAt, hold, SAVE, stored } from './lanesPage'

const DETAIL = '/recipe/recipe/spec/getDetail'
const [TURNS, CHANGES] = [6, 2]

/**
 * Kinds that a program lacks count as empty, so a null program gives no steps.
 */
const stepsOf = (program?: StoredLaneSteps | null) => Object.values(TYPES).flatMap((kind) => program?.[kind] ?? [])
/** What a program cooks: each step with its second, its text and its power. */
const contentOf = (program?: StoredLaneSteps | null) =>
  stepsOf(program)
    .map(({ index, data }) => [index, data?.description, data?.power].filter((value) => value != null).join(' '))
    .sort()

const saveFaults: Partial<Fault>[] = [{ late: 700 }, { status: 200, body: { code: 1, msg: '设备忙' } }, { drop: true }, { lost: true }]
const detailFaults: Partial<Fault>[] = [{}, { late: 1500 }, { drop: true }]

for (const run of [1, 2]) {
  test(`whatever is changed, left and saved, and whatever becomes of the answers, all screens show what is stored (${run})`, async ({
    phone,
    page,
  }) => {
    test.slow()
    // The seed comes from the run's number alone, so a failing run makes the same choices when
    // repeated as long as the lists it picks from are the same.
    let seed = run * 7919
    // Each pick moves the seed on, so adding or dropping a pick changes all that follow. In run 1
    // the first gives 7919 * 48271 = 382258049, and modulo 5 that is 4: the first change is a
    // detour.
    const pick = <T>(items: readonly T[]): T => items[(seed = (seed * 48271) % 2147483647) % items.length]!
    const { control, world } = phone.sandbox
    const { recipeId, specs } = recipeNamed(world, '控温宫保鸡丁')
    const spec = specs[0]!
    const pot = stored(8, '大火', { data: { power: '3000' } })
    spec.program = { promptSteps: [stored(2, '甲'), stored(14, '乙')], deviceSteps: [pot], completeSteps: endAt(30) }
    const shown = async () => (await phone.state()).record
    const isInLanes = async () => (await phone.routes()).at(-1) === 'RecipeRecord'
    const saveStep = async () => {
      await button(page, '保存').click()
      await expect.poll(isInLanes).toBe(true)
    }

    async function change(text: string) {
      // The end has no data and drops out here, so it is never chosen for a change.
      const titles = stepsOf(await shown()).flatMap(({ data }) => data?.description ?? [])
      const way = titles.length ? pick(['add', 'move', 'write', 'delete', 'detour']) : 'add'
      // Without steps this is a locator that nothing uses, as `way` is then 'add'.
      const chosen = block(page, pick(titles.length ? titles : ['']))
      if (way === 'add') await button(page, '添加步骤').click()
      else if (way === 'detour') await phone.navigate('About')
      else if (way !== 'move') await chosen.click({ position: { x: 20, y: 5 } })

      if (way === 'detour') {
        await page.getByText('检查更新').waitFor()
        // While a loading toast shows, nothing can be left.
        await expect(page.getByText('正在加载')).toBeHidden()
        await page.keyboard.press('Escape')
      }
      if (way === 'add' || way === 'write') {
        await page.getByPlaceholder('添加内容').fill(text)
        await saveStep()
      }
      if (way === 'delete') {
        await button(page.getByRole('toolbar'), '删除').click()
        await button(page, '确认删除').click()
      }
      if (way === 'move') {
        const held = await hold(page, chosen)
        await held.moveBy(pick([-60, -20, 30, 70]))
        await held.lift()
      }
      await expect.poll(isInLanes).toBe(true)
    }

    await phone.openSignedIn('noodle', '1001')
    await phone.navigate('RecipeEdit', { recipeId })
    for (let turn = 0; turn < TURNS; turn++) {
      await button(page, /烹饪过程/).click()
      await canvas(page).waitFor()
      expect(contentOf(await shown())).toEqual(contentOf(spec.program))
      // The texts count on through the turns, from 第0步 to 第11步, so no two added or rewritten steps
      // share a title.
      for (let at = 0; at < CHANGES; at++) await change(`第${turn * CHANGES + at}步`)

      // Each fault is meant for one request, so a second attempt in the same turn can succeed.
      control.addFault({ path: SAVE, times: 1, ...pick(saveFaults) })
      control.addFault({ path: DETAIL, times: 1, ...pick(detailFaults) })
      // Taken before leaving, to compare with once the answer to the save is in.
      const written = contentOf(await shown())
      await button(page, '返回').click()
      // Saving is listed twice, which makes it twice as likely as leaving without it.
      const answer = button(page, pick(['直接退出', '保存并退出', '保存并退出']))
      // The question may not come, so either it shows or the lanes are already left.
      await expect.poll(async () => (await answer.isVisible()) || !(await isInLanes())).toBe(true)
      if (await answer.isVisible()) await answer.click()
      await expect(
        page
          .getByText(/保存失败|设备忙|保存成功/)
          .or(button(page, /烹饪过程/))
          .first(),
      ).toBeVisible()
      // Still being in the lanes means that the save failed. The edits must all be there, and the
      // next save must store them.
      if (await isInLanes()) {
        expect(contentOf(await shown())).toEqual(written)
        await button(page, '保存').click()
        await expect.poll(isInLanes).toBe(false)
        expect(contentOf(spec.program)).toEqual(written)
      }
      // A reload fault that was not used up would otherwise strike in the next turn.
      control.clearFaults()
      // Polled, because the reload may be held up by 1.5 seconds.
      await expect.poll(async () => contentOf((await phone.state()).recipe.currentSpec.recipeLaneSteps)).toEqual(contentOf(spec.program))
    }
  })
}
