/*
 * Turns one lane step into the small card shown inside its timeline block. The step's type,
 * conditions and data decide which parts appear: the title, condition labels, ingredient rows or
 * device tags, one picture and a heating note. The small text pieces go through Label, which takes
 * its colours from looks. Ingredients and PotTags each add a kind of row that only some steps
 * have.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, GREY_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { translate, useIsZH } from '@/i18n/translate'
import { generateQiNiuFullUrl } from '@/services/fileStorage'
import { type LaneStep, type StepData, type StepIngredient, TYPES } from '@/services/recipes/laneSteps'
import { useStore } from '@/store/useStore'

import { deviceTags } from '../pot/potLabels'
import { useDeviceDefine } from '../pot/useDeviceDefine'
import { ENTER, isTemperature } from '../program/conditions'
import { slotOf } from '../program/spaceProgram'

/**
 * Shared by the requested picture address and the style that draws it, so both keep the same size.
 */
const PICTURE = { width: 80, height: 50 }

/** What a block says of its step. */
export function BlockContent({ step, isImperial }: { step: LaneStep; isImperial: boolean }) {
  const { type, startCondition, endCondition, stopHeating, data } = step
  const canKeepHeating = useStore(({ recipe }) => recipe.supportEnterKeySetHeating)
  // The end condition is matched by its beginning, so a longer value that starts with 'enter'
  // counts here too, while the label for a confirmed end asks for exactly ENTER. A missing end
  // condition gives false.
  const waitsForKey = startCondition === ENTER || Boolean(endCondition?.startsWith('enter'))
  const picture = data?.images?.[0]
  return (
    <View style={styles.content}>
      <Text numberOfLines={1} style={styles.title}>
        {data?.description?.trim() || translate('空标记')}
      </Text>
      {(waitsForKey || isTemperature(endCondition)) && (
        <View style={styles.wrapping}>
          {isTemperature(endCondition) && <Label text={translate('温控')} look="temperature" />}
          {endCondition === ENTER && <Label text={translate('确认结束')} look="end" />}
          {startCondition === ENTER && <Label text={translate('确认开始')} look="start" />}
        </View>
      )}
      {slotOf(type) === TYPES.ING && (
        <>
          {data?.ingredients?.length ? <Ingredients rows={data.ingredients} /> : null}
          {data?.feedBoxs?.map(({ feedBoxId, feedBoxName, ingredients }) => (
            <Ingredients key={feedBoxId} rows={ingredients ?? []}>
              <Label text={feedBoxName} look="box" />
            </Ingredients>
          ))}
        </>
      )}
      {type === TYPES.DEVICE && data && <PotTags data={data} isImperial={isImperial} />}
      {picture ? (
        <View style={styles.untouched}>
          <Picture source={{ uri: generateQiNiuFullUrl(picture, { mode: 1, ...PICTURE }) ?? '' }} style={styles.picture} />
        </View>
      ) : null}
      {waitsForKey && !stopHeating && canKeepHeating && (
        <View style={styles.note}>
          <IconFont name="power" size={14} color={ACCENT_COLOR} />
          <Text style={styles.noteText}>{translate('确认前一直加热')}</Text>
        </View>
      )}
    </View>
  )
}

/**
 * The children come before the names, so a feed box's label leads its row and still shows when the
 * box has no ingredients. Rows without a name are left out. The index is the key because the same
 * name may occur twice.
 */
const Ingredients = ({ rows, children }: { rows: StepIngredient[]; children?: ReactNode }) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
    {children}
    {rows.map(({ ingredientName }, index) => (ingredientName ? <Label key={index} text={ingredientName} /> : null))}
  </ScrollView>
)

/**
 * A component of its own because it calls a hook: BlockContent mounts it only for device steps
 * with data, and a hook can't be called under such a condition. With no tags it returns false, so
 * no empty row takes up a gap.
 */
function PotTags({ data, isImperial }: { data: StepData; isImperial: boolean }) {
  const tags = deviceTags(useDeviceDefine(), data, isImperial)
  return (
    tags.length > 0 && (
      <View style={styles.wrapping}>
        {tags.map((text, index) => (
          <Label key={index} text={text} />
        ))}
      </View>
    )
  )
}

/**
 * The keys are also the allowed values of Label's look, so a new look needs only an entry here.
 */
const looks = {
  plain: { color: GREY_COLOR, backgroundColor: '#fff' },
  temperature: { color: GREY_COLOR, backgroundColor: '#FFD10166' },
  end: { color: '#fff', backgroundColor: '#27AE60' },
  start: { color: '#fff', backgroundColor: ACCENT_COLOR },
  box: { color: '#fff', backgroundColor: '#288BFD' },
}

/**
 * Later styles win: outside Chinese, longWords replaces the font size and line height of the base
 * label. The hook stands first in its condition, so it runs on each render.
 */
const Label = ({ text, look = 'plain' }: { text: string; look?: keyof typeof looks }) => (
  <Text style={[styles.label, !useIsZH() && styles.longWords, looks[look]]}>{text}</Text>
)

const styles = StyleSheet.create({
  content: { gap: 6, padding: 6, paddingRight: 7 },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  row: { gap: 4 },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  label: { maxWidth: '100%', paddingHorizontal: 3, borderRadius: 3, fontSize: 13, lineHeight: 20, overflow: 'hidden' },
  longWords: { paddingVertical: 2, fontSize: 11, lineHeight: 15 },
  untouched: { pointerEvents: 'none' },
  picture: { ...PICTURE, borderRadius: 3 },
  note: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  noteText: { flexShrink: 1, color: HINT_COLOR, fontSize: 11 },
})
