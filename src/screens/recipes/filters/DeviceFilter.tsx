/*
 * Draws a drawer from the right in which recipes are filtered by device and, if configured, by
 * status and by the groups of the merchant or a store. The presses change a draft selection inside
 * the drawer; the caller hears of it only on confirming, while the mask and the back button close
 * without a report. Closing goes in two steps: `hide` starts the leaving animation, and `destroy`
 * follows when that has ended. Until the options have come, or one of their loads has failed, grey
 * blocks stand in for the devices and the buttons.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Animation } from '@/components/basics/Animation'
import { DIVIDER_COLOR, FILL, MASK_COLOR, PAGE_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { OptionGroup } from '@/components/filters/OptionGroup'
import { useBackButton } from '@/components/hooks/useBackButton'
import { useLoad } from '@/components/hooks/useLoad'
import type { PopupControl } from '@/core/popup'
import { withToggled } from '@/core/withToggled'
import { translate } from '@/i18n/translate'
import { getDeviceListFilter } from '@/services/recipes/combinations'
import type { RecipeStatus } from '@/services/recipes/library'
import { useMerchantId } from '@/store/useMerchantId'
import { useStore } from '@/store/useStore'

import type { DeviceFilterOptions, DeviceFilterSelection } from '../shared/deviceFilter'
import { getGroupList, getStoreGroupList } from '../shared/useFilterOptions'

/**
 * Also the distance of the slide, so the drawer starts and ends just outside the edge: a width of
 * 375 gives 288.
 */
const DRAWER_WIDTH = WIDTH * 0.768
const enterAnimation = { animation: { 0: { translateX: DRAWER_WIDTH }, 1: { translateX: 0 } }, duration: 380 }
const leaveAnimation = { animation: { 0: { translateX: 0 }, 1: { translateX: DRAWER_WIDTH } }, duration: 300, delay: 100 }

/**
 * Picks the four lists out of whatever it is given, so the callbacks and settings among the props
 * don't get into the selection. Called with an empty object it gives the cleared selection for the
 * reset button.
 */
const selectionOf = (given: Partial<DeviceFilterSelection>): DeviceFilterSelection => ({
  selectedGroupIds: given.selectedGroupIds ?? [],
  selectedOptionalNos: given.selectedOptionalNos ?? [],
  selectedRecipeStatus: given.selectedRecipeStatus ?? [],
  selectedStoreGroupIds: given.selectedStoreGroupIds ?? [],
})

/**
 * Flattens the devices of all entries into one list: entries with [11], nothing and [28] give 11
 * and 28. A missing answer counts as no devices and a missing name as an empty one, so the drawing
 * code needs no checks for null.
 */
const getDeviceList = async () =>
  ((await getDeviceListFilter()) ?? [])
    .flatMap(({ optional }) => optional ?? [])
    .map(({ optionalNo, name }) => ({ id: optionalNo, name: name ?? '' }))

export function DeviceFilter(props: DeviceFilterOptions & PopupControl) {
  const { config = {}, onConfirm, onDeviceMap, hideMask = false, showing, hide, destroy } = props
  // The two group switches default to false because they also decide whether their lists are
  // requested, not just whether they are drawn.
  const { showRecipeStatusOption, showGroupsOptions = false, showStoreGroupsOptions = false, single } = config
  const { top, bottom } = useSafeAreaInsets()
  const ownStore = useStore(({ user }) => user.storeId ?? '')
  // Returning true marks the press as handled, following React Native's convention for back
  // handlers, so it closes the drawer and not the screen behind it.
  useBackButton(() => {
    hide()
    return true
  })

  const devices = useLoad(getDeviceList, undefined, {
    tell: 'toast',
    // Gives the caller the names by id as soon as they are loaded, without waiting for a
    // confirmation. The numeric ids become string keys, as in any plain object.
    onData: (options) => onDeviceMap?.(Object.fromEntries(options.map(({ id, name }) => [id, name]))),
  })
  const groups = useLoad(getGroupList, useMerchantId(), { ready: showGroupsOptions, tell: 'toast' })
  // The store comes from the settings, or else from the user; `||` lets an empty id fall through
  // as well. If both group lists are shown, this one waits until the merchant's groups have
  // arrived.
  const storeGroups = useLoad(getStoreGroupList, config.storeId || ownStore, {
    ready: showStoreGroupsOptions && (!showGroupsOptions || groups.data !== undefined),
    tell: 'toast',
  })
  const loads = [devices, groups, storeGroups]
  // One failed load ends the waiting state even if another is still running. Otherwise a failure
  // could keep the buttons away; now the lists without data are shown empty and the user can still
  // confirm.
  const loading = loads.some((load) => load.loading) && !loads.some((load) => load.failed)

  // Read from the props once, on opening. Later changes of the props don't overwrite what the user
  // has pressed since.
  const [selection, setSelection] = useState(() => selectionOf(props))
  const { selectedOptionalNos, selectedRecipeStatus, selectedGroupIds, selectedStoreGroupIds } = selection
  const choose = (change: Partial<DeviceFilterSelection>) => setSelection({ ...selection, ...change })
  // With `single`, the filter keeps nothing but the pressed device: from [11], pressing 28 toggles
  // to [11, 28] and leaves [28]. Without it both stay.
  const pressDevice = (id: number) =>
    choose({ selectedOptionalNos: withToggled(selectedOptionalNos, id).filter((other) => !single || other === id) })
  // The option "正式" has the id 0 but covers the statuses 0 and 1, so [-1] becomes [0, 1] when it
  // is pressed, and a further press clears the list. Each press replaces the list, so it never
  // joins the draft status with the others. For drawing, every status other than -1 is mapped back
  // to 0.
  const pressStatus = (status: RecipeStatus) =>
    choose({ selectedRecipeStatus: selectedRecipeStatus.includes(status) ? [] : status === -1 ? [-1] : [0, 1] })
  const confirm = () => {
    onConfirm(selection)
    hide()
  }

  // The end of the animation is reported for opening too, hence the test of `showing` before
  // `destroy`. The last view lies over everything while the drawer leaves and takes the touches,
  // so a second press on "确定" can't report again.
  return (
    <Animation showing={showing} onAnimationEnd={() => !showing && destroy()} style={[styles.layer, !hideMask && styles.dim]}>
      <TrackedPressable accessibilityRole="none" focusable={false} onPress={hide} style={FILL} />
      <Animation showing={showing} enter={enterAnimation} leave={leaveAnimation} style={styles.drawer}>
        <View accessibilityViewIsModal role="dialog" style={{ flex: 1, paddingTop: top, paddingBottom: bottom }}>
          <ScrollView>
            <OptionGroup
              title={translate('按适用设备')}
              options={loading ? undefined : (devices.data ?? [])}
              placeholder={<Placeholders />}
              chosen={selectedOptionalNos}
              onPress={pressDevice}
            />
            {showRecipeStatusOption && (
              <OptionGroup<RecipeStatus>
                title={translate('按菜谱状态')}
                options={[
                  { id: 0, name: translate('正式') },
                  { id: -1, name: translate('草稿') },
                ]}
                chosen={selectedRecipeStatus.map((status) => (status === -1 ? -1 : 0))}
                onPress={pressStatus}
              />
            )}
            {showGroupsOptions && (
              <OptionGroup
                title={translate('按商家分组')}
                options={groups.data ?? []}
                chosen={selectedGroupIds}
                onPress={(id) => choose({ selectedGroupIds: withToggled(selectedGroupIds, id) })}
              />
            )}
            {showStoreGroupsOptions && (
              <OptionGroup
                title={translate('按门店分组')}
                options={storeGroups.data ?? []}
                chosen={selectedStoreGroupIds}
                onPress={(id) => choose({ selectedStoreGroupIds: withToggled(selectedStoreGroupIds, id) })}
              />
            )}
          </ScrollView>
          {loading ? (
            <View style={styles.footer}>
              <View style={[styles.block, styles.button]} />
              <View style={[styles.block, styles.button]} />
            </View>
          ) : (
            <View style={styles.footer}>
              <Button
                title={translate('重置')}
                onPress={() => setSelection(selectionOf({}))}
                wrapperStyle={[styles.button, styles.reset]}
                textStyle={styles.resetText}
              />
              <Button
                type="linearGradient"
                title={translate('确定')}
                track={{ eventName: '筛选', ...selection }}
                onPress={confirm}
                wrapperStyle={styles.button}
              />
            </View>
          )}
        </View>
      </Animation>
      {!showing && <View style={FILL} />}
    </Animation>
  )
}

/**
 * A fixed number of grey rows that never change their order, so the index will do as key.
 */
const Placeholders = () =>
  Array.from({ length: 8 }, (_, row) => (
    <View key={row} style={styles.placeholder}>
      <View style={[styles.block, styles.bar]} />
      <View style={styles.pair}>
        <View style={[styles.block, styles.chipBlock]} />
        <View style={[styles.block, styles.chipBlock]} />
      </View>
    </View>
  ))

/**
 * The waiting blocks in the footer share the `button` style with the real buttons, so the footer
 * keeps its size when loading ends.
 */
const styles = StyleSheet.create({
  layer: { ...FILL, alignItems: 'flex-end' },
  dim: { backgroundColor: MASK_COLOR },
  drawer: { flex: 1, width: DRAWER_WIDTH, backgroundColor: '#fff' },
  placeholder: { gap: 8 },
  pair: { flexDirection: 'row', gap: 8 },
  block: { borderRadius: 4, backgroundColor: PAGE_COLOR },
  bar: { width: 80, height: 14 },
  chipBlock: { flex: 1, height: 32 },
  footer: { flexDirection: 'row', gap: 6, margin: 12 },
  button: { flex: 1, height: 48 },
  reset: { borderWidth: 1, borderColor: DIVIDER_COLOR, backgroundColor: '#fff' },
  resetText: { color: TEXT_COLOR },
})
