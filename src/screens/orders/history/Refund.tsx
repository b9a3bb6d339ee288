/*
 * Lets the user pick a reason for a refund and write a note, beside the amount taken from the
 * route. Reason and note are kept in step by two handlers: choosing another reason empties the
 * note, and typing a note selects the reason for other causes. Both live in this screen's state
 * and are gone when it closes.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { FormRow, FormRows } from '@/components/forms/FormRow'
import { TextInput } from '@/components/forms/TextInput'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'

import { cardsStyle } from '../CardList'
import { Choice, Choices } from '../Choice'
import { yuanText } from '../texts'

/**
 * Reasons are kept as source texts and translated when drawn, so the comparison with OTHER holds
 * in any language.
 */
const OTHER = '其他原因'
const REASONS = ['不想要了', '品质不好', OTHER]
/**
 * Shared by the field's limit and the counter, so they agree: a note of 12 characters shows '12 /
 * 50'.
 */
const NOTE_LENGTH = 50

/** The platform takes no refund requests from the app, so the button sends nothing. */
export function Refund({ route }: ScreenProps<'Refund'>) {
  const [reason, setReason] = useState('')
  const [note, setNote] = useState('')
  // Together with `type` this keeps one rule: a note that isn't empty goes with OTHER. Choosing
  // OTHER again leaves the note as it is.
  const choose = (next: string) => {
    setReason(next)
    if (next !== OTHER) setNote('')
  }
  const type = (text: string) => {
    setNote(text)
    // Emptying the field doesn't take the choice back; OTHER stays chosen with no note.
    if (text) setReason(OTHER)
  }

  return (
    <Page footer={<Button type="linearGradient" title={translate('提交退款申请')} />}>
      <ScrollView contentContainerStyle={cardsStyle}>
        <FormRows>
          <FormRow label={translate('退款金额')} value={yuanText(route.params.amount)} />
        </FormRows>
        <View style={styles.card}>
          <Choices caption={translate('退款原因')}>
            {REASONS.map((each) => (
              <Choice key={each} isChosen={each === reason} onPress={() => choose(each)} style={styles.reason}>
                {translate(each)}
              </Choice>
            ))}
          </Choices>
          <View style={styles.note}>
            <TextInput
              multiline
              value={note}
              onChangeText={type}
              maxLength={NOTE_LENGTH}
              placeholder={translate('请注明其他原因')}
              placeholderTextColor={HINT_COLOR}
              style={styles.field}
            />
            <Text style={styles.counter}>{`${note.length} / ${NOTE_LENGTH}`}</Text>
          </View>
        </View>
      </ScrollView>
    </Page>
  )
}

/**
 * Android centres text vertically in a tall field, hence textAlignVertical on `field`.
 */
const styles = StyleSheet.create({
  card: { ...CARD, gap: 14, padding: 16 },
  reason: { flex: 1, paddingHorizontal: 4 },
  note: { padding: 12, borderRadius: 8, backgroundColor: PAGE_COLOR },
  field: { height: 88, padding: 0, color: TEXT_COLOR, fontSize: 14, textAlignVertical: 'top' },
  counter: { color: HINT_COLOR, fontSize: 12, textAlign: 'right' },
})
