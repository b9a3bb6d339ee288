/*
 * Shows cuisines and tags as two sections of chips, each from its own load, so that one can be
 * used while the other is loading or has failed. The choice isn't kept here: chips are marked from
 * the props, and each press hands the whole new choice, cuisine and tags together, to `onChange`.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { OptionChip } from '@/components/filters/OptionChip'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { translate } from '@/i18n/translate'
import { type Cuisine, getAllEnabledCuisines, queryTags, type RecipeTag } from '@/services/recipes/recipe'

type Props = { cuisine?: Cuisine | null; tags: RecipeTag[]; onChange: (cuisine: Cuisine | null | undefined, tags: RecipeTag[]) => void }

/** The choice of one cuisine and any tags. What is chosen but no longer offered has no chip, and stays chosen. */
export function Tags({ cuisine, tags, onChange }: Props) {
  const cuisineLoad = useLoad(getAllEnabledCuisines, undefined, { tell: 'toast' })
  const tagLoad = useLoad(queryTags, undefined, { tell: 'toast' })
  // The reload view repeats just the loads that failed, and leaves the section that did arrive on
  // the screen.
  const failed = [cuisineLoad, tagLoad].filter((load) => load.failed)
  const cuisines = cuisineLoad.data ?? []
  const offered = tagLoad.data?.content?.filter(({ disabled }) => !disabled) ?? []

  return (
    <ScrollView contentContainerStyle={styles.sections}>
      {cuisines.length > 0 && (
        <Section title={translate('菜系')}>
          {cuisines.map(({ cuisineCode, cuisineName }) => {
            const selected = cuisineCode === cuisine?.cuisineCode
            // A press on the chosen cuisine takes it back with undefined; a press on another one
            // replaces it. The tags go along unchanged.
            const press = () => onChange(selected ? undefined : { cuisineCode, cuisineName }, tags)
            return <OptionChip key={cuisineCode} name={cuisineName} numberOfLines={1} selected={selected} onPress={press} />
          })}
        </Section>
      )}
      {offered.length > 0 && (
        <Section title={translate('标签')}>
          {offered.map(({ tagCode, tagName }) => {
            const others = tags.filter((tag) => tag.tagCode !== tagCode)
            // Taking the tag out shortens the list only if it was in it. With A and B chosen, a
            // press on B finds one other tag, 1 < 2, and sends [A]; a press on C finds two, so C
            // is not selected and [A, B, C] is sent.
            const selected = others.length < tags.length
            const press = () => onChange(cuisine, selected ? others : [...tags, { tagCode, tagName }])
            return <OptionChip key={tagCode} name={tagName} selected={selected} onPress={press} />
          })}
        </Section>
      )}
      {failed.length > 0 && <EmptyView type="reload" onReloadPress={() => failed.forEach((load) => void load.reload())} />}
    </ScrollView>
  )
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <Text style={styles.title}>{title}</Text>
    <View style={styles.chips}>{children}</View>
  </View>
)

const styles = StyleSheet.create({
  sections: { gap: 24, padding: 16 },
  title: { marginBottom: 12, color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
})
