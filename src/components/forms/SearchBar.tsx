/*
 * Holds the typed text in state, and in a ref the text last searched for, so that it can tell when
 * deleting ends a search. Typing reaches `onChangeText` after a pause, while submitting reaches
 * `onSubmitEditing` at once. An owner steers the bar through its handle rather than through a
 * value prop. `hideCancel` changes more than the looks: an empty bar then submits when it is not
 * focused, instead of while its text is being deleted.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, type TextInput as PlatformTextInput, type TextStyle, View, type ViewStyle } from 'react-native'

import type { Translated } from '@/core/translated'
import { useTranslate } from '@/i18n/translate'
import { keyboard } from '@/platform/device/keyboard'

import { IconFont } from '../basics/Icon'
import { Text } from '../basics/Text'
import { HITSLOP, SECONDARY_COLOR, TITLE_COLOR } from '../basics/theme'
import { TrackedTouchable } from '../basics/Tracked'
import { useDebounce } from '../hooks/useDebounce'
import { TextInput } from './TextInput'

export type SearchBarHandle = {
  /**
   * Empties the field and calls `onChangeText` and `onClear`, unlike `setTextBox`, but not
   * `onCancel`.
   */
  clear(): void
  /** Shows a text that the owner knows already, and searches for: `onChangeText` isn't called. */
  setTextBox(text: string): void
}

type Props = {
  ref?: Ref<SearchBarHandle>
  placeholder?: Translated
  /** Read when the bar opens. */
  defaultValue?: string
  maxLength?: number
  autoFocus?: boolean
  /** For names of accounts: the phone neither capitalises nor corrects what is typed. */
  isAsTyped?: boolean
  /** No cancel text; instead the bar submits the empty text by itself whenever it is left, or opens, empty. */
  hideCancel?: boolean
  showClearIcon?: boolean
  cancelText?: Translated
  /** Called when typing pauses. */
  onChangeText?: (text: string) => void
  onSubmitEditing?: (text: string) => void
  /**
   * Comes after `onChangeText` with an empty text and `onClear`, since cancelling clears first.
   */
  onCancel?: () => void
  onClear?: () => void
  onFocus?: () => void
  /**
   * Gets the text as it stands, whether or not it was submitted.
   */
  onBlur?: (text: string) => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

/** A search field that keeps its own text. */
export function SearchBar({
  ref,
  placeholder,
  defaultValue = '',
  maxLength = 30,
  autoFocus,
  isAsTyped = false,
  hideCancel = false,
  showClearIcon = false,
  cancelText,
  onChangeText,
  onSubmitEditing,
  onCancel,
  onClear,
  onFocus,
  onBlur,
  style,
  textStyle,
}: Props) {
  const t = useTranslate()
  const [text, setText] = useState(defaultValue)
  const [isFocused, setFocused] = useState(false)
  const field = useRef<PlatformTextInput>(null)
  /** What is searched for; undefined once deleting its text has ended the search. */
  const searched = useRef<string | undefined>(defaultValue)
  const typing = useDebounce((typed: string) => onChangeText?.(typed), 500)

  // The pending call is dropped first; otherwise text typed just before would still be reported
  // after the field shows something else. Noting the text as searched for lets its deletion end
  // that search.
  const setTextBox = (shown: string) => {
    typing.cancel()
    setText(shown)
    searched.current = shown
  }
  // Reports the empty text at once instead of waiting for a pause.
  const clear = () => {
    setTextBox('')
    onChangeText?.('')
    onClear?.()
  }
  // The blur waits for a timer so that the empty text can be rendered first. Blurring straight
  // away could hand `onBlur` the text that was just cancelled, and an owner that searches on
  // leaving would search for it again.
  const cancel = () => {
    clear()
    onCancel?.()
    setTimeout(() => field.current?.blur())
  }
  // Without a dependency list the handle is renewed after each render, so `clear` calls the
  // owner's current callbacks.
  useImperativeHandle(ref, () => ({ clear, setTextBox }))

  // An effect event sees the latest `onSubmitEditing` without being a dependency, so a new
  // callback from the owner doesn't submit again.
  const submitEmpty = useEffectEvent(() => onSubmitEditing?.(''))
  // True on the first render of an empty bar, false on focus, and true again when it is left
  // empty; each turn to true submits once. Clearing an unfocused bar does so too.
  const isLeftEmpty = hideCancel && !isFocused && text === ''
  useEffect(() => {
    if (isLeftEmpty) submitEmpty()
  }, [isLeftEmpty])

  return (
    <View style={[styles.row, style]}>
      <View style={styles.field}>
        <IconFont name="search" size={18} color="#8A97A5" />
        <TextInput
          ref={field}
          value={text}
          placeholder={placeholder}
          placeholderTextColor="#8A97A5"
          maxLength={maxLength}
          autoFocus={autoFocus}
          {...(isAsTyped && { autoCapitalize: 'none', autoCorrect: false })}
          enterKeyHint="search"
          onChangeText={(typed) => {
            setText(typed)
            typing.call(typed)
            // Goes on only when the text of a running search has been deleted. After a search for
            // "tea", emptying the field submits the empty text once; typing "a" and deleting it
            // again then submits nothing, as `searched` is undefined.
            if (typed || hideCancel || !searched.current) return
            onSubmitEditing?.('')
            searched.current = undefined
          }}
          onSubmitEditing={() => {
            // The end of the search was already reported when its text was deleted, so the search
            // key on the empty field doesn't report it twice.
            if (!text && searched.current === undefined) return
            searched.current = text
            onSubmitEditing?.(text)
          }}
          onFocus={() => {
            setFocused(true)
            onFocus?.()
          }}
          onBlur={() => {
            setFocused(false)
            onBlur?.(text)
          }}
          style={[styles.input, textStyle]}
        />
        {showClearIcon && text !== '' && (
          <TrackedTouchable {...keyboard.keepOpen} accessibilityLabel={t('清空')} hitSlop={HITSLOP} onPress={clear}>
            <IconFont name="remove" size={18} color="#A5B0BB" />
          </TrackedTouchable>
        )}
      </View>
      {!hideCancel && text !== '' && (
        <TrackedTouchable onPress={cancel} style={styles.cancel}>
          <Text style={styles.cancelText}>{cancelText ?? t('取消')}</Text>
        </TrackedTouchable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center' },
  field: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 20,
    backgroundColor: '#F2F4F6',
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: TITLE_COLOR, fontSize: 15 },
  cancel: { height: 40, justifyContent: 'center', paddingLeft: 12 },
  cancelText: { color: SECONDARY_COLOR, fontSize: 15 },
})
