/*
 * Draws one step of a run as a dot on a vertical line with its time, marks and text beside it.
 * Whether the step has a portion decides its form: with one it is an addition with an amount,
 * without one it is a plain message, red for an alert. `Addition` converts the grams to the user's
 * units, and `Mark` draws the small coloured labels next to the time.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ALERT_COLOR, BORDER_COLOR, DEEP_ORANGE_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { momentText } from '@/core/dates'
import { translate } from '@/i18n/translate'
import { shownQuantity, type UnitSystem } from '@/screens/recipe-editor/shared/units'
import type { CookProcessStep } from '@/services/cookRecords'

/**
 * Values of `processType`. Other values are drawn without a mark or a special colour.
 */
const [ADDED_BY_HAND, ALERT, COOKED_AGAIN] = [1, 2, 4]
const feedingLabels: Record<number, string | undefined> = { 1: '自动', 2: '手动', 3: '自动转手动' }

type Props = { step: CookProcessStep; unitSystem: UnitSystem; isLast: boolean }

/** One entry on the timeline of a run. */
export function ProcessStep({ step, unitSystem, isLast }: Props) {
  const { standardPortion: grams, processType } = step
  // A portion of 0 is still an amount, so the type is tested and not the truth of the value.
  const hasAmount = typeof grams === 'number'
  // An amount takes precedence: a step of the alert type that has one is drawn as an ordinary
  // addition.
  const isAlert = !hasAmount && processType === ALERT
  // A missing flag becomes 0, which has no label, so no mark is drawn. The label follows
  // `autoFlag`, while its colour follows the separate field `auto`.
  const feeding = hasAmount && feedingLabels[step.autoFlag ?? 0]
  return (
    <View role="listitem" style={styles.entry}>
      <View style={styles.rail}>
        <View style={[styles.dot, isAlert && { backgroundColor: ALERT_COLOR }]} />
        {!isLast && <View style={styles.thread} />}
      </View>
      <View style={[styles.content, !isLast && styles.spaced]}>
        <View style={styles.head}>
          <Text style={styles.time}>{momentText(step.startTime)}</Text>
          {feeding ? <Mark label={feeding} color={step.auto ? '#FC9153' : '#67ACFC'} /> : null}
          {processType === COOKED_AGAIN && <Mark label="补炊" icon="refresh" color="#8E6BF0" />}
          {processType === ADDED_BY_HAND && <Mark label="手工" icon="exclamation-circle" color={DEEP_ORANGE_COLOR} />}
        </View>
        {hasAmount ? (
          <Addition step={step} grams={grams} unitSystem={unitSystem} />
        ) : (
          <Text style={[styles.message, isAlert && { color: ALERT_COLOR }]}>{step.processOperationMessage}</Text>
        )}
      </View>
    </View>
  )
}

function Addition({ step, grams, unitSystem }: Omit<Props, 'isLast'> & { grams: number }) {
  const { ingredientType, processOperationMessage } = step
  // The converted value is used only together with its symbol. If either is missing, both fall
  // back to the grams, so a converted number can't stand beside the wrong unit.
  const converted = shownQuantity(grams, unitSystem)
  // Grams, as long as the server's units are not known.
  const { value, unitSymbol } = converted.unitSymbol && converted.value !== undefined ? converted : { value: grams, unitSymbol: 'g' }
  // Type 1 is labelled as seasoning and any other number as food; without a number there is no
  // bracket at all.
  return (
    <Text style={styles.message}>
      {typeof ingredientType === 'number' && `【${translate(ingredientType === 1 ? '调料' : '食材')}】`}
      {processOperationMessage}
      <Text style={styles.amount}> {value} </Text>
      {unitSymbol}
    </Text>
  )
}

const Mark = ({ label, color, icon }: { label: string; color: string; icon?: ComponentProps<typeof Icon>['name'] }) => (
  <View style={[styles.mark, { backgroundColor: color }]}>
    {icon && <Icon name={icon} size={11} color="#fff" />}
    <Text style={styles.markText}>{translate(label)}</Text>
  </View>
)

/**
 * The gap between steps is padding inside `content`, not a margin, so the rail grows with it and
 * `thread` reaches down towards the next dot. The dot's centre lies at 5 + 4 = 9, the middle of
 * the 18 high line of the time; change these together.
 */
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', gap: 10 },
  rail: { width: 8, alignItems: 'center' },
  dot: { width: 8, height: 8, marginTop: 5, borderRadius: 4, backgroundColor: ACCENT_COLOR },
  thread: { flex: 1, width: 1, marginTop: 4, backgroundColor: BORDER_COLOR },
  content: { flex: 1, gap: 4 },
  spaced: { paddingBottom: 16 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  time: { color: HINT_COLOR, fontSize: 12, lineHeight: 18 },
  mark: { flexDirection: 'row', height: 18, alignItems: 'center', gap: 3, paddingHorizontal: 6, borderRadius: 4 },
  markText: { color: '#fff', fontSize: 11, fontWeight: '500' },
  message: { color: TEXT_COLOR, fontSize: 14, lineHeight: 22 },
  amount: { color: ACCENT_COLOR, fontSize: 17, fontWeight: 'bold' },
})
