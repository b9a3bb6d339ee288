/*
 * Ties a step to the confirm key of the device, so that a press starts or ends it. The hook reads
 * from the store what the device can do and opens a dialog with the possible choices. A pick
 * becomes draft fields that go to the parent through onChange. The card shows the current choice
 * and, where the device allows it, a switch for heating until the key is pressed. The step editor
 * also calls the hook itself, for the action in its footer.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER2_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { hideModal, modal } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { useStore } from '@/store/useStore'

import { contentOf, type KeyChoice, type ShownStep, type StepDraft, withKeyChoice, withoutKeyCondition } from './stepDraft'
import { StepRow, SwitchRow } from './StepRows'

/** By the device's `supportEnterKeyAsCondition`. */
const ACCEPTED: Record<number, KeyChoice[]> = { 0: ['endEnter'], 1: ['startEnter'], 2: ['startEnter', 'endEnter'] }

/**
 * The name of the key is translated on its own and filled in as slot0, so the sentence can place
 * it where the language needs it.
 */
const textOf = (choice: KeyChoice) =>
  choice === 'startEnter'
    ? translate('按【确认】开始步骤', { slot0: translate('确认') })
    : translate('按【确认】结束步骤', { slot0: translate('确认') })

type Props = { step: ShownStep; onChange: (fields: StepDraft) => void }

/** Whether a step may be tied to the device's confirm key, and the dialog that does so. */
export function useKeyCondition({ step, onChange }: Props) {
  const hasKey = useStore(({ recipe }) => recipe.supportEnterKey)
  const accepts = useStore(({ recipe }) => recipe.supportEnterKeyAsCondition)
  // Without the key, or with a setting outside the table, the list is empty. With the key, a
  // setting of 2 gives both choices and 0 only the end.
  const choices = (hasKey && ACCEPTED[accepts]) || []
  // The choice is applied to the step as it was when the dialog opened.
  const ask = () =>
    void modal({
      title: translate('条件'),
      style: styles.dialog,
      message: <EndCondition choices={choices} chosen={step.keyChoice} onPress={(choice) => onChange(withKeyChoice(step, choice))} />,
      buttons: [{ title: translate('取消'), color: SECONDARY_COLOR }],
    })
  // The footer action disappears once the step has a key condition, since the card then offers the
  // change. A step whose content has fcTempLoop isn't offered one at all.
  return { isAccepted: choices.length > 0, isOffered: hasKey && !step.hasKeyCondition && !contentOf(step).fcTempLoop, ask }
}

export function KeyCondition({ step, onChange }: Props) {
  const { isAccepted, ask } = useKeyCondition({ step, onChange })
  const canKeepHeating = useStore(({ recipe }) => recipe.supportEnterKeySetHeating)
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!step.keyChoice) return null
  // With szTempLoop the row gets no remove handler, so the choice can't be taken away from here.
  const remove = contentOf(step).szTempLoop ? undefined : () => onChange(withoutKeyCondition)
  // The switch shows the opposite of the stored flag: stopHeating true is off, and false or
  // undefined is on. The row with the choice and the switch depend on different abilities of the
  // device, so either can appear alone.
  return (
    <View style={styles.card}>
      {isAccepted && <StepRow icon="finish" label={textOf(step.keyChoice)} onPress={ask} onRemove={remove} />}
      {step.hasKeyCondition && canKeepHeating && (
        <SwitchRow
          icon="power"
          label={translate('确认前一直加热')}
          checked={!step.stopHeating}
          onChange={(keepsHeating) => onChange({ stopHeating: !keepsHeating })}
        />
      )}
    </View>
  )
}

function EndCondition({ choices, chosen, onPress }: { choices: KeyChoice[]; chosen?: KeyChoice; onPress: (choice: KeyChoice) => void }) {
  // One tap both chooses and closes. The dialog is hidden first, then the choice is reported.
  function choose(choice: KeyChoice) {
    hideModal()
    onPress(choice)
  }
  return (
    <View role="radiogroup" style={styles.choices}>
      {choices.map((choice) => (
        <TrackedTouchable
          key={choice}
          accessibilityRole="radio"
          aria-checked={choice === chosen}
          onPress={() => choose(choice)}
          style={styles.choice}
        >
          <Text style={[styles.text, choice === chosen && styles.chosen]}>{textOf(choice)}</Text>
        </TrackedTouchable>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: '#fff' },
  dialog: { borderRadius: 16, overflow: 'hidden' },
  choices: { marginBottom: -20 },
  choice: { minHeight: 54, justifyContent: 'center', paddingHorizontal: 18, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  text: { color: TEXT_COLOR, fontSize: 16, textAlign: 'center' },
  chosen: { color: ACCENT_COLOR, fontWeight: '600' },
})
