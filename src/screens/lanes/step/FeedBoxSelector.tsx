/*
 * Edits the feed boxes of a step. Chips offer the boxes that are still free, and a tap adds one
 * with a blank ingredient row. Each chosen box gets its own IngredientSelector and, if the device
 * has a shake configuration, a row for choosing how it is emptied. The boxes belong to the parent
 * and changes reach it as a new array through onChange, while the order in which boxes were
 * cleared is kept here.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { BORDER_COLOR, ONE_PIXEL } from '@/components/basics/theme'
import { askToDelete } from '@/components/popups/askUser'
import { actionSheet2 } from '@/core/popup'
import { asIs, translate } from '@/i18n/translate'
import type { FeedBoxEntry, ShakeOption, StepFeedBox } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { IngredientSelector, type RowSources } from './IngredientSelector'
import { MaterialTags, StepRow } from './StepRows'

const USUAL_SHAKE = 2

type Props = RowSources & {
  boxes: StepFeedBox[]
  /** The device's boxes that no other step holds. */
  offered: FeedBoxEntry[]
  onChange: (boxes: StepFeedBox[]) => void
}

/**
 * The first shake that isn't zero or missing is taken: a shake of 0 with a defaultShake of 3 gives
 * 3, and with neither it is 2. The single blank row gives the user something to fill in at once.
 */
const newBox = (entry: FeedBoxEntry): StepFeedBox => ({
  ...entry,
  hide: false,
  shake: entry.shake || entry.defaultShake || USUAL_SHAKE,
  ingredients: [{}],
})

/**
 * Index and shake fall back to those of the box, but speed and stay time don't. A way without a
 * speed clears the 3 that an earlier way had set, so no setting of the old way lingers.
 */
const withWay = (box: StepFeedBox, { optionIndex, shake, speed, stayTime }: ShakeOption): StepFeedBox => ({
  ...box,
  optionIndex: optionIndex ?? box.optionIndex,
  shake: shake ?? box.shake,
  speed: speed ?? undefined,
  stayTime: stayTime ?? undefined,
})

/** The boxes that a step tips into the pot, each with what it holds and how it is shaken out. */
export function FeedBoxSelector({ boxes, offered, onChange, ...sources }: Props) {
  const shakeConfig = useStore(({ record }) => record.feedBoxDefine.shakeConfig)
  // The chip of a box that was cleared comes back at the end.
  const [cleared, setCleared] = useState<FeedBoxEntry['feedBoxId'][]>([])
  // Boxes that were not cleared get -1 and come first, the rest follow by their latest clearing.
  // With cleared as [5, 3, 5], box 3 ranks 1 and box 5 ranks 2, so 5 is last. The filter makes a
  // new array, so sorting leaves the prop as it was.
  const free = offered
    .filter(({ feedBoxId }) => !boxes.some((box) => box.feedBoxId === feedBoxId))
    .sort((one, other) => cleared.lastIndexOf(one.feedBoxId) - cleared.lastIndexOf(other.feedBoxId))
  const ways = shakeConfig?.options ?? []
  // Without the null check, a box with no choice would match an option whose index is undefined
  // too.
  const isWayOf = (box: StepFeedBox, way: ShakeOption) => box.optionIndex != null && way.optionIndex === box.optionIndex
  // Boxes are matched by feedBoxId, so an id may occur just once in the step.
  const update = (changed: StepFeedBox) => onChange(boxes.map((box) => (box.feedBoxId === changed.feedBoxId ? changed : box)))

  const handleAddFeedBox = (entry: FeedBoxEntry) => onChange([...boxes, newBox(entry)])

  function handleDeleteGroup({ feedBoxId, feedBoxName }: StepFeedBox) {
    // Clearing takes the whole box out of the step, not just its rows. That frees its chip again.
    const handleDeleteFeedBox = () => {
      setCleared([...cleared, feedBoxId])
      onChange(boxes.filter((box) => box.feedBoxId !== feedBoxId))
    }
    askToDelete(translate('是否清空{{feedBoxName}}的数据', { feedBoxName }), handleDeleteFeedBox, { title: translate('提示') })
  }

  const handleShakeFeedBox = (box: StepFeedBox) =>
    actionSheet2({
      title: translate('投菜方式'),
      buttons: ways.map((way) => ({
        title: asIs(way.description ?? ''),
        selected: isWayOf(box, way),
        onPress: () => update(withWay(box, way)),
      })),
    })

  return (
    <>
      <MaterialTags tags={free.map((entry) => ({ text: entry.feedBoxName, onPress: () => handleAddFeedBox(entry) }))} />
      {boxes.map((box) => (
        <View key={box.feedBoxId} style={styles.box}>
          <StepRow icon="group" label={box.feedBoxName} onRemove={() => handleDeleteGroup(box)} />
          <IngredientSelector {...sources} inBox rows={box.ingredients ?? []} onChange={(ingredients) => update({ ...box, ingredients })}>
            {shakeConfig && (
              <StepRow
                label={translate('投菜方式')}
                value={ways.find((way) => isWayOf(box, way))?.description ?? translate('请选择')}
                onPress={() => handleShakeFeedBox(box)}
              />
            )}
          </IngredientSelector>
        </View>
      ))}
    </>
  )
}

const styles = StyleSheet.create({
  box: { marginVertical: 8, marginHorizontal: 12, borderWidth: ONE_PIXEL, borderRadius: 8, borderColor: BORDER_COLOR },
})
