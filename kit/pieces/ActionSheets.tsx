/*
 * Offers a button for each way of opening the two kinds of action sheet. The examples map names to
 * functions, and the page draws one button per entry, in the order they are written, so a new
 * example needs only a new entry. Choosing a row made by the helper shows its title as a tip,
 * which tells which row has acted.
 */
import { ScrollView } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { actionSheet, actionSheet2, tip } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

/**
 * The marks are spread last and so could replace the title or the action as well as add selected,
 * disable or destructive.
 */
const row = (title: string, marks = {}) => ({ title: translate(title), onPress: () => tip(translate(title)), ...marks })

const examples: Record<string, () => void> = {
  // The last entry has a title but no action of its own, so choosing it gives no tip, unlike the
  // rows before it.
  actionSheet: () => actionSheet({ buttons: [row('拍照'), row('从照片图库中选择'), { title: translate('取消') }] }),
  'actionSheet with every mark': () =>
    actionSheet({
      title: translate('选择操作'),
      buttons: [
        row('复制'),
        row('编辑', { selected: true }),
        row('分享', { selected: true, disable: true }),
        row('删除', { destructive: true }),
        { title: translate('取消') },
      ],
    }),
  actionSheet2: () =>
    actionSheet2({
      title: translate('选择投料方式'),
      buttons: [row('自动', { selected: true }), row('手动'), row('其他', { disable: true })],
    }),
  'actionSheet2 without a mask': () =>
    actionSheet2({ title: translate('选择单位'), hideMask: true, buttons: [row('克-全称', { selected: true }), row('千克-全称')] }),
  'actionSheet, long': () =>
    actionSheet({ title: asIs('1 - 30'), buttons: [...Array.from({ length: 30 }, (_, index) => row(String(index + 1))), row('取消')] }),
  'actionSheet2, long': () =>
    actionSheet2({ title: asIs('1 - 30'), buttons: Array.from({ length: 30 }, (_, index) => row(String(index + 1))) }),
}

export default function ActionSheets() {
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
