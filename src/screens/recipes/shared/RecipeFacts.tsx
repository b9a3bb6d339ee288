/*
 * Lays out the text of a recipe's row in four lines: name, groups with cuisine, chips, and device.
 * Empty values are replaced or left out one by one, but the lines themselves are rendered
 * regardless, so rows with little data keep the same structure as full ones. The list decides
 * through props whether creator and organisation appear.
 */
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BLUE_COLOR, HINT_COLOR, ONE_PIXEL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'
import type { RecipeListItem } from '@/services/recipes/library'

type Props = {
  recipe: RecipeListItem
  /**
   * Both switches default to true, and a chip still needs its value: a recipe without a nickname
   * or an organisation name shows none.
   */
  showCreator?: boolean
  showOrg?: boolean
  /** A chip of the list's own before the others. */
  chip?: string
}

/** What a row says beside a recipe's picture. Its last line leaves room for `RecipeMenu`. */
export function RecipeFacts({ recipe, showCreator = true, showOrg = true, chip }: Props) {
  const { recipeName, recipeGroups, cuisineName, createNickname, orgEditVo, constantT, combinationName } = recipe
  // Groups named A and B give "A B". A missing list gives undefined and an empty one an empty
  // string, and both lead to the text for ungrouped recipes.
  const groups = recipeGroups?.map(({ groupName }) => groupName).join(' ')
  // The later entry wins, so the size falls from 12 to 10 when the language is not Chinese; in
  // Chinese the entry is false, which React Native ignores.
  const small = [styles.small, !isChinese() && styles.smaller]
  return (
    <View style={styles.facts}>
      <Text numberOfLines={1} style={styles.name}>
        {recipeName}
      </Text>
      <View style={styles.line}>
        <Text numberOfLines={1} style={small}>
          {groups ? joinPieces(translate('分组：'), groups) : translate('未分组')}
        </Text>
        {cuisineName ? (
          <Text numberOfLines={1} style={[small, styles.cuisine]}>
            {cuisineName}
          </Text>
        ) : null}
      </View>
      <View style={styles.chips}>
        {chip ? <Text style={styles.chip}>{chip}</Text> : null}
        {showCreator && createNickname ? (
          <Text numberOfLines={1} style={[styles.chip, styles.creator]}>
            {createNickname}
          </Text>
        ) : null}
        {showOrg && orgEditVo?.orgName ? (
          <Text numberOfLines={1} style={[styles.chip, styles.org]}>
            {joinPieces(orgEditVo.del ? translate('【删除】') : '', orgEditVo.orgName)}
          </Text>
        ) : null}
      </View>
      <Text numberOfLines={1} style={styles.device}>
        {joinPieces(constantT ? translate('【控温】') : '', combinationName ?? '')}
      </Text>
    </View>
  )
}

/**
 * The cuisine does not shrink but stops at 40% of its line, so in a line of 200 it takes up to 80
 * and the groups are cut short first. The minimum heights of `chips` and `device` hold their lines
 * open when they have nothing to show.
 */
const styles = StyleSheet.create({
  facts: { flex: 1, alignSelf: 'stretch', justifyContent: 'space-between', gap: 3 },
  name: { color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold', lineHeight: 22 },
  line: { flexDirection: 'row', gap: 10 },
  small: { flexShrink: 1, color: HINT_COLOR, fontSize: 12, lineHeight: 17 },
  smaller: { fontSize: 10 },
  cuisine: { flexShrink: 0, maxWidth: '40%' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', minHeight: 18, columnGap: 6, rowGap: 3 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 5,
    borderWidth: ONE_PIXEL,
    borderColor: HINT_COLOR,
    borderRadius: 3,
    color: HINT_COLOR,
    fontSize: 10,
    lineHeight: 16,
  },
  creator: { borderColor: ACCENT_COLOR, color: ACCENT_COLOR },
  org: { maxWidth: 100, borderColor: BLUE_COLOR, color: BLUE_COLOR },
  device: { minHeight: 18, marginRight: 36, color: SECONDARY_COLOR, fontSize: 12, lineHeight: 18 },
})
