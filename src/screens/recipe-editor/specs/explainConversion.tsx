/*
 * Shows a dialog that explains how amounts are converted between a large and a small output with a
 * coefficient. It calculates nothing itself: the formulas and their worked examples are fixed
 * texts, passed through `translate` when the dialog opens.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { LINK_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { windowHeight } from '@/platform/views/windowHeight'

/**
 * The first two rules undo each other: with B=1, D=2, C=3 and E=0.75 the first gives A = 1 + 0.5 ×
 * 1 × 0.75 = 1.375, and the second gives B = 2.75 ÷ 2.75 = 1. A change to one formula therefore
 * needs the matching change to the other. Each `rule` text is also the React key of its entry, so
 * no two may be the same.
 */
const RULES = [
  {
    rule: '1. 由小份出品量D转换为大份量C，公式为：A=B+[B÷D× (C-D)]×E',
    example:
      '例：某菜谱标准出品量是2斤（D），标准投料量是1斤(B），新烹饪出品量3斤（C），系数为0.75（E），计算新投料量A 解：A=1+（1÷2×（3-2））×0.75=1.375，则烹饪3斤需投料1.375斤',
  },
  {
    rule: '2. 由大份出品量C转换为小份量D，公式为：B=A×D÷[D+E×(C-D)]',
    example:
      '例：某菜谱标准出品量是3斤（C），标准投料量是1.375斤(A），新烹饪出品量2斤(D)，系数为0.75(E)，计算新投料量B 解：B=（1.375×2）÷（2＋0.75×（3-2）），则烹饪2斤需投料1斤',
  },
  {
    rule: '3. 如果计算出来的数值在投料精度以上，则向上取整。',
    example: '例：向上取整至克数的小数点后1位，计算出来投料1.37521公斤（1375.21克），但最大投料精度是0.1克，则向上取整为1375.3克。',
  },
]

/**
 * Only the rules scroll, in at most 40% of the window height (320 of 800), so the meaning of the
 * letters above them and the button below stay in view. The height is read at each opening.
 */
export const explainConversion = () =>
  confirm({
    title: translate('按系数转换计算公式说明'),
    message: (
      <View style={styles.message}>
        <Text style={styles.text}>{translate('设：A=大份投料量，B=小份投料量，C=大份出品量，D=小份出品量，E=动态系数')}</Text>
        <ScrollView style={{ maxHeight: windowHeight() * 0.4 }} contentContainerStyle={styles.rules}>
          {RULES.map(({ rule, example }) => (
            <View key={rule}>
              <Text style={[styles.text, styles.rule]}>{translate(rule)}</Text>
              <Text style={styles.text}>{translate(example)}</Text>
            </View>
          ))}
        </ScrollView>
        <Text style={styles.text}>{translate('以上换算公式对于步骤时间计算同理。')}</Text>
      </View>
    ),
    maskClosable: false,
    style: styles.dialog,
    buttons: [{ title: translate('我知道了'), color: LINK_COLOR }],
  })

const styles = StyleSheet.create({
  dialog: { width: WIDTH - 32, maxWidth: WIDTH - 32 },
  message: { gap: 12, marginTop: 14, marginHorizontal: 18 },
  rules: { gap: 12 },
  text: { color: SECONDARY_COLOR, fontSize: 13, lineHeight: 20 },
  rule: { color: TEXT_COLOR, fontWeight: '600' },
})
