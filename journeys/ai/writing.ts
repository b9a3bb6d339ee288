import type { Page } from '@playwright/test'

import { recipeNamed } from '../../sandbox/recipes/kitchens'
import { button, pickPhoto } from '../controls'
import type { Phone } from '../phone'

export const tab = (page: Page, name: string) => page.getByRole('tab', { name })
export const freeText = (page: Page) => page.getByRole('textbox', { name: '智能语言编写' })

export function idsOf({ sandbox }: Phone, name: string) {
  const { recipeId, specs } = recipeNamed(sandbox.world, name)
  return { recipeId, specId: specs[0]!.specId }
}

/** 宫保鸡丁 has an AI recipe, 麻婆豆腐 has none. */
export async function openEditor(phone: Phone, name: '宫保鸡丁' | '麻婆豆腐') {
  await phone.openSignedIn('noodle')
  await phone.navigate('NaturalEditor', idsOf(phone, name))
}

export async function fromMenu(page: Page, entry: string) {
  await button(page, '更多').first().tap()
  await page.getByRole('menuitem', { name: entry }).tap()
}

/** Picks a photo from the library and cuts it; the app asks for consent the first time. */
export async function sendPhoto(phone: Phone, asksFirst = true) {
  const { page } = phone
  await pickPhoto(phone, async () => {
    await button(page, '图片').tap()
    await page.getByRole('menuitem', { name: '从照片图库中选择' }).tap()
    if (asksFirst) await button(page, '同意').tap()
  })
}
