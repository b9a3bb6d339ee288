/*
 * Shows what a spec needs in two groups, each with its count and lines, then what each box holds.
 * Both parts read the same spec, and quantities are turned into text by quantityText under the
 * unit system passed down from the page. The second part appears only under a condition on the
 * first few boxes, while the first is shown even when its groups are empty.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { FeedingMark } from '@/screens/ingredients/shared/FeedingMark'
import { ingredientTypeEnumToChinese } from '@/screens/ingredients/shared/ingredientLabels'
import type { RecipeBox, RecipeIngredient, RecipeSpec } from '@/services/recipes/specs'

import { kindOf } from '../lines/draftLines'
import { OriginMark, originOf } from '../lines/OriginMark'
import { quantityText, type UnitSystem } from '../shared/units'
import { DetailSection } from './DetailSection'

/** The foods and seasonings of a spec, and which of them go into the machine's boxes. */
export function IngredientSection({ spec, 制度 }: { spec?: RecipeSpec; 制度: UnitSystem }) {
  // Only the first four boxes decide whether the box section appears, but once it does, all boxes
  // are listed. With six boxes of which just the second is filled, all six show up, five of them
  // with 无; if only the fifth is filled, the section is left out. `some` yields a boolean, so no
  // stray 0 is rendered for an empty list.
  const boxes = spec?.recipeBoxes ?? []
  return (
    <>
      <DetailSection icon="ingredient" title={translate('用料')}>
        {([0, 1] as const).map((kind) => {
          // Kind 0 comes first, then kind 1. A spec without ingredients still gives both headings,
          // each with a count of 0.
          const lines = spec?.recipeIngredients?.filter((line) => kindOf(line) === kind) ?? []
          return (
            <View key={kind}>
              <View style={styles.heading}>
                <Text style={styles.kind}>{ingredientTypeEnumToChinese(kind)}</Text>
                <Text style={styles.count}>{translate('共 {{len}} 种', { len: lines.length })}</Text>
              </View>
              <IngredientsList recipeIngredients={lines} 制度={制度} showAuto={kind === 1} />
            </View>
          )
        })}
      </DetailSection>
      {boxes.slice(0, 4).some(({ ingredients }) => ingredients?.length) && (
        <DetailSection icon="list" title={translate('菜盒信息')}>
          {boxes.map((box) => (
            <Box key={box.boxId} box={box} 制度={制度} />
          ))}
        </DetailSection>
      )}
    </>
  )
}

/**
 * `showAuto` is set only for kind 1, so lines of kind 0 carry no feeding mark.
 */
type ListProps = { recipeIngredients: RecipeIngredient[]; 制度: UnitSystem; showAuto: boolean }

/**
 * The position is the key, so the same ingredient may occur on several lines. The divider belongs
 * to the top of each line but the first: three lines have two dividers, and none touches the
 * heading.
 */
const IngredientsList = ({ recipeIngredients, 制度, showAuto }: ListProps) =>
  recipeIngredients.map(({ ingredientCode, ingredientName, ingredientQuantity, auto }, index) => (
    <View key={index} role="listitem" style={[styles.line, index > 0 && styles.parted]}>
      <OriginMark origin={originOf(ingredientCode)} />
      {showAuto && <FeedingMark auto={auto} />}
      <Text numberOfLines={1} style={styles.name}>
        {ingredientName}
      </Text>
      <Text style={styles.quantity}>{quantityText(ingredientQuantity, 制度, 'unitSymbol')}</Text>
    </View>
  ))

/**
 * A box with a missing list and one with an empty list look the same: both say 无. Otherwise each
 * ingredient becomes a small label with name and quantity, and the labels wrap onto further rows.
 */
const Box = ({ box: { boxName, ingredients }, 制度 }: { box: RecipeBox; 制度: UnitSystem }) => (
  <View style={styles.box}>
    <Text style={styles.boxName}>{boxName}</Text>
    <View style={styles.contents}>
      {ingredients?.length ? (
        ingredients.map(({ ingredientName, ingredientQuantity }, index) => (
          <Text key={index} style={styles.content}>
            {joinPieces(ingredientName ?? '', '：', quantityText(ingredientQuantity, 制度))}
          </Text>
        ))
      ) : (
        <Text style={styles.count}>{translate('无')}</Text>
      )}
    </View>
  </View>
)

/**
 * The name takes the free width and is cut to one line, which keeps the quantities aligned at the
 * right. A box's name has a minimum width, so that the contents of boxes with short names start at
 * the same place, and a maximum, so that a long one leaves them room.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    height: 32,
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 10,
    borderRadius: 6,
    backgroundColor: PAGE_COLOR,
  },
  kind: { color: TEXT_COLOR, fontSize: 14, fontWeight: '600' },
  count: { color: HINT_COLOR, fontSize: 13 },
  line: { flexDirection: 'row', height: 40, alignItems: 'center', gap: 6, marginHorizontal: 10 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  quantity: { color: SECONDARY_COLOR, fontSize: 15 },
  box: { flexDirection: 'row', gap: 12 },
  boxName: { minWidth: 56, maxWidth: '35%', color: TEXT_COLOR, fontSize: 15, lineHeight: 26 },
  contents: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  content: {
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 4,
    backgroundColor: PAGE_COLOR,
    color: SECONDARY_COLOR,
    fontSize: 13,
    lineHeight: 18,
  },
})
