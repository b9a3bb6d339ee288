/*
 * A page that opens bottom sheets, modal containers and drawers, one at a time. Touchables made by
 * `opener` write a name into `open`, and each piece is visible while `open` equals its own name.
 * The pieces don't close by themselves here: their callbacks lead to `close`, mostly by way of
 * `report`, which shows a tip first. The pieces stay in the tree while hidden and differ only in
 * their props and contents.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { Drawer } from '@/components/filters/Drawer'
import { TextInput } from '@/components/forms/TextInput'
import { BottomActionSheet } from '@/components/popups/BottomActionSheet'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { confirm, tip } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

/**
 * The names are also the React keys in `Stores`, so each may occur only once.
 */
const stores = ['星河城店', '滨江路店', '大学城店', '火车站店']

/** Each opens by its name; what the piece reports shows as a tip. */
export default function Sheets() {
  // One name for all the pieces, so opening one hides the other; undefined means that none is
  // open. A name has to be spelled the same in the list given to `opener` and in the comparison of
  // its piece, or the touchable opens nothing.
  const [open, setOpen] = useState<string>()
  // Kept by the page and not by the sheet, so text typed into the field is still there when the
  // sheet is opened again.
  const [name, setName] = useState('')
  // Closes without a tip; the cross in the header and the button of `Card` use it directly.
  const close = () => setOpen(undefined)
  // Calling this while rendering only builds the handler; the tip and the closing wait until the
  // piece calls it. For example, report('onOk') yields a function that shows "onOk" and then
  // empties `open`.
  const report = (what: string) => () => {
    tip(asIs(what))
    // Visibility follows from `open` alone, so without this the piece would still be told to show
    // after it has reported.
    close()
  }
  // Handed straight to `map`, so it sets the key itself. Its `name` is the piece to open and hides
  // the page's `name`, which is the field's text.
  const opener = (name: string) => (
    <TrackedTouchable key={name} onPress={() => setOpen(name)}>
      <Text>{name}</Text>
    </TrackedTouchable>
  )
  return (
    <ScrollView>
      <State name="BottomActionSheet">{['sheet', 'sheet without buttons', 'sheet without header', 'sheet with a field'].map(opener)}</State>
      <State name="ModelContainer">{['container', 'firm container', 'container from below'].map(opener)}</State>
      <State name="Drawer">{['drawer', 'custom drawer'].map(opener)}</State>

      <BottomActionSheet
        show={open === 'sheet'}
        title={translate('选择店铺')}
        wrapperStyle={styles.rounded}
        onOk={report('onOk')}
        onCancel={report('onCancel')}
      >
        <Stores />
        <TrackedTouchable onPress={() => confirm({ title: translate('提示'), buttons: [{ title: translate('确定') }] })}>
          <Text style={styles.row}>confirm</Text>
        </TrackedTouchable>
      </BottomActionSheet>
      <BottomActionSheet
        show={open === 'sheet without buttons'}
        title={translate('运行次数自动分配')}
        headerLeft={false}
        headerRight={() => (
          <TrackedTouchable accessibilityLabel="close" onPress={close} style={styles.cross}>
            <Icon name="times" size={18} />
          </TrackedTouchable>
        )}
        wrapperStyle={styles.rounded}
        onCancel={report('onCancel')}
      >
        <Stores />
      </BottomActionSheet>
      <BottomActionSheet hideHeader hideMask show={open === 'sheet without header'} onCancel={report('onCancel')}>
        <Stores />
      </BottomActionSheet>
      <BottomActionSheet
        show={open === 'sheet with a field'}
        title={translate('菜谱名称')}
        onOk={report('onOk')}
        onCancel={report('onCancel')}
      >
        <TextInput autoFocus value={name} onChangeText={setName} placeholder={translate('输入菜谱名称')} style={styles.field} />
      </BottomActionSheet>

      <ModelContainer maskClosable visible={open === 'container'} onClose={report('onClose')}>
        <Card close={close} />
      </ModelContainer>
      <ModelContainer visible={open === 'firm container'} onClose={report('onClose')}>
        <Card close={close} />
      </ModelContainer>
      <ModelContainer
        maskClosable
        visible={open === 'container from below'}
        onClose={report('onClose')}
        maskStyle={{ justifyContent: 'flex-end' }}
        wrapAnimationViewProps={{ enter: 'fadeInUp', leave: 'fadeOutDown' }}
      >
        <Card close={close} />
      </ModelContainer>

      <Drawer show={open === 'drawer'} onOk={report('onOk')} onCancel={report('onCancel')} onHide={report('onHide')}>
        <Stores />
      </Drawer>
      <Drawer custom show={open === 'custom drawer'} onCancel={report('onCancel')}>
        <Stores />
      </Drawer>
    </ScrollView>
  )
}

/**
 * Returns an array and no wrapper, so the rows become direct children of whichever piece holds
 * them.
 */
const Stores = () =>
  stores.map((name) => (
    <Text key={name} style={styles.row}>
      {name}
    </Text>
  ))

/**
 * The button calls `close` as given, so leaving through it shows no tip, unlike a close that the
 * container reports through `onClose`.
 */
const Card = ({ close }: { close: () => void }) => (
  <View style={styles.card}>
    <Stores />
    <Button title={translate('知道了')} onPress={close} />
  </View>
)

/**
 * `row` styles the store names in every piece and also the "confirm" line of the first sheet, so a
 * change shows in all of them.
 */
const styles = StyleSheet.create({
  rounded: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  row: { padding: 16, fontSize: 15 },
  cross: { padding: 16 },
  field: { margin: 16, padding: 12, borderRadius: 6, backgroundColor: '#F7F8FC', fontSize: 15 },
  card: { width: 320, padding: 16, borderRadius: 12, backgroundColor: '#fff' },
})
