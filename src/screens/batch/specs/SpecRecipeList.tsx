/*
 * Shows a paged list of recipes, each with its specs as chips, and leaves to the caller what can
 * be ticked. For each row lookOf gives the specs and the state of the ticks, and presses go back
 * up through the callbacks; the list itself keeps only which recipes are folded. An isChosen on
 * the recipe makes the whole row a tick box, while one on a spec makes just that chip a tick box.
 * Rows are memoized by isEqual, so what is passed to them should stay equal when nothing has
 * changed.
 */
import { memo, useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import {
  ACCENT_COLOR,
  ACCENT_TINT_COLOR,
  BORDER2_COLOR,
  CHEVRON_COLOR,
  ONE_PIXEL,
  PAGE_COLOR,
  RED_COLOR,
  SECONDARY_COLOR,
  SLATE_COLOR,
  TEXT_COLOR,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { useSteady } from '@/components/hooks/useSteady'
import type { ListHandle } from '@/components/lists/ListProps'
import { PagedList } from '@/components/lists/PagedList'
import type { PagedRows } from '@/components/lists/usePagedList'
import { isEqual } from '@/core/isEqual'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { RecipeCover } from '@/screens/recipes/shared/RecipeCover'
import type { RecipeListItem, SpecName } from '@/services/recipes/library'
import type { ServerId } from '@/services/recipes/ServerId'

/** What can be chosen has an `isChosen`: either a recipe as a whole, or each of its specs. */
type SpecLook = SpecName & { isChosen?: boolean; flaw?: string }
/**
 * An undefined isChosen means that there is nothing to tick, while false means an empty tick box,
 * so the two must not be mixed up. isBarred and note concern the recipe as a whole.
 */
export type RecipeLook = { specs: SpecLook[]; isChosen?: boolean; isBarred?: boolean; note?: string }

/**
 * Both press callbacks are optional, as a caller usually needs just the one that fits the isChosen
 * it gives.
 */
type Props = {
  rows: PagedRows<RecipeListItem>
  lookOf: (recipe: RecipeListItem) => RecipeLook
  onPressRecipe?: (recipe: RecipeListItem) => void
  onPressSpec?: (spec: SpecName) => void
  emptyText?: Translated
}

/** More specs than these can be folded to one line. */
const FEW_SPECS = 3
/**
 * Shared by a chip and the folded box, so that folding leaves exactly the first line of chips in
 * sight.
 */
const CHIP_HEIGHT = 32

/** Recipes with their specs below them. */
export function SpecRecipeList({ rows, lookOf, onPressRecipe, onPressSpec, emptyText }: Props) {
  // Kept by recipeId and not by position, so a recipe stays folded when rows move. An id that is
  // missing counts as unfolded.
  const [folded, setFolded] = useState<Record<ServerId, boolean>>({})
  const fold = useSteady((recipeId: ServerId) => setFolded({ ...folded, [recipeId]: !folded[recipeId] }))
  // The callers' handlers may be new functions at each render; the rows get these wrappers
  // instead, which also cover a handler that is left out.
  const pressRecipe = useSteady((recipe: RecipeListItem) => onPressRecipe?.(recipe))
  const pressSpec = useSteady((spec: SpecName) => onPressSpec?.(spec))

  const list = useRef<ListHandle>(null)
  const { refreshing } = rows.listBinding
  // Goes back to the top when a refresh ends, since the rows may be others by then. It also runs
  // on mounting, where the list is at its top anyway.
  useEffect(() => {
    if (!refreshing) list.current?.scrollToOffset({ offset: 0 })
  }, [refreshing])

  return (
    <PagedList
      ref={list}
      rows={rows}
      keyExtractor={({ recipeId }) => String(recipeId)}
      emptyText={emptyText}
      retryText={translate('数据加载失败,点击重新获取')}
      endText={translate('我是有底线的')}
      renderItem={({ item }) => (
        <SpecRecipe
          {...lookOf(item)}
          recipe={item}
          isFolded={folded[item.recipeId] ?? false}
          onFold={fold}
          onPressRecipe={pressRecipe}
          onPressSpec={pressSpec}
        />
      )}
    />
  )
}

/**
 * The presses are required here though optional in Props, because the list passes its own
 * wrappers.
 */
type RowProps = RecipeLook &
  Required<Pick<Props, 'onPressRecipe' | 'onPressSpec'>> & {
    recipe: RecipeListItem
    isFolded: boolean
    onFold: (recipeId: ServerId) => void
  }

/**
 * The default comparison of memo would find a new specs array whenever lookOf builds one, and
 * render each row again; isEqual takes its place.
 */
const SpecRecipe = memo(function SpecRecipe({ recipe, specs, isChosen, isBarred, note, isFolded, ...presses }: RowProps) {
  // Tested against undefined and not for truth, or an unticked recipe would lose its tick box.
  const hasTick = isChosen !== undefined
  // Three specs give no fold button, four do, whether or not they take up more than one line.
  const canFold = specs.length > FEW_SPECS
  const content = (
    <>
      <View style={styles.head}>
        {hasTick && <Checkbox checked={isChosen} disabled={isBarred} size={22} />}
        <RecipeCover recipe={recipe} width={88} height={68} />
        <View style={styles.facts}>
          <Text numberOfLines={1} style={styles.name}>
            {recipe.recipeName}
          </Text>
          <Text numberOfLines={1} style={styles.device}>
            {recipe.combinationName}
          </Text>
          {note ? <Text style={styles.note}>{note}</Text> : null}
        </View>
      </View>
      {specs.length > 0 && (
        <View style={[styles.specs, hasTick && styles.besideTick, canFold && styles.besideFold, isFolded && styles.folded]}>
          {specs.map((spec) => (
            <SpecChip key={spec.specId} spec={spec} onPress={presses.onPressSpec} />
          ))}
        </View>
      )}
    </>
  )

  // The fold button lies beside the touchable row and not inside it, so that folding a recipe
  // doesn't tick it.
  return (
    <View role="listitem" style={styles.item}>
      {hasTick ? (
        <TrackedTouchable
          accessibilityRole="checkbox"
          aria-checked={isChosen}
          disabled={isBarred}
          onPress={() => presses.onPressRecipe(recipe)}
          style={styles.row}
        >
          {content}
        </TrackedTouchable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
      {canFold && (
        <TrackedTouchable
          accessibilityLabel={translate(isFolded ? '展开' : '收起')}
          onPress={() => presses.onFold(recipe.recipeId)}
          style={styles.fold}
        >
          <Icon name={isFolded ? 'chevron-down' : 'chevron-up'} size={14} color={SLATE_COLOR} />
        </TrackedTouchable>
      )}
    </View>
  )
}, isEqual)

function SpecChip({ spec, onPress }: { spec: SpecLook; onPress: (spec: SpecName) => void }) {
  const { specName, isChosen, flaw } = spec
  const name = (
    <Text numberOfLines={1} style={[styles.spec, isChosen && styles.chosenSpec, Boolean(flaw) && styles.flawedSpec]}>
      {specName}
    </Text>
  )
  // A chip of its own tick box hands back the whole spec. The text of a flaw is shown only by the
  // plain chip below; here a flaw changes no more than the style of the name.
  if (isChosen !== undefined) {
    return (
      <TrackedTouchable
        accessibilityRole="checkbox"
        aria-checked={isChosen}
        onPress={() => onPress(spec)}
        style={[styles.chip, isChosen && styles.chosenChip]}
      >
        {name}
      </TrackedTouchable>
    )
  }
  return (
    <View style={styles.chip}>
      {name}
      {flaw ? (
        <View style={styles.flaw}>
          <Icon name="exclamation-circle" size={9} color={RED_COLOR} />
          <Text style={styles.flawText}>{flaw}</Text>
        </View>
      ) : null}
    </View>
  )
}

/**
 * Several numbers depend on each other. besideTick is the tick box of 22 plus the gap of 12, which
 * lines the chips up with the cover. besideFold and the row's right padding make 28 + 16 = 44, the
 * width of the fold button. The chips start at 12 + 68 + 10 = 90, so their first line has its
 * middle at 106, as has the button with 84 + 22. A change to the head's height, the gap or the
 * padding has to be carried over to fold.
 */
const styles = StyleSheet.create({
  item: { marginLeft: 16, borderBottomWidth: ONE_PIXEL, borderBottomColor: BORDER2_COLOR },
  row: { gap: 10, paddingVertical: 12, paddingRight: 16 },
  head: { flexDirection: 'row', height: 68, alignItems: 'center', gap: 12 },
  facts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  device: { color: SECONDARY_COLOR, fontSize: 12 },
  note: { color: ACCENT_COLOR, fontSize: 12 },
  specs: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  besideTick: { marginLeft: 34 },
  besideFold: { marginRight: 28 },
  folded: { height: CHIP_HEIGHT, overflow: 'hidden' },
  fold: { position: 'absolute', top: 84, right: 0, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  chip: {
    minWidth: 64,
    maxWidth: '100%',
    height: CHIP_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: PAGE_COLOR,
    borderRadius: 6,
    backgroundColor: PAGE_COLOR,
  },
  chosenChip: { borderColor: ACCENT_COLOR, backgroundColor: ACCENT_TINT_COLOR },
  spec: { maxWidth: '100%', color: TEXT_COLOR, fontSize: 13, lineHeight: 17 },
  chosenSpec: { color: ACCENT_COLOR },
  flawedSpec: { color: CHEVRON_COLOR, fontSize: 12, lineHeight: 15 },
  flaw: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  flawText: { color: RED_COLOR, fontSize: 10, lineHeight: 13 },
})
