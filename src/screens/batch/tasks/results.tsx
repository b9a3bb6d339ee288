/*
 * Tells the user how a batch went, in dialogs and short messages. showEnding picks the form by the
 * counts and goes through showCounts when something failed, while showRefused lists recipes with
 * the error of each. These are plain functions that build their content once when called, so they
 * need no component around them.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { confirm, tip, toastGhost } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces, spacePieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { windowHeight } from '@/platform/views/windowHeight'
import type { BatchCounts, RefusedRecipe } from '@/services/recipes/library'

import type { Ending } from './batchTask'

/** A dialog's title, and the labels of its two counts with their colons. */
type Wording = { title: Translated; success: string; fail: string }

/** Tells how many recipes went through and how many didn't, with the names of these where the server gives any. */
export function showCounts(wording: Wording, counts: BatchCounts, failedNames?: string[]) {
  // Missing counts are shown as 0 instead of leaving a gap in the text.
  const fail = counts?.fail ?? 0
  // Label and number come as separate pieces so that the number can have a style of its own inside
  // the line.
  const [successLabel, successes] = spacePieces(wording.success, counts?.success ?? 0)
  const [failLabel, failures] = spacePieces(wording.fail, fail)
  // Outside a component no hook can be used, so the height is read once, at the call. The limit
  // makes a long list of names scroll instead of pushing the button off the screen. Without
  // failedNames the two counts stand centred.
  const message = (
    <ScrollView
      style={[styles.scroll, { maxHeight: windowHeight() * 0.3 }]}
      contentContainerStyle={[styles.lines, !failedNames && styles.centred]}
    >
      <Text style={styles.label}>
        {successLabel}
        <Text style={styles.number}>{successes}</Text>
      </Text>
      <Text style={styles.label}>
        {failLabel}
        <Text style={[styles.number, fail > 0 && styles.failed]}>{failures}</Text>
      </Text>
      {failedNames && <Text style={styles.label}>{joinPieces(translate('失败菜谱名称'), '：')}</Text>}
      {failedNames?.map((name, at) => (
        <Text key={at} style={styles.name}>
          {name}
        </Text>
      ))}
    </ScrollView>
  )
  confirm({ title: wording.title, message, buttons: [{ title: translate('我知道了') }], waits: true })
}

/** `allDone` is said only when no recipe is left out. */
export function showEnding(ending: Ending, wording: Wording & { allDone: Translated }) {
  // Failures come first, even for a broken task, because the counts say more than a general
  // message. A task that broke down with nothing counted gets the tip. One that broke down after 5
  // of 5 has fail 0 and success 5, and so still gets allDone.
  if (ending.fail > 0) showCounts(wording, ending, ending.failedNames)
  else if (ending.isBroken && !ending.success) tip(translate('请求失败'))
  else toastGhost({ type: 'success', title: wording.allDone })
}

/**
 * Rows are keyed by position, as two recipes may share a name; the list doesn't change while it is
 * shown.
 */
export function showRefused(recipes: RefusedRecipe[]) {
  const message = (
    <ScrollView style={[styles.scroll, { maxHeight: windowHeight() * 0.6 }]} contentContainerStyle={styles.recipes}>
      {recipes.map(({ recipeName, error }, at) => (
        <View key={at}>
          <Text numberOfLines={1} style={styles.name}>
            {translate('菜谱：')}
            {recipeName}
          </Text>
          <Text numberOfLines={1} style={styles.error}>
            {translate('错误：')}
            {error}
          </Text>
        </View>
      ))}
    </ScrollView>
  )
  confirm({ title: translate('温馨提示'), message, buttons: [{ title: translate('关闭') }] })
}

const styles = StyleSheet.create({
  scroll: { marginTop: 16 },
  lines: { gap: 6, paddingHorizontal: 24 },
  centred: { alignItems: 'center' },
  label: { color: SECONDARY_COLOR, fontSize: 15, lineHeight: 22 },
  number: { color: TEXT_COLOR, fontWeight: 'bold' },
  failed: { color: RED_COLOR },
  name: { color: TEXT_COLOR, fontSize: 15, lineHeight: 22 },
  recipes: { gap: 12, paddingHorizontal: 24 },
  error: { color: RED_COLOR, fontSize: 13, lineHeight: 20 },
})
