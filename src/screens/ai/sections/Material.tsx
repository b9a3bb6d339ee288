/*
 * Lists materials as rows of name and weight under a head that counts them. The list's title also
 * goes into the placeholder that stands in for a missing name, so one component serves different
 * kinds of material. Weights come in grams, and each row picks its own unit.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, CARD, HINT_COLOR, ONE_PIXEL, TEXT_COLOR } from '@/components/basics/theme'
import { roundTo } from '@/core/numbers'
import { translate } from '@/i18n/translate'
import type { AiMaterial } from '@/services/recipes/aiRecipe'

/** The foods or the seasonings of a recipe, only to read. */
export const Material = ({ title, materials }: { title: string; materials: AiMaterial[] }) => (
  <View role="list" aria-label={title} style={styles.card}>
    <View style={styles.head}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.hint}>{translate('共{{n}}种', { n: materials.length })}</Text>
    </View>
    {materials.map((material, at) => (
      <MaterialItem key={at} {...material} placeholder={translate('添加{{slot0}}', { slot0: title })} />
    ))}
  </View>
)

function MaterialItem({ name, weight, placeholder }: AiMaterial & { placeholder: string }) {
  // A weight that is missing, empty or no number counts as 0, so the row shows 0 grams rather than
  // NaN.
  const grams = Number(weight) || 0
  // From 1000 on the row changes to kilograms: 999 stays 999 grams, 1000 becomes 1 and 1500
  // becomes 1.5 kilograms.
  const isKilograms = grams >= 1000
  return (
    <View role="listitem" style={styles.row}>
      <Text numberOfLines={1} style={[styles.name, !name && styles.hint]}>
        {name || placeholder}
      </Text>
      {/* Without the digits that a division makes up. */}
      <Text style={styles.weight}>{isKilograms ? roundTo(grams / 1000, 10) : grams}</Text>
      <Text style={[styles.hint, styles.unit]}>{isKilograms ? translate('千克') : translate('克')}</Text>
    </View>
  )
}

/**
 * Digits of equal width and a least width for the unit keep the weights of different rows in line.
 */
const styles = StyleSheet.create({
  card: { ...CARD, paddingHorizontal: 16 },
  head: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  hint: { color: HINT_COLOR, fontSize: 14 },
  row: { height: 46, flexDirection: 'row', alignItems: 'center', gap: 6, borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  weight: { color: TEXT_COLOR, fontSize: 15, fontWeight: '500', fontVariant: ['tabular-nums'] },
  unit: { minWidth: 30 },
})
