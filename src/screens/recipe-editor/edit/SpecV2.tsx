/*
 * Shows the open spec as three stacked sections: its servings and output weight, its ingredient
 * lists, and its preparation and cooking rows. Entries not yet saved live in the `SpecDraft`
 * handed in by the caller, while saved values come from the recipe store; both are subscribed to,
 * so a change in either redraws the parts that read it. Typing goes into the draft, and confirming
 * a field asks the draft to save. The available servings units are loaded here too and put into
 * the store rather than passed down as props.
 */
import { useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { DIVIDER_COLOR, HINT_COLOR, LINK_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useLoad } from '@/components/hooks/useLoad'
import { navigate } from '@/core/navigation'
import { dispatch } from '@/core/state'
import { getTimeBySecondCN } from '@/i18n/timeText'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { hasSteps, isFinished } from '@/screens/lanes/shared/laneProgram'
import { type CopiesUnit, getAllCopiesUnit } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { AdjustButton } from '../forms/AdjustButton'
import { SectionHeading } from '../forms/SectionHeading'
import { SectionItem, sectionStyles, SectionTitle } from '../forms/SectionItem'
import { transValueToLB, weightPlaceholder } from '../forms/specChecks'
import { SpecValueAndUnit } from '../forms/SpecValueAndUnit'
import { IngredientV2 } from '../lines/IngredientV2'
import { type Origin, OriginMark } from '../lines/OriginMark'
import type { SpecDraft } from '../lines/SpecDraft'
import { type UnitSystem, weightUnit } from '../shared/units'
import { useAiState } from '../shared/useAiState'
import { useUnitSystem } from '../shared/useUnitSystem'

/**
 * The two ways into the cooking process come from the owner. `CookingProcess` offers the second
 * one only when `useAiState` passes.
 */
type Entries = { onEditRecipeRecord: () => void; onEditRecipeRecordText: () => void }
type Props = Entries & { draft: SpecDraft; handleToNoTrigger: () => void }

/**
 * The legend's entries in the order they are drawn. The texts are source texts: they go through
 * `translate` at each render, since a translation made here would be fixed when the module loads.
 */
const origins: [Origin, string][] = [
  ['official', '为官方'],
  ['custom', '为自定义'],
  ['temporary', '为临时'],
]

/**
 * Turns the loaded units into the name and value pairs that the form's unit choices work with. A
 * null answer is stored as an empty list, so readers of the options get an array either way.
 */
function keepServingsUnits(units: CopiesUnit[] | null) {
  const options = (units ?? []).map(({ unitName, unitCode, defaultUnit }) => ({ name: unitName, value: unitCode, defaultUnit }))
  dispatch({ type: 'recipe/updateSpecUnitOptions', payload: options })
}

/** The spec that is open: how much it makes, of what, and how. */
export function SpecV2({ draft, handleToNoTrigger, onEditRecipeRecord, onEditRecipeRecordText }: Props) {
  const unitSystem = useUnitSystem()
  // Only the count is selected, so a change inside a preparation that leaves the count alone
  // doesn't redraw this component through this selector. Undefined and 0 both lead to the subtitle
  // of two spaces below: being a non-empty string, it keeps `SectionItem` from showing its "请选择…"
  // prompt, as preparations are optional.
  const preparations = useStore(({ recipe }) => recipe.currentSpec.recipePreparations?.length)
  useLoad(getAllCopiesUnit, undefined, { tell: 'quiet', onData: keepServingsUnits })

  // Both methods are passed without their object, so they have to work detached from `draft`.
  // `getShown` must also return the same object until something changes, because React compares
  // snapshots by identity and would otherwise render again and again.
  const { isAdjusting } = useSyncExternalStore(draft.subscribe, draft.getShown)
  // Both ingredient lists get the same props and differ only in `ingredientType`, 0 or 1. Rows are
  // editable just while the draft is in adjusting mode, which the button in the heading switches
  // on and off.
  const list = { draft, editable: isAdjusting, 单位制度: unitSystem, handleToNoTrigger }

  return (
    <View style={styles.sections}>
      <View style={[styles.section, styles.first]}>
        <RequiredValues draft={draft} unitSystem={unitSystem} />
      </View>
      <View style={styles.section}>
        <SectionHeading icon="ingredient" title={translate('用料清单')}>
          <AdjustButton
            title="调整用料"
            track={{ eventName: isAdjusting ? '完成调整用料' : '调整用料' }}
            isAdjusting={isAdjusting}
            onPress={isAdjusting ? () => draft.finishAdjusting() : draft.startAdjusting}
          />
        </SectionHeading>
        <View style={styles.legend}>
          {origins.map(([origin, text]) => (
            <View key={origin} style={styles.origin}>
              <OriginMark origin={origin} />
              <Text style={styles.originText}>{translate(text)}</Text>
            </View>
          ))}
        </View>
        <IngredientV2 {...list} ingredientType={0} />
        <IngredientV2 {...list} ingredientType={1} />
      </View>
      <View style={styles.section}>
        <SectionItem
          title={translate('添加备菜')}
          subtitle={preparations ? translate('{{slot0}} 步', { slot0: preparations }) : '  '}
          onPress={() => navigate('RecipePrepareMaterial')}
        />
        <CookingProcess {...{ onEditRecipeRecord, onEditRecipeRecordText }} />
      </View>
    </View>
  )
}

/**
 * Servings and weight, each taken from the draft first and from the saved spec otherwise. It
 * subscribes to the draft itself, as the two values are read from the same snapshot that carries
 * `isAdjusting`.
 */
function RequiredValues({ draft, unitSystem }: { draft: SpecDraft; unitSystem: UnitSystem }) {
  // An entry that is undefined or null falls through to the saved value, but an emptied field does
  // not: with a saved `specCopies` of 4 and an entry of '', `??` keeps '' and the field stays
  // empty. With `||` the 4 would jump back while the user is still clearing it.
  const { weight, servings } = useSyncExternalStore(draft.subscribe, draft.getShown)
  // The saved weight is converted by `transValueToLB` for the unit system in use, whereas typed
  // text is shown exactly as entered. That is why `typeWeight` is told the unit system along with
  // the text.
  const { specValue, specCopies } = useStore(({ recipe }) => recipe.currentSpec)
  // The scope is used only to word the weight's placeholder.
  const scope = useStore(({ recipe }) => recipe.recipeData.specValueScope)
  return (
    <SpecValueAndUnit
      isServingsRequired
      isWeightRequired
      servings={servings ?? specCopies ?? ''}
      onServingsChange={draft.pickServings}
      onServingsConfirm={() => void draft.confirmSave()}
      weight={weight?.text ?? String(transValueToLB(specValue, unitSystem))}
      weightUnit={weightUnit(unitSystem)}
      weightPlaceholder={weightPlaceholder(scope, unitSystem)}
      onWeightChange={(text) => draft.typeWeight(text, unitSystem)}
      onWeightConfirm={() => keyboard.afterPress(() => void draft.confirmSave())}
    />
  )
}

/**
 * The row for the cooking steps, with its recording status. Finished steps show the recorded time,
 * with a missing time counted as 0 seconds; otherwise the status tells steps that were begun from
 * none at all.
 */
function CookingProcess({ onEditRecipeRecord, onEditRecipeRecordText }: Entries) {
  const { recipeLaneSteps, recipeTime } = useStore(({ recipe }) => recipe.currentSpec)
  const { pass: isSupportTxt } = useAiState()
  const title = translate('烹饪过程')
  const status = isFinished(recipeLaneSteps)
    ? translate('已录制{{slot0}}', { slot0: getTimeBySecondCN(recipeTime ?? 0) })
    : translate(hasSteps(recipeLaneSteps) ? '录制未完成' : '未录制')

  // Without the text entry there is one destination, so the whole row is the button. With it, the
  // row is only a label and the two buttons beneath it take the presses.
  if (!isSupportTxt) return <SectionItem isRequired title={title} subtitle={status} onPress={onEditRecipeRecord} />
  return (
    <View style={sectionStyles.box}>
      <View style={sectionStyles.row}>
        <SectionTitle isRequired title={title} />
        <Text style={sectionStyles.value}>{status}</Text>
      </View>
      <View style={styles.entries}>
        <TrackedTouchable onPress={onEditRecipeRecord} style={styles.entry}>
          <Text style={styles.entryText}>{translate('泳道图形')}</Text>
        </TrackedTouchable>
        <View style={styles.divider} />
        <TrackedTouchable onPress={onEditRecipeRecordText} style={styles.entry}>
          <Text style={styles.entryText}>{translate('智能语言编写')}</Text>
        </TrackedTouchable>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  sections: { gap: 10, paddingBottom: 10 },
  section: { gap: 10, padding: 15, backgroundColor: '#fff' },
  first: { paddingTop: 4 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4, marginBottom: 4 },
  origin: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  originText: { color: HINT_COLOR, fontSize: 12 },
  entries: { flexDirection: 'row', alignItems: 'center', borderTopWidth: 1, borderTopColor: DIVIDER_COLOR },
  entry: { flex: 1, minHeight: 48, justifyContent: 'center', padding: 6 },
  entryText: { color: LINK_COLOR, fontSize: 15, fontWeight: '500', textAlign: 'center' },
  divider: { width: 1, height: 22, backgroundColor: DIVIDER_COLOR },
})
