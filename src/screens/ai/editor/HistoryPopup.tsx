/*
 * Lists the stored versions of a recipe in a sheet, below the recipe's names. A row has no id of
 * its own: its index in `recordList` is compared with `selectedRecordId` and handed back through
 * `onSelect`, so the order of the list carries meaning. No state is held here; the caller decides
 * what is shown and selected. With an empty list, `EmptyView` takes the place of the rows and its
 * reload press goes to `onReload`.
 */
import type { ComponentProps } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HINT_COLOR, LINK_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { EmptyView } from '@/components/page/EmptyView'
import { momentText } from '@/core/dates'
import { translate } from '@/i18n/translate'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { AiRecipeVersion } from '@/services/recipes/aiRecipe'

import { RecipeNames } from '../writing/RecipeHeader'
import { TitledSheet } from './TitledSheet'

type Props = {
  show: boolean
  recipeName?: string | null
  specName?: string | null
  /**
   * Must come newest first, since index 0 gets the tag for the latest version.
   */
  recordList: AiRecipeVersion[]
  /** Why the list is empty. */
  emptyType: ComponentProps<typeof EmptyView>['type']
  /**
   * Reachable only while the list is empty.
   */
  onReload: () => void
  /** The row whose version the editor shows. */
  selectedRecordId?: number
  /**
   * `recordId` is the row's index. The row that is already selected has a plain label instead of a
   * button, so it can't be chosen again.
   */
  onSelect: (version: AiRecipeVersion, recordId: number) => void
  onClose: () => void
}

/**
 * `names` gathers `recipeName` and `specName`. A selected id of -1 matches no row, which leaves a
 * preview button on each of them.
 */
export const HistoryPopup = ({ show, recordList, emptyType, onReload, selectedRecordId, onSelect, onClose, ...names }: Props) => (
  <TitledSheet show={show} title={translate('历史版本')} height={useWindowHeight() - 250} onClose={onClose}>
    <View style={styles.names}>
      <RecipeNames {...names} />
    </View>
    {recordList.length ? (
      <ScrollView role="list">
        {recordList.map((version, at) => (
          <View key={at} role="listitem" style={styles.row}>
            <Text style={styles.time}>{momentText(version.createTime)}</Text>
            {at === 0 && (
              <View>
                <Tag text={translate('最新版')} />
              </View>
            )}
            {at === selectedRecordId ? (
              <Text style={styles.current}>{translate('当前版本')}</Text>
            ) : (
              <TrackedTouchable onPress={() => onSelect(version, at)} style={styles.preview}>
                <Text style={styles.previewText}>{translate('预览')}</Text>
              </TrackedTouchable>
            )}
          </View>
        ))}
      </ScrollView>
    ) : (
      <EmptyView type={emptyType} onReloadPress={onReload} />
    )}
  </TitledSheet>
)

/**
 * `preview` stretches over the row's 52 points, so the press area is taller than its text.
 */
const styles = StyleSheet.create({
  names: { gap: 2, paddingTop: 6, paddingBottom: 14, paddingHorizontal: 16 },
  row: { height: 52, flexDirection: 'row', alignItems: 'center', marginLeft: 16, borderTopWidth: 1, borderTopColor: BORDER2_COLOR },
  time: { flex: 1, minWidth: 84, marginRight: 8, color: TEXT_COLOR, fontSize: 14, fontVariant: ['tabular-nums'] },
  current: { flexShrink: 1, paddingHorizontal: 16, color: HINT_COLOR, fontSize: 14 },
  preview: { alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 16 },
  previewText: { color: LINK_COLOR, fontSize: 14 },
})
