/*
 * Plays WeChat's consent page as a form laid over the app. It ends in one of two ways: submitting
 * stores the name and hands it to `agree`, while the other button calls `refuse` and stores
 * nothing. Either way the page is closed first, so the callbacks run after `close` has returned.
 */
import { showOtherApp } from './otherApp.web'

type Texts = Record<'title' | 'question' | 'name' | 'agree' | 'refuse', string>

const chinese: Texts = {
  title: '微信',
  question: 'Zerapan 申请获取你的微信昵称和头像',
  name: '以此昵称登录',
  agree: '允许',
  refuse: '拒绝',
}
const english: Texts = {
  title: 'WeChat',
  question: 'Zerapan would like to know your WeChat name and picture',
  name: 'Sign in under the name',
  agree: 'Allow',
  refuse: 'Refuse',
}

/** The name of the WeChat user is kept, as on a phone. */
const key = 'phone:wechat'

/** WeChat asks its user whether an app may know who they are. */
export function showWeChat({ agree, refuse }: { agree: (name: string) => void; refuse: () => void }) {
  const texts = navigator.language.startsWith('zh') ? chinese : english
  const page = document.createElement('form')
  page.style.cssText =
    'position:fixed;inset:0;z-index:99999;display:flex;flex-direction:column;padding:44px 32px 40px;box-sizing:border-box;background:#fff;color:#191919;font:16px/1.5 sans-serif;text-align:center'
  // The text goes in before any child: setting `textContent` later would wipe out an input already
  // placed inside its label.
  const add = <N extends keyof HTMLElementTagNameMap>(tag: N, text: string, style: string, parent: HTMLElement = page) => {
    const element = document.createElement(tag)
    element.textContent = text
    element.style.cssText = style
    parent.append(element)
    return element
  }

  add('strong', texts.title, 'font-size:18px')
  add('p', texts.question, 'margin:96px 0 40px;font-size:20px;text-wrap:balance')
  const label = add('label', texts.name, 'color:#737373;font-size:14px')
  const name = add(
    'input',
    '',
    'width:100%;margin-top:8px;padding:12px;border:0;border-radius:8px;background:#f2f2f2;font:600 17px sans-serif;text-align:center;box-sizing:border-box',
    label,
  )
  // The fallback serves only until a name has been stored.
  name.value = localStorage.getItem(key) ?? '陈大厨'
  name.required = true

  const button = 'min-height:48px;border:0;border-radius:8px;font:600 17px sans-serif;cursor:pointer;'
  // A button without a type submits its form, so this one, like the Enter key in the field, leads
  // to `onsubmit`. An empty name is held back by `required`.
  add('button', texts.agree, `${button}margin-top:auto;background:#07c160;color:#fff`)
  const refusal = add('button', texts.refuse, `${button}margin-top:16px;background:#f2f2f2;color:#07a050`)
  // Without this type, refusing would submit the form as well.
  refusal.type = 'button'

  const close = showOtherApp(page)
  page.onsubmit = (event) => {
    // The browser would otherwise send the form and load the page anew.
    event.preventDefault()
    localStorage.setItem(key, name.value)
    close()
    agree(name.value)
  }
  refusal.onclick = () => {
    close()
    refuse()
  }
}
