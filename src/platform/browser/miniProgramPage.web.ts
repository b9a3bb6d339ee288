/*
 * Covers the app with a title, a shop's name and a button back, in Chinese or English after the
 * browser's language.
 */
import { showOtherApp } from './otherApp.web'

/** A mini program of WeChat, of which the browser shows only that it has opened. */
export function showMiniProgram() {
  const isChinese = navigator.language.startsWith('zh')
  const page = document.createElement('div')
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;display:flex;flex-direction:column;justify-content:space-between;padding:44px 32px 40px;background:#fff;color:#191919;font:18px/1.5 sans-serif;text-align:center'
  const add = (tag: 'strong' | 'p' | 'button') => page.appendChild(document.createElement(tag))
  const [title, shop, back] = [add('strong'), add('p'), add('button')]
  title.textContent = isChinese ? '微信小程序' : 'WeChat mini program'
  shop.textContent = isChinese ? 'Morvel官方商城' : 'Morvel Official Store'
  back.textContent = isChinese ? '返回 Zerapan' : 'Back to Zerapan'
  back.style.cssText = 'min-height:48px;border:0;border-radius:8px;background:#07c160;color:#fff;font:600 17px sans-serif;cursor:pointer'
  // Only here does the filled page appear and the app count as hidden; the returned function,
  // which undoes both, becomes the button's action.
  back.onclick = showOtherApp(page)
}
