/*
 * Covers the app with a page of two folders and a cancel button, in Chinese or English after the
 * browser's language. The buttons and back all end in `choose`, which takes the page down before
 * it answers, so the caller goes on with the app visible again.
 */
import { onBackButton } from '../device/backButton.web'
import { showOtherApp } from './otherApp.web'

const chinese = { title: '选择文件夹', cancel: '取消' }
const english = { title: 'Choose a folder', cancel: 'Cancel' }

/** The system's picker of folders. It answers with a folder's name, or with nothing when the user backs out. */
export function showFolderPicker(answer: (name?: string) => void) {
  const texts = navigator.language.startsWith('zh') ? chinese : english
  const page = document.createElement('dialog')
  page.open = true
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;display:flex;flex-direction:column;width:100%;height:100%;max-width:none;max-height:none;margin:0;border:0;padding:44px 20px 32px;box-sizing:border-box;background:#f4f4f6;color:#202124;font:16px/1.5 sans-serif'
  const closePage = showOtherApp(page)
  const choose = (name?: string) => {
    stopListening()
    closePage()
    answer(name)
  }
  // Needed beside the listener in `showOtherApp`, which closes the page but gives the caller no
  // answer.
  const stopListening = onBackButton(() => {
    choose()
    return true
  })

  // Without a `name`, as for cancel, a tap answers undefined, just as back does.
  const button = (text: string, style: string, name?: string) => {
    const element = document.createElement('button')
    element.textContent = text
    element.style.cssText = `min-height:56px;border:0;background:none;color:inherit;font:inherit;${style}`
    element.onclick = () => choose(name)
    return element
  }
  page.append(
    Object.assign(document.createElement('h2'), { textContent: texts.title }),
    ...['Documents', 'Download'].map((name) => button(name, 'border-bottom:1px solid #ddd;text-align:left', name)),
    button(texts.cancel, 'margin-top:auto;color:#1a73e8'),
  )
}
