/*
 * Lists the app's popups as buttons, each of which calls one function of the popup module
 * directly. The screen holds no React state, since whatever appears is drawn by the popup
 * functions. The confirm example shares a counter with save to show how often its slow action has
 * finished.
 */
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { delay } from '@/core/delay'
import { confirm, modal, showLoading, tip, tipTop, toast, toastGhost } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

/**
 * A long text on purpose, with num filled in as 3, shared by the toast, confirm and modal examples
 * to show how they wrap it.
 */
const message = () =>
  translate('当前组织已关联{{num}}个账号，删除后账号无法正常使用功能，并且删除后子组织和门店将自动归属上一级组织。确定删除?', { num: 3 })

/**
 * Lives in the module, so the count goes on after the screen is left and opened again.
 */
let saved = 0
/**
 * The tip comes only after the two seconds, and the counter rises at that moment: the first
 * finished run reports 1, the next 2.
 */
async function save() {
  await delay(2000)
  tip(asIs(`saved: ${++saved}`))
}

const examples: Record<string, () => void> = {
  tip: () => tip(translate('请求失败')),
  tipTop: () => tipTop(translate('修改成功')),
  'toast loading': () => toast(),
  'toast success': () => toast({ type: 'success', title: translate('保存成功'), duration: 1 }),
  'toast failed': () => toast({ type: 'failed', title: message(), duration: 3 }),
  'toastGhost success': () => toastGhost({ type: 'success', title: translate('复制成功') }),
  showLoading: () => showLoading(),
  'confirm, slow action': () =>
    confirm({
      title: translate('提示'),
      message: message(),
      buttons: [
        { title: translate('取消'), color: '#B3BEC9' },
        { title: translate('确定'), onPress: save },
      ],
    }),
  'confirm without buttons': () => confirm({ title: translate('提示'), message: message() }),
  modal: () => modal({ title: translate('提示'), message: message(), buttons: [{ title: translate('确定') }] }),
}

export default function Dialogs() {
  return (
    <ScrollView contentContainerStyle={{ padding: 16, gap: 16 }}>
      {Object.entries(examples).map(([name, show]) => (
        <TrackedTouchable key={name} onPress={show}>
          <Text>{name}</Text>
        </TrackedTouchable>
      ))}
    </ScrollView>
  )
}
