/*
 * A page of menu triggers in varied set-ups, together with a permission gate and a leave dialog.
 * Most menus open through a provider wrapped around its trigger; one is opened by hand with
 * `popover`, after the trigger has been measured. `entries` feeds several of the menus, so
 * changing it alters them together. The page's only state of its own is whether the short-lived
 * trigger is still there; granting a permission goes through the app's store instead, and the gate
 * shows the outcome.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { exitConfirm } from '@/components/page/exitConfirm'
import { PopoverProvider } from '@/components/popups/menus/PopoverProvider'
import { SimplePopoverProvider } from '@/components/popups/menus/SimplePopoverProvider'
import { Auth } from '@/core/auth'
import { popover, tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { asIs, translate } from '@/i18n/translate'

import { State } from '../State'

/**
 * Each title is simply the icon's own name. `as const` keeps the names as literal types instead of
 * widening them to string, and the entries carry no `onPress`. Users that need a shorter menu
 * slice from the front: slice(0, 2) gives copy and edit.
 */
const entries = (['copy', 'edit', 'share', 'delete', 'test', 'add', 'photo', 'search'] as const).map((icon) => ({
  icon,
  title: asIs(icon),
}))

/**
 * The held trigger is measured at each press, because its place on the page isn't known before
 * layout and may change afterwards. The callback's last two values are page coordinates, and they
 * serve both `triggerRect` and `center`: a trigger 100 wide at x 20, y 300 gives a centre of x 70,
 * y 288, halfway along its width and 12 above its top edge.
 */
export default function Popovers() {
  // Nothing sets this back to true, so once the trigger is gone it returns only when the page is
  // mounted anew.
  const [isTriggerThere, setTriggerThere] = useState(true)
  // The title is translated once for the label and once for the tip, so a press reports the text
  // that the row shows.
  const row = (title: string, icon: 'copy' | 'edit' | 'photo') => ({ title: translate(title), icon, onPress: () => tip(translate(title)) })
  // Shared by the menu's button and by the timer that starts when a touch on the trigger ends.
  // After 1000 ms the trigger is unmounted, even if its menu is open by then. If the button was
  // pressed first, the timer sets false again, which changes nothing.
  const leaving = { title: asIs('Trigger goes'), onPress: () => setTriggerThere(false) }
  return (
    <View style={styles.page}>
      <State name="PopoverProvider; heightLimit 5; SimplePopoverProvider; disable">
        <View style={styles.triggers}>
          <PopoverProvider
            accessibilityLabel="menu"
            buttons={[row('复制', 'copy'), false, row('从照片图库中选择', 'photo'), row('编辑', 'edit')]}
          >
            <IconFont name="more1" />
          </PopoverProvider>
          <PopoverProvider accessibilityLabel="limited" buttons={entries} heightLimit={5}>
            <IconFont name="more1" />
          </PopoverProvider>
          <SimplePopoverProvider
            accessibilityLabel="simple"
            buttons={[{ title: translate('清空'), customIcon: <Icon name="times" size={18} />, titleStyle: { opacity: 0.5 } }]}
          >
            <IconFont name="more" />
          </SimplePopoverProvider>
          <PopoverProvider disable accessibilityLabel="disabled" buttons={entries}>
            <IconFont name="more1" color="#ccc" />
          </PopoverProvider>
        </View>
      </State>
      <State name="A trigger that goes after a second">
        {isTriggerThere && (
          <View style={styles.triggers} onTouchEnd={() => setTimeout(leaving.onPress, 1000)}>
            <PopoverProvider accessibilityLabel="short-lived" buttons={[leaving]}>
              <IconFont name="more1" />
            </PopoverProvider>
          </View>
        )}
      </State>
      <State name="popover, its trigger out of reach meanwhile">
        <TrackedTouchable
          onPress={({ currentTarget }) =>
            currentTarget.measure((_left, _top, width, height, x, y) =>
              popover({
                center: { x: x + width / 2, y: y - 12 },
                forceUp: true,
                buttons: entries.slice(0, 2),
                transparentTrigger: true,
                triggerRect: { x, y, width, height },
              }),
            )
          }
        >
          <Text>Held trigger</Text>
        </TrackedTouchable>
      </State>
      <State name="Authorization: without the permission, with it, disabled">
        <TrackedTouchable onPress={() => dispatch({ type: 'app/updateState', payload: { authList: [Auth.创建菜谱] } })}>
          <Text>Grant</Text>
        </TrackedTouchable>
        <Authorization auth={Auth.创建菜谱} noMatch={<Text>Not allowed</Text>}>
          <Text>Allowed</Text>
        </Authorization>
        <Authorization disabled auth={Auth.删除菜谱}>
          <Text>Free for all</Text>
        </Authorization>
      </State>
      <State name="exitConfirm">
        <TrackedTouchable
          onPress={() =>
            exitConfirm(
              () => tip(asIs('Left')),
              () => tip(asIs('Saved and left')),
            )
          }
        >
          <Text>Leave</Text>
        </TrackedTouchable>
      </State>
      <View style={styles.floating}>
        <PopoverProvider accessibilityLabel="autoLimit" buttons={entries} autoLimit style={styles.button}>
          <IconFont name="bars" color="#fff" />
        </PopoverProvider>
        <PopoverProvider accessibilityLabel="forceUp" buttons={entries.slice(0, 3)} forceUp offsetY={4} style={styles.button}>
          <IconFont name="add" color="#fff" />
        </PopoverProvider>
      </View>
    </View>
  )
}

/**
 * `floating` is positioned against `page`, which fills its parent, so its buttons stay in the
 * lower right corner whatever stands above. A radius of 24 is half of 48 and makes `button` a
 * circle.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  triggers: { flexDirection: 'row', justifyContent: 'flex-end', gap: 24, paddingRight: 8 },
  floating: { position: 'absolute', right: 30, bottom: 20, gap: 90 },
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24, backgroundColor: '#FF6527' },
})
