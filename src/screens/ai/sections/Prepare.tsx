/*
 * Shows a text of lines as a list of cards and turns each change back into text for the parent.
 * The parent owns the text; `items` is a working copy that is rebuilt when the two no longer
 * agree. Sorting, adding and editing all go through `change`, which updates the copy and reports
 * the joined text together. Editing happens in a popup that outlives the render that opened it, so
 * it finds its item by object identity in the latest list.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { IconButton } from '@/components/buttons/IconButton'
import { TextInput } from '@/components/forms/TextInput'
import { SortableList } from '@/components/lists/SortableList'
import { askBefore } from '@/components/popups/askUser'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

type Props = {
  /** One preparation to a line. */
  text: string
  /**
   * Cards can't be opened, and the notice, the chevrons and the buttons are left out.
   */
  disabled: boolean
  onChange: (text: string) => void
  /** The chef has turned to the list. */
  onUse: () => void
}

/**
 * An object rather than a bare string, so that two preparations with the same words can still be
 * told apart.
 */
type Item = { value: string }

/**
 * Splitting '' gives one empty item, so the list is never without a card. "a\n" gives two items,
 * "a" and an empty one, which is how a newly added card survives the way through the text.
 */
const itemsOf = (text: string): Item[] => text.split('\n').map((value) => ({ value }))
/**
 * The inverse of `itemsOf`, as long as no value holds a line break of its own.
 */
const textOf = (items: Item[]) => items.map(({ value }) => value).join('\n')

/** The preparations as cards that can be edited, added, sorted and deleted. */
export function Prepare({ text, disabled, onChange, onUse }: Props) {
  const [isAdjusting, setAdjusting] = useState(false)
  // Kept untranslated, because it is also the tracked event's name, which so stays the same in
  // every language.
  const adjustLabel = isAdjusting ? '完成调整' : '调整备菜'

  // The items stay the same objects as long as the text does, so that an edit finds its item even after another change.
  const [items, setItems] = useState(() => itemsOf(text))
  // Setting state while rendering makes React render again at once, before the outdated cards
  // appear. After a change made here the texts agree once the parent has passed the new one back,
  // and the objects are kept.
  if (textOf(items) !== text) setItems(itemsOf(text))
  const latest = useRef(items)
  // Runs after every commit, so `latest` holds the items on screen and not those of a render that
  // was dropped.
  useLayoutEffect(() => {
    latest.current = items
  })

  function change(next: Item[]) {
    onUse()
    // With the last item gone, one empty item takes its place. It matches the '' reported below,
    // so the check during rendering finds nothing to rebuild.
    setItems(next.length ? next : itemsOf(''))
    onChange(textOf(next))
  }
  // Calls `onUse` on opening, and `change` calls it again on applying, so it has to bear repeated
  // calls.
  function edit(edited: Item) {
    onUse()
    // Reads `latest.current` only when the line is applied. If the item has been replaced
    // meanwhile, none matches and the list keeps its values.
    askForLine(edited.value, (value) => change(latest.current.map((item) => (item === edited ? { value } : item))))
  }

  return (
    <View style={styles.section}>
      {!disabled && <NoticeBand text={translate('每次生成步骤会重新生成备菜信息，请在保存前修改备菜处理以防修改内容被覆盖')} />}
      <ScrollView contentContainerStyle={styles.content}>
        <SortableList
          id="prepare"
          data={items}
          editable={isAdjusting}
          separatorHeight={15}
          // An empty text still is one item.
          shouldDeleteByItem={() => text !== ''}
          onSort={change}
          renderItem={(item, at) => (
            <TrackedTouchable disabled={disabled} onPress={() => edit(item)} style={styles.card}>
              <View style={styles.head}>
                <Text style={styles.title}>{joinPieces(`${at + 1}.`, translate('备菜处理'))}</Text>
                {!disabled && <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
              </View>
              <Text style={[styles.value, !item.value && styles.placeholder]}>
                {item.value || (disabled ? '' : translate('请填写内容'))}
              </Text>
            </TrackedTouchable>
          )}
        />
        {!disabled && (
          <View style={styles.buttons}>
            <IconButton title={translate('新增一条')} icon="add" onPress={() => change([...items, { value: '' }])} />
            <IconButton
              title={translate(adjustLabel)}
              icon="sort"
              editable={isAdjusting}
              track={{ eventName: adjustLabel }}
              onPress={() => {
                onUse()
                setAdjusting(!isAdjusting)
              }}
            />
          </View>
        )}
      </ScrollView>
    </View>
  )
}

/** The return key applies it, and what is pasted becomes one line. */
function askForLine(before: string, onApply: (line: string) => void) {
  // A plain variable will do: the field is uncontrolled and keeps its own text, so typing needs no
  // render.
  let typed = before
  // An untouched line reports nothing. Otherwise " a \n b " becomes "a b"; a break left inside
  // would split the card in two when the text is next read. An emptied line is applied as well and
  // leaves an empty card.
  const apply = () => void (typed !== before && onApply(typed.trim().replace(/\s*[\r\n]\s*/g, ' ')))
  const close = askBefore({
    title: translate('请填写内容'),
    maskClosable: false,
    style: styles.aboveKeyboard,
    message: (
      <TextInput
        autoFocus
        multiline
        blurOnSubmit
        enterKeyHint="done"
        aria-label={translate('备菜处理')}
        defaultValue={before}
        onChangeText={(next) => (typed = next)}
        onSubmitEditing={() => {
          apply()
          close()
        }}
        style={styles.input}
      />
    ),
    yes: { title: translate('确定'), onPress: apply },
  })
}

const styles = StyleSheet.create({
  section: { flex: 1, backgroundColor: PAGE_COLOR },
  content: { paddingTop: 5, paddingBottom: 16, paddingHorizontal: 12 },
  card: { ...CARD, minHeight: 76, gap: 6, paddingVertical: 14, paddingHorizontal: 16 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  value: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 20 },
  placeholder: { color: CHEVRON_COLOR },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 10, marginTop: 8 },
  aboveKeyboard: { marginBottom: 200 },
  input: {
    height: 104,
    marginTop: 20,
    marginHorizontal: 18,
    padding: 12,
    borderRadius: 8,
    backgroundColor: PAGE_COLOR,
    color: TEXT_COLOR,
    fontSize: 15,
    lineHeight: 20,
    textAlignVertical: 'top',
  },
})
