/*
 * Draws the top of a recipe's page: a cover picture, the name with its facts, and the spec chips
 * under a heading that carries the output of the chosen spec. It keeps no state of its own.
 * Recipe, chosen spec and unit system come in as props, and a pressed chip is handed to the parent
 * through onChangeSpec, so heading and chips change together once the parent passes another spec.
 * Most facts vanish when they are empty, while the device falls back to 无.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, DIVIDER_COLOR, HINT_COLOR, ONE_PIXEL, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import type { RecipeData } from '@/services/recipes/recipe'
import type { RecipeSpec } from '@/services/recipes/specs'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { transValueToLB } from '../forms/specChecks'
import { SpecChip } from '../forms/SpecChip'
import { type UnitSystem, weightUnit } from '../shared/units'
import { useDetailHeights } from './DetailHeader'
import { DetailSection } from './DetailSection'

/**
 * The chosen chip is found by identity (one === spec), so spec has to be the very object out of
 * recipe.recipeSpecs. A copy with the same specId would fill the heading but leave the chips
 * unchosen. Without a spec the heading shows its title alone.
 */
type Props = { recipe: RecipeData; spec?: RecipeSpec; 制度: UnitSystem; onChangeSpec: (spec: RecipeSpec) => void }

/** The top of a recipe's page: its cover, what it is, and its specs. */
export function RecipeSummary({ recipe, spec, 制度, onChangeSpec }: Props) {
  // Just the first image counts. As long as the hook gives no address, the small placeholder
  // stands in the middle of the same grey box, so the box keeps its height when the picture
  // arrives.
  const cover = usePictureUrl(recipe.recipeImages?.[0])
  const { image: height } = useDetailHeights()
  const title = (
    <>
      {translate('菜谱规格')}
      <Text style={styles.output}>{outputText(spec, 制度)}</Text>
    </>
  )
  return (
    <>
      <View style={[styles.cover, { height }]}>
        {cover ? (
          <Picture source={{ uri: cover }} style={{ width: '100%', height }} />
        ) : (
          <Picture source={require('@/assets/pictures/recipe_placeholder.png')} style={styles.placeholder} />
        )}
      </View>
      <BaseFacts recipe={recipe} />
      <DetailSection icon="group" title={title}>
        <View role="radiogroup" style={styles.chips}>
          {recipe.recipeSpecs?.map((one) => (
            <SpecChip key={one.specId} name={one.specName} isChosen={one === spec} onPress={() => onChangeSpec(one)} />
          ))}
        </View>
      </DetailSection>
    </>
  )
}

/**
 * Builds the bracketed text behind the heading. With 3 servings and no weight, Chinese gives
 * （label：3份） and other languages give " (label: 3)".
 */
function outputText(spec: RecipeSpec | undefined, unitSystem: UnitSystem): string {
  // The amount is converted first and the unit put behind it. A missing spec and a missing or zero
  // amount make the whole value falsy, which drops it from the list below.
  const weight = spec?.specValue && `${transValueToLB(spec.specValue, unitSystem, 2)}${weightUnit(unitSystem)}`
  const servings = spec?.specCopies && `${spec.specCopies}${isChinese() ? '份' : ''}`
  // The full-width Chinese marks bring their own spacing. The other set has its spaces built in,
  // including one before the bracket, because this text directly follows the title.
  const [open, colon, comma, close] = isChinese() ? ['（', '：', '，', '）'] : [' (', ': ', ', ', ')']
  // The plus signs bind tighter than &&, so an absent value turns its whole entry falsy and the
  // filter removes it together with its label.
  const facts = [weight && translate('出品量') + colon + weight, servings && translate('份数') + colon + servings].filter(Boolean)
  // With no facts the result is empty, so no bare pair of brackets is shown.
  return facts.length ? open + facts.join(comma) + close : ''
}

/**
 * Three blocks, of which the later ones draw a hairline above themselves, so a missing description
 * leaves no stray line. The fee is compared with null, so a fee of 0 is still shown.
 */
function BaseFacts({ recipe }: { recipe: RecipeData }) {
  const { recipeName, recipeGroups, cuisine, recipeTags, deviceProduct, runningFee, orgName, recipeDesc } = recipe
  const isPersonal = useIsPersonalSpace()
  // Missing groups give undefined and an empty list gives an empty string. Both are falsy and hide
  // the line.
  const groups = recipeGroups?.map(({ groupName }) => groupName).join('、')
  // Tags are joined among themselves first, then put behind the cuisine: 川菜 with the tags 辣 and 快
  // reads "川菜 / 辣、快". The filter takes out an empty side, so the slash never stands alone.
  const kinds = [cuisine?.cuisineName, recipeTags?.map(({ tagName }) => tagName).join('、')].filter(Boolean).join(' / ')
  return (
    <View style={styles.facts}>
      <View style={[styles.part, styles.head]}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
          {recipeName}
        </Text>
        {groups ? (
          <Text numberOfLines={1} style={[styles.kinds, styles.groups]}>
            {joinPieces(translate('分组：'), groups)}
          </Text>
        ) : null}
        {kinds ? (
          <Text numberOfLines={1} style={styles.kinds}>
            {kinds}
          </Text>
        ) : null}
      </View>
      <View style={[styles.part, styles.parted]}>
        <Fact text={deviceProduct?.combinationName || translate('无')}>
          <IconFont name="device" size={18} color={SECONDARY_COLOR} />
        </Fact>
        {runningFee != null && (
          <Fact text={`￥${runningFee}${translate('/次')}`}>
            <Picture source={require('@/assets/pictures/recipe_fee.png')} style={styles.fee} />
          </Fact>
        )}
        {orgName && !isPersonal ? (
          <Fact text={orgName}>
            <Icon name="organisation" size={18} color={SECONDARY_COLOR} />
          </Fact>
        ) : null}
      </View>
      {recipeDesc ? <Text style={[styles.part, styles.parted, styles.description]}>{recipeDesc}</Text> : null}
    </View>
  )
}

/**
 * The icon comes in as children. The text takes the remaining width, so a long one wraps beside
 * the icon.
 */
const Fact = ({ text, children }: { text: string; children: ReactNode }) => (
  <View style={styles.fact}>
    {children}
    <Text style={styles.factText}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  cover: { alignItems: 'center', justifyContent: 'center', backgroundColor: BORDER2_COLOR },
  placeholder: { width: 60, height: 60 },
  facts: { paddingHorizontal: 15 },
  part: { gap: 10, paddingVertical: 20 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: DIVIDER_COLOR },
  head: { alignItems: 'center' },
  name: { maxWidth: '100%', color: TEXT_COLOR, fontSize: 22, fontWeight: 'bold' },
  kinds: { maxWidth: '100%', color: HINT_COLOR, fontSize: 13 },
  groups: { paddingVertical: 3, paddingHorizontal: 10, borderRadius: 4, backgroundColor: PAGE_COLOR, color: SECONDARY_COLOR },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  factText: { flex: 1, color: TEXT_COLOR, fontSize: 14 },
  fee: { width: 18, height: 18 },
  description: { color: SECONDARY_COLOR, fontSize: 15, lineHeight: 26 },
  output: { color: SECONDARY_COLOR, fontSize: 13, fontWeight: 'normal' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
})
