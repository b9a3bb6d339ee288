/*
 * Lets the user mark one operation type in a sheet, and passes it on only when the choice is
 * confirmed.
 */
import { useState } from 'react'

import { translate } from '@/i18n/translate'

import { Choice, Choices } from '../Choice'
import { ChoiceSheet } from '../ChoiceSheet'
import { getDataByType, type OperationTable, type OperationTypeOption } from './operationTypes'

type Props = {
  show: boolean
  type: OperationTable
  /** Only where the choice begins: a chip that was tapped stays marked, also after a cancel. */
  value: OperationTypeOption
  onConfirm: (option: OperationTypeOption) => void
  onCancel: () => void
}

export function OperatorTypeSelector({ show, type, value, onConfirm, onCancel }: Props) {
  // This state lives outside the sheet and the caller keeps the component mounted while show is
  // false, so a reopened sheet finds the last tap.
  const [pending, setPending] = useState(value)
  // Keys are compared as strings, so 1 and "1" mark the same chip.
  return (
    <ChoiceSheet
      show={show}
      title={translate('选择类型')}
      button={{ title: translate('确定'), onPress: () => onConfirm(pending) }}
      onCancel={onCancel}
    >
      <Choices caption={translate('全部类型')}>
        {getDataByType(type).map((option) => (
          <Choice key={option.key} isChosen={String(option.key) === String(pending.key)} onPress={() => setPending(option)}>
            {option.name}
          </Choice>
        ))}
      </Choices>
    </ChoiceSheet>
  )
}
