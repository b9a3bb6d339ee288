/*
 * Opens a dialog that lists, under each spec name, the ingredients whose planned amount differs
 * from the amount in the steps. The unit system is awaited first and handed to the message, so all
 * amounts are rendered in one system. The returned promise does not tell what the user chose: that
 * reaches the caller through the two callbacks, run when a button is pressed.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { confirm } from '@/core/popup'
import { track } from '@/core/track'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { LaneUsageMismatch } from '@/services/recipes/specs'

import { quantityText, type UnitSystem } from './units'
import { readUnitSystem } from './useUnitSystem'

/**
 * Shows where the listed amounts differ from what the steps use, and asks whether the recipe is to be tested all the same. With
 * `recipeName` it says which one: by then the user may be at work on another.
 */
export async function consistentConfirm(
  rows: LaneUsageMismatch[],
  onContinue: () => unknown,
  onGoToLanes?: () => unknown,
  recipeName?: string | null,
) {
  // Called while the buttons are built, this merely returns the press handler, so neither the
  // tracking nor the action runs before a press.
  const answer = (execute: boolean, action?: () => unknown) => () => {
    track({ eventName: '同步用料弹框', execute })
    // Without `onGoToLanes` the left button reads as a cancel and has no action, so a press on it
    // is tracked and nothing more. The action's result is not awaited.
    void action?.()
  }
  confirm({
    title: translate('温馨提示'),
    message: <Mismatches rows={rows} recipeName={recipeName} unitSystem={await readUnitSystem()} />,
    buttons: [
      { title: translate(onGoToLanes ? '去泳道调整' : '取消'), color: SECONDARY_COLOR, onPress: answer(false, onGoToLanes) },
      { title: translate('继续提交测试'), onPress: answer(true, onContinue) },
    ],
    waits: true,
  })
}

/** Of the dialog's title and buttons, and of the phone's own bars. */
const TAKEN_HEIGHT = 230

type Props = { rows: LaneUsageMismatch[]; recipeName?: string | null; unitSystem: UnitSystem }

function Mismatches({ rows, recipeName, unitSystem }: Props) {
  // A Set keeps the order of first appearance: rows of specs A, B, A give the groups A, B. Specs
  // that share a name fall into one group.
  const specNames = [...new Set(rows.map(({ specName }) => specName))]
  const lineOf = ({ ingredientName, presetQuantity, laneQuantity }: LaneUsageMismatch) =>
    joinPieces(
      ingredientName ?? '',
      '：',
      translate('预设用量'),
      quantityText(presetQuantity, unitSystem),
      translate('，步骤内已用'),
      quantityText(laneQuantity, unitSystem),
    )
  // At a height of 800 the message may take 570 and the list 480, which leaves 90 for the recipe
  // name, the notice and the gaps. Below 575 the message's own limit is the smaller of the two.
  const windowHeight = useWindowHeight()
  return (
    <View style={[styles.message, { maxHeight: windowHeight - TAKEN_HEIGHT }]}>
      {recipeName ? <Text style={styles.recipeName}>{recipeName}</Text> : null}
      <ScrollView style={{ maxHeight: windowHeight * 0.6 }} contentContainerStyle={styles.specs}>
        {specNames.map((name) => (
          <View key={String(name)} style={styles.spec}>
            <Text style={styles.specName}>{joinPieces(translate('菜谱规格'), '：', name ?? '')}</Text>
            {rows.map(
              (row, index) =>
                row.specName === name && (
                  <Text key={index} style={styles.line}>
                    {lineOf(row)}
                  </Text>
                ),
            )}
          </View>
        ))}
      </ScrollView>
      <View style={styles.notice}>
        <Icon name="info-circle" size={16} color={ACCENT_COLOR} />
        <Text style={styles.noticeText}>{translate('预设用量与步骤用量不一致，建议到泳道调整，继续提交测试将清除多余用量')}</Text>
      </View>
    </View>
  )
}

/**
 * `flex: 1` on the notice text gives it the width that the icon leaves, so that a long text wraps
 * inside the row.
 */
const styles = StyleSheet.create({
  message: { gap: 14, marginTop: 16, marginHorizontal: 18 },
  recipeName: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold', textAlign: 'center' },
  specs: { gap: 12 },
  spec: { gap: 4 },
  specName: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500' },
  line: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20 },
  notice: { flexDirection: 'row', gap: 6, padding: 10, borderRadius: 8, backgroundColor: ACCENT_TINT_COLOR },
  noticeText: { flex: 1, color: ACCENT_COLOR, fontSize: 12, lineHeight: 16 },
})
