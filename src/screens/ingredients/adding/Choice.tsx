/*
 * Draws a question card whose answers stand in one row as radio buttons of equal width, plus a
 * ready-made variant that asks for the kind of an ingredient. No state is held here: a press hands
 * the answer to onChange, and it shows as chosen only once the caller passes it back as value.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CARD, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'
import { type IngredientType, IngredientTypeEnum } from '@/services/recipes/ingredients'

/**
 * While value is null, option === value holds for no answer and no radio is checked. The answers
 * double as React keys, so two options must not share a value.
 */
type Props<T> = { title: string; options: [label: string, value: T][]; value: T | null; onChange: (value: T) => void }

/** A question of the form with its answers side by side. */
export const Choice = <T extends number>({ title, options, value, onChange }: Props<T>) => (
  <View role="radiogroup" aria-label={title} style={styles.card}>
    <Text style={styles.title}>{title}</Text>
    <View style={styles.options}>
      {options.map(([label, option]) => (
        <TrackedTouchable
          key={option}
          accessibilityRole="radio"
          aria-checked={option === value}
          onPress={() => onChange(option)}
          style={[styles.option, option === value && styles.chosen]}
        >
          <Text style={[styles.label, option === value && styles.chosenLabel]}>{label}</Text>
        </TrackedTouchable>
      ))}
    </View>
  </View>
)

/**
 * The caller supplies only the current kind and the change handler; title and answers are fixed
 * here.
 */
export const KindChoice = (props: Pick<Props<IngredientType>, 'value' | 'onChange'>) => (
  <Choice
    title={translate('分类')}
    options={[
      [translate('食材'), IngredientTypeEnum.Ingredient],
      [translate('调料'), IngredientTypeEnum.Seasoning],
    ]}
    {...props}
  />
)

/**
 * An unchosen option already has a border of width 1 in the page colour, so choosing it only
 * recolours the edge and moves nothing.
 */
const styles = StyleSheet.create({
  card: { ...CARD, gap: 12, padding: 16 },
  title: { color: TEXT_COLOR, fontSize: 15 },
  options: { flexDirection: 'row', gap: 12 },
  option: {
    flex: 1,
    minHeight: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: PAGE_COLOR,
    borderRadius: 10,
    backgroundColor: PAGE_COLOR,
  },
  chosen: { borderColor: ACCENT_COLOR, backgroundColor: ACCENT_TINT_COLOR },
  label: { color: SECONDARY_COLOR, fontSize: 15, textAlign: 'center' },
  chosenLabel: { color: ACCENT_COLOR, fontWeight: '600' },
})
