/*
 * Draws a bottom sheet that shows how far a conversion task has come. It keeps no state: each
 * render derives percentage, recipes and task state from the `task` prop through
 * `getTaskProgressDetail`, so the owner moves the sheet on by passing a newer task and closes it
 * by passing none. The task state picks the title and the button, collapse while the task runs and
 * close once it is complete. Under the gauge, each recipe becomes a block with one line for each
 * spec, and `StatusIcon` marks how they stand.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { CONSTANTS } from '@/components/basics/Animation'
import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, IS_ANDROID, PAGE_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { ProgressRing } from '@/components/charts/ProgressRing'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { clamp } from '@/core/numbers'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { RecipeListItem } from '@/services/recipes/library'
import type { MerchantTask } from '@/services/tasks'

import { StatusIcon } from './StatusIcon'
import { getTaskProgressDetail, isTaskCompleted, type ProgressRecipe } from './taskProgress'

type Props = {
  /** As its owner has last read it; without one there is no sheet. */
  task?: MerchantTask
  /** Shown until the task names its own. */
  fallbackRecipes?: RecipeListItem[]
  onClose: () => void
  /**
   * Without it the collapse button calls `onClose`, so an owner that does not tell the two apart
   * needs only one handler.
   */
  onCollapse?: () => void
}

/**
 * On Android the mask is there at once, elsewhere it fades in over 300 ms.
 */
const maskMotion = { enter: { ...CONSTANTS.FADE_IN, duration: IS_ANDROID ? 0 : 300 } }
const sheetMotion = { enter: { ...CONSTANTS.SLIDE_IN_UP_ALL, duration: 350 }, leave: { ...CONSTANTS.SLIDE_OUT_DOWN_ALL, duration: 350 } }

/** How far a conversion has come, recipe by recipe and spec by spec. Only its own buttons close it. */
export function RecipeConvertProgressModal({ task, fallbackRecipes, onClose, onCollapse }: Props) {
  const { bottom } = useSafeAreaInsets()
  // The sheet and its list are limited by shares of this height. In a window of 800 the sheet
  // grows to 656 at most and the list to 360, after which the list scrolls while header, gauge and
  // button stay in place.
  const windowHeight = useWindowHeight()
  // This runs even while the sheet is hidden, so a missing task is replaced by an empty object.
  const { progress, recipes, taskState } = getTaskProgressDetail(task ?? {}, fallbackRecipes)
  // Completion is read from the state and not from the percentage: a gauge that rounds up to 100
  // does not bring the close button by itself.
  const isFinished = isTaskCompleted(taskState)

  // The two `side` views flex equally around the title, which keeps it centred although only the
  // right one ever has content. The collapse button leaves when the task is finished, but its view
  // stays for that reason.
  return (
    <ModelContainer
      visible={task !== undefined}
      maskStyle={styles.mask}
      wrapStyle={[styles.sheet, { maxHeight: windowHeight * 0.82, paddingBottom: bottom + 20 }]}
      maskAnimationViewProps={maskMotion}
      wrapAnimationViewProps={sheetMotion}
    >
      <View style={styles.header}>
        <View style={styles.side} />
        <Text accessibilityRole="header" style={styles.title}>
          {translate(isFinished ? '转换完成' : '转换进度')}
        </Text>
        <View style={styles.side}>
          {!isFinished && (
            <TrackedTouchable onPress={onCollapse ?? onClose} style={styles.collapse}>
              <Icon name="shrink" size={14} color={SECONDARY_COLOR} />
              <Text style={styles.collapseText}>{translate('收起')}</Text>
            </TrackedTouchable>
          )}
        </View>
      </View>
      <Gauge percent={clamp(Math.round(progress) || 0, 0, 100)} />
      {recipes.length > 0 && (
        <ScrollView style={[styles.card, { maxHeight: windowHeight * 0.45 }]} contentContainerStyle={styles.recipes}>
          {recipes.map((recipe) => (
            <RecipeBlock key={recipe.id} recipe={recipe} />
          ))}
        </ScrollView>
      )}
      {isFinished && <Button type="linearGradient" title={translate('关闭')} onPress={onClose} wrapperStyle={styles.close} />}
    </ModelContainer>
  )
}

/**
 * `percent` has to be a whole number from 0 to 100. The caller sees to it by rounding, turning NaN
 * into 0 and clamping: 99.6 becomes 100, 130 becomes 100 and -3 becomes 0.
 */
const Gauge = ({ percent }: { percent: number }) => (
  <View style={styles.gauge}>
    <ProgressRing isOpen percent={percent} size={120} strokeWidth={4}>
      <Picture source={require('@/assets/pictures/task_gauge.png')} style={styles.face} />
      <Text style={styles.percent}>
        {percent}
        <Text style={styles.sign}>%</Text>
      </Text>
    </ProgressRing>
  </View>
)

/**
 * `StatusIcon` draws a spinner when it gets no status, so the recipe's line checks for one first
 * and stays without an icon. The error messages use a ternary with null because an empty string
 * left directly in a `View` is an error in React Native.
 */
const RecipeBlock = ({ recipe: { recipeName, status, errorMessage, specs } }: { recipe: ProgressRecipe }) => (
  <View style={styles.block}>
    <View style={styles.line}>
      <Text style={styles.name}>{recipeName}</Text>
      {status && <StatusIcon status={status} />}
    </View>
    {errorMessage ? <Text style={styles.reason}>{errorMessage}</Text> : null}
    {specs.map((spec) => (
      <View key={spec.id} style={styles.line}>
        <View style={styles.spec}>
          <Text style={styles.specName}>{spec.name}</Text>
          {spec.errorMessage ? <Text style={styles.reason}>{spec.errorMessage}</Text> : null}
        </View>
        <StatusIcon status={spec.status} withText />
      </View>
    ))}
  </View>
)

/**
 * `flexGrow: 0` on `card` stops the scroll view from stretching, so a short list is only as tall
 * as its content. `face` is positioned absolutely, which takes the picture out of the layout and
 * lets the percentage, drawn after it, lie on top.
 */
const styles = StyleSheet.create({
  mask: { justifyContent: 'flex-end' },
  sheet: {
    width: WIDTH,
    paddingHorizontal: 16,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: '#fff',
  },
  header: { flexDirection: 'row', minHeight: 52, alignItems: 'center' },
  side: { flex: 1, alignItems: 'flex-end' },
  title: { maxWidth: '46%', paddingVertical: 12, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold', textAlign: 'center' },
  collapse: { flexDirection: 'row', height: 52, alignItems: 'center', gap: 4 },
  collapseText: { color: SECONDARY_COLOR, fontSize: 13 },
  gauge: { alignItems: 'center', marginVertical: 12 },
  face: { position: 'absolute', width: 98, height: 98 },
  percent: { color: ACCENT_COLOR, fontSize: 26, fontWeight: 'bold' },
  sign: { fontSize: 14 },
  card: { flexGrow: 0, borderRadius: 12, backgroundColor: PAGE_COLOR },
  recipes: { gap: 18, padding: 16 },
  block: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  spec: { flex: 1, gap: 2 },
  specName: { color: SECONDARY_COLOR, fontSize: 13 },
  reason: { color: RED_COLOR, fontSize: 12 },
  close: { marginTop: 16 },
})
