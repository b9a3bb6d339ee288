/*
 * Lists the preparation steps of a spec with their pictures and descriptions. A press on any step
 * opens the image viewer on the whole list, starting at that step.
 */
import { StyleSheet } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { imageViewer } from '@/core/popup'
import { translate } from '@/i18n/translate'
import type { RecipePreparation } from '@/services/recipes/specs'
import { useStore } from '@/store/useStore'

import { DetailSection } from './DetailSection'

/**
 * Null and missing preparations both become an empty list, which leaves just the section's
 * heading.
 */
export const PrepareSection = ({ recipePreparations }: { recipePreparations?: RecipePreparation[] | null }) => (
  <DetailSection icon="knife" title={translate('备菜')}>
    <PrepareStep recipePreparations={recipePreparations ?? []} />
  </DetailSection>
)

function PrepareStep({ recipePreparations }: { recipePreparations: RecipePreparation[] }) {
  const host = useStore(({ app }) => app.qiniuHostKey)
  // Steps without a picture stay in the list with an undefined url, so that positions here and in
  // the viewer agree. If they were dropped, a press on the third step would still send index 2 but
  // could land on another picture. The host is put only before an existing image, as it would
  // otherwise make a url out of nothing.
  const photos = recipePreparations.map(({ image, description }) => ({
    url: image ? host + image : undefined,
    description: description ?? undefined,
  }))
  return photos.map(({ url, description }, index) => (
    <TrackedTouchable key={index} activeOpacity={0.8} onPress={() => imageViewer({ photos, index })} style={styles.step}>
      <Text style={styles.number}>
        {translate('步骤 {{slot0}}', { slot0: index + 1 })}
        <Text style={styles.count}>/{photos.length}</Text>
      </Text>
      {url ? <Picture source={{ uri: url }} style={styles.photo} /> : null}
      {description ? <Text style={styles.description}>{description}</Text> : null}
    </TrackedTouchable>
  ))
}

/**
 * The photo's height follows from its width before the picture has loaded, 190 for a width of 345,
 * so the steps below don't jump.
 */
const styles = StyleSheet.create({
  step: { gap: 8 },
  number: { color: ACCENT_COLOR, fontSize: 16, fontWeight: 'bold' },
  count: { color: HINT_COLOR, fontSize: 12, fontWeight: 'normal' },
  photo: { width: '100%', aspectRatio: 345 / 190, borderRadius: 8, backgroundColor: PAGE_COLOR },
  description: { color: TEXT_COLOR, fontSize: 14, lineHeight: 25 },
})
