/*
 * Lets the chef type a wish and runs it through `usePromptIdentify`, which holds the typed text,
 * the streamed suggestion and whether a run is going on. That state decides what is shown: during
 * a run a status line and a stop button, afterwards three chips if there is a suggestion, else
 * just the field with its search button. The panel saves nothing itself. It hands an accepted
 * suggestion to `onSave` and leaves its own closing to `onClose`.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon, IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, HINT_COLOR, PAGE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { IconButton } from '@/components/buttons/IconButton'
import { TextInput } from '@/components/forms/TextInput'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'
import { growWithText } from '@/platform/views/growWithText'

import { StreamedText } from '../writing/StreamedText'
import { StatusLine, StopButton } from '../writing/Working'
import { usePromptIdentify } from './usePromptIdentify'

type Props = {
  /**
   * Goes along with each request; the screen passes '' when it has none.
   */
  deviceType: string
  /** Takes all the room; else it is only its search area. */
  isExpanded: boolean
  /** True when a search starts, and false again when there is nothing to show of it. */
  set_isStartAISearch?: (isStarted: boolean) => void
  /**
   * Gets the whole suggestion when it is accepted, just before `onClose`. Discarding does not call
   * it.
   */
  onSave?: (suggestion: string) => void
  onClose: () => void
}

/** Has a recipe suggested for a taste or a cuisine, which the chef accepts, discards or asks for again. */
export function PromptPanel({ deviceType, isExpanded, set_isStartAISearch, onSave, onClose }: Props) {
  // `promptRecipeText` is '' for a suggestion of nothing but blanks, so comparing it with '' is
  // enough to decide on the chips.
  const { promptText, setPromptText, promptRecipeText, prompting, runPromptRequest, abortPrompting } = usePromptIdentify(deviceType)

  // Serves the return key, the search button and the retry chip. A retry sends what the field
  // holds now, which may have been edited since the last run.
  async function search() {
    // One run at a time: a second call during a run ends here, before it can touch the keyboard or
    // the parent's flag.
    if (prompting) return
    keyboard.dismiss()
    // Told before the wait, so that the parent can make room while the text is still streaming in.
    set_isStartAISearch?.(true)
    // The promise gives false when the text that came was empty or blank. After a run with text
    // the flag stays true, as there is now a suggestion to look at.
    if (!(await runPromptRequest())) set_isStartAISearch?.(false)
  }
  // The suggestion is handed over first, because `onClose` may take this panel away; on the screen
  // of its own it is `goBack`.
  function accept() {
    onSave?.(promptRecipeText)
    onClose()
  }

  return (
    <>
      {isExpanded && <StreamedText text={promptRecipeText} boxStyle={styles.suggestion} />}
      <View style={styles.searchArea}>
        {prompting && <StatusLine text={translate('正在搜索')} />}
        {!prompting && promptRecipeText !== '' && (
          <View style={styles.chips}>
            <Chip icon="check" title={translate('接受')} isMain onPress={accept} />
            <Chip icon="times" title={translate('放弃')} onPress={onClose} />
            <Chip icon="refresh" title={translate('再试一次')} onPress={() => void search()} />
          </View>
        )}
        <View style={styles.row}>
          <TextInput
            autoFocus
            multiline
            blurOnSubmit
            enterKeyHint="search"
            placeholder={translate('输入菜谱口味、菜系，生成菜谱')}
            placeholderTextColor={HINT_COLOR}
            value={promptText}
            readOnly={prompting}
            onChangeText={setPromptText}
            onSubmitEditing={search}
            style={[styles.input, growWithText]}
          />
          {prompting ? (
            <StopButton onPress={abortPrompting} />
          ) : (
            <TrackedTouchable disabled={!promptText} onPress={search} style={[styles.search, !promptText && styles.disabled]}>
              <IconFont name="search" size={16} color="#fff" />
              <Text style={styles.searchText}>{translate('搜索')}</Text>
            </TrackedTouchable>
          )}
        </View>
      </View>
    </>
  )
}

type ChipProps = { icon: ComponentProps<typeof Icon>['name']; title: Translated; isMain?: boolean; onPress: () => void }

/**
 * `title` and `onPress` travel on in `button`, while the icon is built here so that it shares the
 * title's colour.
 */
function Chip({ icon, isMain = false, ...button }: ChipProps) {
  const color = isMain ? ACCENT_COLOR : TEXT_COLOR
  return (
    <IconButton {...button} titleColor={color} cusIcon={<Icon name={icon} size={15} color={color} />} style={isMain && styles.mainChip} />
  )
}

/**
 * The input grows to five lines: 5 × 20 plus 24 of padding is 124, just under its `maxHeight` of
 * 125. With one line it is 44 high, like the search button beside it.
 */
const styles = StyleSheet.create({
  suggestion: { margin: 16, borderWidth: 1, borderColor: '#FFD8C1', borderRadius: 12, backgroundColor: '#FFFCFA' },
  searchArea: { minHeight: 80, justifyContent: 'center', backgroundColor: '#fff', boxShadow: '0 -6px 10px -4px rgba(0, 0, 0, 0.08)' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingTop: 14, paddingHorizontal: 16 },
  mainChip: { borderColor: ACCENT_COLOR, backgroundColor: ACCENT_TINT_COLOR },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, paddingVertical: 12, paddingHorizontal: 16 },
  input: {
    flex: 1,
    maxHeight: 125,
    paddingTop: 12,
    paddingBottom: 12,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: PAGE_COLOR,
    color: TEXT_COLOR,
    fontSize: 15,
    lineHeight: 20,
  },
  search: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: ACCENT_COLOR,
  },
  searchText: { color: '#fff', fontSize: 15, fontWeight: '500' },
  disabled: { opacity: 0.4 },
})
