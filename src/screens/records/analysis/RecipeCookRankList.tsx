/*
 * Ranks recipes by runs or by portions and shows them as bars or as rows that open to their specs.
 * `RecipeCookRankList` holds the sort and the view, and adds the sort word to the scope to make
 * the question. `RankedRecipes` loads the pages for that question and asks for a recipe's specs
 * when its row is first opened. Changing the view keeps what is loaded; changing the sort or the
 * scope mounts a new inner list.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CHEVRON_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedPressable, TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import type { Need } from '@/components/hooks/useLoad'
import { PagedList } from '@/components/lists/PagedList'
import type { Paging } from '@/components/lists/readPages'
import { usePagedList } from '@/components/lists/usePagedList'
import { LoadingCover } from '@/components/popups/PageLoadingView'
import { translate } from '@/i18n/translate'
import { getRecipeRecord, getRecipeSpecRecord, type RecipeRankItem, type RecipeSortField, type SpecCookRecord } from '@/services/statistics'

import { CountRow, RowDivider } from '../CountRow'
import { RankBar } from '../shared/RankBar'
import { ofStores, type StatisticScope } from '../shared/statisticScope'
import { LineTabs, type TabsProps } from '../shared/TabRows'

/**
 * Each key has two uses: it is the sort word sent with the request and the field read from every
 * recipe and spec, so both must keep the same names.
 */
const sorts = [
  { key: 'cookTimes', label: '最多次数' },
  { key: 'cookSpecCopies', label: '最多份数' },
] as const
/**
 * Source texts, to be translated where they are shown.
 */
const units = { cookTimes: '次', cookSpecCopies: '份' }

const views = [
  { key: 'bars', label: '图表' },
  { key: 'rows', label: '列表' },
] as const
type ViewKind = (typeof views)[number]['key']

/** The recipes that were cooked most, by runs or by portions. */
export function RecipeCookRankList({ scope }: { scope: Need<StatisticScope> }) {
  const [sortWord, setSortWord] = useState<RecipeSortField>('cookTimes')
  const [view, setView] = useState<ViewKind>('bars')
  // Without scope data, `data` stays empty and doesn't become an object with just a sort word, so
  // the question is still seen as unanswered. The other parts of the need are passed on unchanged.
  const question = { ...scope, data: scope.data && { ...scope.data, sortWord } }
  return (
    <View style={styles.fill}>
      <View style={styles.head}>
        <LineTabs tabs={sorts} value={sortWord} onChange={setSortWord} />
        <ViewSwitch tabs={views} value={view} onChange={setView} />
      </View>
      {/* Built anew for each question, so that no row stays open, and no spec of an earlier one. */}
      <RankedRecipes key={JSON.stringify(question.data)} question={question} field={sortWord} view={view} />
    </View>
  )
}

type Question = StatisticScope & { sortWord: RecipeSortField }

/**
 * The fixed values come after the spread, so nothing in the question can replace them. `Q` keeps
 * extra fields: the paged list sends its paging through here, while the request for specs has
 * none. Missing stores become an empty list.
 */
const queryOf = <Q extends Question>(question: Q) =>
  ({ ...question, storeIds: question.storeIds ?? [], dateType: 0, direction: 'DESC' }) as const

/**
 * Made once, outside the component, so that the hook gets the same function at each render.
 */
const loadRecipes = ofStores((asked: Question & Paging) => getRecipeRecord(queryOf(asked)))

type RankedProps = { question: Need<Question>; field: RecipeSortField; view: ViewKind }

function RankedRecipes({ question, field, view }: RankedProps) {
  const [open, setOpen] = useState<Record<string, boolean>>({})
  // Specs by recipe id. No entry means not yet fetched; an empty array means the answer held none,
  // and that recipe isn't asked for again.
  const [specs, setSpecs] = useState<Record<string, SpecCookRecord[]>>({})
  const { run, running } = useAction()
  // The `!` serves the type alone: the data may still be absent, and the question's own state goes
  // along in `needs`.
  const recipes = usePagedList(loadRecipes, question.data!, { initPage: 0, uniqKey: 'recipeId', needs: [question] })

  const toggle = ({ recipeId }: RecipeRankItem) => {
    setOpen({ ...open, [recipeId]: !open[recipeId] })
    // `open` still holds the state from before the press, so a true value means this press closes
    // the row. Specs already fetched are kept for the next opening; after a failed request there
    // is no entry, and opening the row again asks again.
    if (open[recipeId] || specs[recipeId]) return
    void run(async (wait) => {
      const found = await wait(getRecipeSpecRecord({ ...queryOf(question.data!), recipeId }))
      // Adds to what is known when the answer arrives, not to what was known at the press, so no
      // other recipe's specs are lost.
      setSpecs((known) => ({ ...known, [recipeId]: found ?? [] }))
    })
  }
  // New figures leave no specs of the old ones behind.
  const refresh = () => {
    setOpen({})
    setSpecs({})
    void recipes.handleRefresh()
  }
  // A fifth more than the largest figure: with a top of 50 the scale is 60, and the leader fills
  // five sixths of it. The 0 keeps an empty list from giving -Infinity. Rows come in descending
  // order, so later pages shouldn't stretch the scale.
  const scale = 1.2 * Math.max(0, ...recipes.list.map((recipe) => recipe[field] ?? 0))

  return (
    <View style={styles.fill}>
      <PagedList
        rows={recipes}
        refreshing={false}
        onRefresh={refresh}
        keyExtractor={({ recipeId }) => recipeId}
        renderItem={({ item }) =>
          view === 'bars' ? (
            <RankBar name={item.recipeName ?? ''} value={item[field] ?? 0} scale={scale} unit={translate(units[field])} />
          ) : (
            <RecipeRow recipe={item} field={field} isOpen={Boolean(open[item.recipeId])} specs={specs[item.recipeId]} onPress={toggle} />
          )
        }
        ItemSeparatorComponent={view === 'rows' ? RowDivider : undefined}
        {...(recipes.loading && { ListEmptyComponent: null })}
        endText=""
        contentContainerStyle={styles.rows}
      />
      {(running || recipes.loading) && <LoadingCover />}
    </View>
  )
}

type RowProps = {
  recipe: RecipeRankItem
  field: RecipeSortField
  isOpen: boolean
  /**
   * Absent until the first answer for this recipe; an open row then shows only its turned chevron.
   */
  specs?: SpecCookRecord[]
  onPress: (recipe: RecipeRankItem) => void
}

const RecipeRow = ({ recipe, field, isOpen, specs, onPress }: RowProps) => (
  <View>
    <TrackedTouchable aria-expanded={isOpen} onPress={() => onPress(recipe)}>
      <CountRow name={recipe.recipeName} count={recipe[field] ?? 0} unit={units[field]}>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={12} color={CHEVRON_COLOR} />
      </CountRow>
    </TrackedTouchable>
    {isOpen && specs?.length ? (
      <View style={styles.specs}>
        {specs.map((spec) => (
          <View key={spec.specId} style={styles.spec}>
            <Text numberOfLines={1} style={styles.specName}>
              {spec.specName || translate('默认规格')}
            </Text>
            <Text style={styles.specCount}>{`${spec[field] ?? 0} ${translate(units[field]).trim()}`}</Text>
          </View>
        ))}
      </View>
    ) : null}
  </View>
)

/**
 * Like the sort tabs, it is driven by `value` alone. A half is 28 high, and the slop of 8 above
 * and below brings the touch area to 44.
 */
const ViewSwitch = ({ tabs, value, onChange }: TabsProps<ViewKind>) => (
  <View role="tablist" style={styles.switch}>
    {tabs.map(({ key, label }) => (
      <TrackedPressable
        key={key}
        role="tab"
        aria-selected={key === value}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={() => onChange(key)}
        style={[styles.half, key === value && styles.chosenHalf]}
      >
        <Text style={[styles.halfText, key === value && styles.chosenText]}>{translate(label)}</Text>
      </TrackedPressable>
    ))}
  </View>
)

const styles = StyleSheet.create({
  fill: { flex: 1 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 15,
  },
  switch: { flexDirection: 'row', borderRadius: 14, backgroundColor: PAGE_COLOR },
  half: { height: 28, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 14 },
  chosenHalf: { backgroundColor: ACCENT_TINT_COLOR },
  halfText: { color: SECONDARY_COLOR, fontSize: 12 },
  chosenText: { color: ACCENT_COLOR, fontWeight: '500' },
  rows: { paddingHorizontal: 15 },
  specs: { marginBottom: 10, paddingVertical: 4, paddingLeft: 12, paddingRight: 20, borderRadius: 6, backgroundColor: PAGE_COLOR },
  spec: { flexDirection: 'row', height: 32, alignItems: 'center', gap: 8 },
  specName: { flex: 1, color: SECONDARY_COLOR, fontSize: 13 },
  specCount: { color: HINT_COLOR, fontSize: 13 },
})
