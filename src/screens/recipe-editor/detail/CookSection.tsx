/*
 * Lists the cooking steps of the chosen spec as text, followed by the recipe's creation and change
 * times. Above them a card shows the recording state and cooking time, and a press on it leads to
 * the recorded lanes. That press passes several checks, then loads the recipe and the record into
 * the store in this order before it navigates, because the lanes screen opens on that state.
 * Without a spec the list is empty and the card only shows a tip or asks for login.
 */
import { StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { isLogin } from '@/core/auth'
import { dayjs } from '@/core/dates'
import { navigate } from '@/core/navigation'
import { tip } from '@/core/popup'
import { dispatch } from '@/core/state'
import { getTimeBySecondCN } from '@/i18n/timeText'
import { isChinese, translate } from '@/i18n/translate'
import { hasSteps, isFinished } from '@/screens/lanes/shared/laneProgram'
import type { RecipeData } from '@/services/recipes/recipe'
import type { RecipeSpec } from '@/services/recipes/specs'

import { Chevron } from '../forms/SectionItem'
import { DetailSection } from './DetailSection'

/**
 * `from` isn't used for display; it is passed on with the request for the recipe's detail when the
 * lanes are opened.
 */
type Props = { recipe: RecipeData; spec?: RecipeSpec; from?: string }

/**
 * A missing time becomes '--' instead of being handed to dayjs, which would take undefined as the
 * current moment.
 */
const timeText = (time: RecipeData['gmtCreate']) =>
  time ? dayjs(time).format(isChinese() ? 'YYYY年MM月DD日 HH:mm' : 'YYYY-MM-DD HH:mm') : '--'

/** How a spec is cooked, in words, with the way to its lanes. */
export function CookSection({ recipe, spec, from }: Props) {
  const stepPreviews = spec?.stepPreviews ?? []
  return (
    <DetailSection icon="cook" title={translate('烹饪步骤 （共计{{slot0}}步)', { slot0: stepPreviews.length })}>
      <LaneCard recipe={recipe} spec={spec} from={from} />
      <CookStep stepPreviews={stepPreviews} />
      <View style={styles.times}>
        <Text style={styles.time}>{translate('创作时间: {{slot0}}', { slot0: timeText(recipe.gmtCreate) })}</Text>
        <Text style={styles.time}>{translate('修改时间: {{slot0}}', { slot0: timeText(recipe.gmtUpdate) })}</Text>
      </View>
    </DetailSection>
  )
}

function LaneCard({ recipe: { recipeId, recipeName, editable }, spec, from }: Props) {
  // Serves both the press and the label. With a finished program no status is shown; an unfinished
  // one with steps reads 录制未完成, one without steps 未录制.
  const program = spec?.recipeLaneSteps
  const { run } = useAction({ cover: 'toast' })
  // The checks run from the recipe to the user to the spec, and the first that fails ends the
  // press. So a recipe that isn't editable gives its tip even to someone who isn't logged in, and
  // nothing is requested until all three have passed.
  const openLanes = () => {
    if (!editable) return tip(translate('该版本不支持查看泳道数据'))
    if (!isLogin()) return navigate('Login')
    if (!spec || !hasSteps(program)) return tip(translate('未录制'))
    void run(async (wait) => {
      const { specId } = spec
      // The lanes read their device from the model.
      if (!(await wait(dispatch({ type: 'recipe/getDetail', payload: { recipeId, specId, from } })))) return
      // Awaited before navigating, so that the screen doesn't open before the record of this
      // recipe and spec has been set up. A falsy answer to the previous dispatch has already ended
      // the action, leaving the user here.
      await wait(dispatch({ type: 'record/init', payload: { recipeId, specId } }))
      navigate('RecipeRecord', { recipeId, title: recipeName, disabled: true })
    })
  }

  return (
    <TrackedTouchable onPress={openLanes} style={styles.card}>
      <View style={styles.cardTitle}>
        <Text numberOfLines={1} style={styles.recipeName}>
          {recipeName}
        </Text>
        <Text numberOfLines={1} style={styles.suffix}>
          {translate('的烹饪流程')}
        </Text>
      </View>
      <View style={styles.record}>
        {spec?.recipeTime ? <IconFont name="clock" size={20} color={ACCENT_COLOR} /> : null}
        {!isFinished(program) && <Text style={styles.status}>{translate(hasSteps(program) ? '录制未完成' : '未录制')}</Text>}
        <Text style={styles.duration}>{spec?.recipeTime ? getTimeBySecondCN(spec.recipeTime) : ''}</Text>
        <Chevron />
      </View>
    </TrackedTouchable>
  )
}

/**
 * The texts carry no id and may repeat, so the position is the key; it also gives the number,
 * index 0 being step 1.
 */
const CookStep = ({ stepPreviews }: { stepPreviews: string[] }) =>
  stepPreviews.map((text, index) => (
    <View key={index} style={styles.step}>
      <Text style={styles.number}>{translate('第{{slot0}}步', { slot0: index + 1 })}</Text>
      <Text style={styles.preview}>{text}</Text>
    </View>
  ))

/**
 * In the card's title the name shrinks and the suffix doesn't, so a long name is cut while the
 * suffix stays readable. The duration is rendered even when empty, because its flex keeps the
 * chevron at the right edge.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 12, borderRadius: 12, backgroundColor: PAGE_COLOR },
  cardTitle: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  recipeName: { flexShrink: 1, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  suffix: { flexShrink: 0, color: SECONDARY_COLOR, fontSize: 13 },
  record: {
    flexDirection: 'row',
    height: 48,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: '#fff',
  },
  status: { color: SECONDARY_COLOR, fontSize: 15 },
  duration: { flex: 1, color: TEXT_COLOR, fontSize: 20, fontWeight: 'bold' },
  step: { gap: 2 },
  number: { color: ACCENT_COLOR, fontSize: 15, fontWeight: '500' },
  preview: { color: TEXT_COLOR, fontSize: 14, lineHeight: 22 },
  times: { gap: 4, marginTop: 12, marginBottom: 30 },
  time: { color: HINT_COLOR, fontSize: 12 },
})
