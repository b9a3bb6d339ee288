/*
 * Offers one button that acts on the whole tree, with its text, arrow and action all chosen by
 * isAnyFolded. A single folded branch is enough to make it unfold everything; it folds only when
 * all is open. The folding state belongs to the caller's useFolding.
 */
import { StyleSheet } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { SLATE_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { translate } from '@/i18n/translate'

import type { useFolding } from './useFolding'

/** Folds a whole tree, and unfolds it again. */
export const FoldAll = ({ folding: { isAnyFolded, foldAll, unfoldAll } }: { folding: ReturnType<typeof useFolding> }) => (
  <TrackedTouchable onPress={isAnyFolded ? unfoldAll : foldAll} style={styles.button}>
    <Text style={styles.text}>{translate(isAnyFolded ? '展开所有' : '收起所有')}</Text>
    <Icon name={isAnyFolded ? 'chevron-down' : 'chevron-up'} size={12} color={SLATE_COLOR} />
  </TrackedTouchable>
)

const styles = StyleSheet.create({
  button: { flexDirection: 'row', height: 44, alignItems: 'center', gap: 4 },
  text: { color: SLATE_COLOR, fontSize: 14 },
})
