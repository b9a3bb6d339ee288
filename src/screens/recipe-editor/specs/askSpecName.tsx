/*
 * Opens a dialog with a text field and passes the trimmed name on once it has been checked. The
 * typed text lives twice: the field keeps it as state to draw itself, and a plain variable of the
 * call keeps it for the confirm button. Each keystroke updates both, so the check reads the latest
 * text without the dialog being built again. A refused name shows a toast and gives the dialog
 * 'nohide' instead of the promise of a rename.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { HINT_COLOR, LINK_COLOR, MUTED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TextInput } from '@/components/forms/TextInput'
import { askBefore } from '@/components/popups/askUser'
import { toast } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { translate } from '@/i18n/translate'
import type { RecipeSpec } from '@/services/recipes/specs'

import { sectionStyles } from '../forms/SectionItem'
import { SPEC_NAME_MAX_LENGTH } from '../forms/specChecks'

/** Asks for another name for one of the `specs`; `onRename` gets one that is new and free. */
export function askSpecName(spec: RecipeSpec, specs: RecipeSpec[], onRename: (name: string) => Promise<unknown>) {
  // Starts as the current name, so confirming without typing compares equal below and renames
  // nothing.
  let text = spec.specName ?? ''
  const refuse = (title: Translated) => {
    toast({ type: 'failed', title, duration: 1 })
    return 'nohide'
  }
  const rename = () => {
    const name = text.trim()
    if (!name) return refuse(translate('规格名称不能为空'))
    // Comes after the check for emptiness, so a spec without a name can't be confirmed with an
    // empty field.
    if (text === spec.specName) return
    // The spec itself is left out by its id. Others are compared with the text both as typed and
    // trimmed, since a stored name may have spaces of its own: typing "A " clashes with another
    // spec called "A " as well as with one called "A".
    const isTaken = specs.some(({ specId, specName }) => specId !== spec.specId && (specName === text || specName === name))
    return isTaken ? refuse(translate('菜谱规格不允许同名')) : onRename(name)
  }
  askBefore({
    title: translate('编辑菜谱规格名称'),
    message: <CountedField first={text} onChange={(typed) => (text = typed)} />,
    maskClosable: false,
    backCancelable: false,
    style: styles.aboveKeyboard,
    yes: { title: translate('确认'), color: LINK_COLOR, onPress: rename },
  })
}

/**
 * `first` only seeds the state. `onChange` writes to a variable and causes no render, so the field
 * needs its own copy to show the text and its count.
 */
function CountedField({ first, onChange }: { first: string; onChange: (text: string) => void }) {
  const [text, setText] = useState(first)
  // Until the first keystroke, focusing selects the whole old name, so typing replaces it.
  // Afterwards a new focus leaves the text unselected, and a half-written name isn't overwritten
  // by accident.
  const [isTyped, setTyped] = useState(false)
  const type = (typed: string) => {
    setText(typed)
    setTyped(true)
    onChange(typed)
  }
  return (
    <View style={[sectionStyles.box, sectionStyles.row, styles.field]}>
      <TextInput
        autoFocus
        selectTextOnFocus={!isTyped}
        value={text}
        maxLength={SPEC_NAME_MAX_LENGTH}
        placeholder={translate('请填写规格名称…')}
        placeholderTextColor={MUTED_COLOR}
        onChangeText={type}
        style={[sectionStyles.input, styles.text]}
      />
      <Text style={styles.count}>{`${text.length}/${SPEC_NAME_MAX_LENGTH}`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  aboveKeyboard: { marginBottom: 200 },
  field: { marginTop: 18, marginHorizontal: 18 },
  text: { flex: 1, minWidth: 0, color: TEXT_COLOR, fontSize: 15 },
  count: { color: HINT_COLOR, fontSize: 13 },
})
