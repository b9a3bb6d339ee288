/*
 * Lets the user edit a list of named weights for one ingredient as a draft that reaches the opener
 * only through the `onSave` of the route. The screen owns the list, while each row sends back just
 * the fields that changed and the screen merges them by id. Saving first looks for a fault in the
 * whole draft, then hands the list over and goes back; a fault is shown as a tip and leaves the
 * screen open. Rows can be deleted only while adjusting is switched on.
 */
import { useState } from 'react'
import { LayoutAnimation, StyleSheet, View } from 'react-native'

import { IconFont } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { HITSLOP, LINK_COLOR, RED_COLOR, SECONDARY_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { IconButton } from '@/components/buttons/IconButton'
import { Page } from '@/components/page/Page'
import { useExitQuestion } from '@/components/page/useExitQuestion'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { confirmInput } from '@/components/popups/confirmInput'
import { isEqual } from '@/core/isEqual'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { isChinese, translate } from '@/i18n/translate'

import { AdjustButton } from '../forms/AdjustButton'
import { SectionHeading } from '../forms/SectionHeading'
import { SectionInput } from '../forms/SectionInput'
import { Chevron, sectionStyles } from '../forms/SectionItem'
import type { TasteVariant } from '../routes'
import { xmIngredientWeightRegExp } from '../shared/entryChecks'

/**
 * Counts on for as long as the module is loaded, so two tastes made in the same millisecond still
 * differ: their ids share the time and end in, say, _1 and _2. The ids are row keys and decide
 * which taste an edit reaches, so they must be distinct.
 */
let lastTaste = 0
const newTaste = (): TasteVariant => ({ id: `taste_${Date.now()}_${++lastTaste}` })

/**
 * Gives the first fault found, or undefined for a list that may be saved. A weight of 0 counts as
 * filled in, because only null and undefined are refused.
 */
function faultOf(tastes: TasteVariant[]): Translated | undefined {
  if (tastes.some(({ tasteName, weight }) => !tasteName || weight == null)) return translate('参数不可为空')
  // A set drops repeats: the names 辣, 甜, 辣 leave a set of 2 for 3 tastes, and 2 < 3 reports the
  // fault. Names were trimmed while typing, so a trailing space doesn't make a typed name
  // different.
  if (new Set(tastes.map(({ tasteName }) => tasteName)).size < tastes.length) return translate('口味名称不可重复')
}

/** The amounts of one ingredient for several tastes, handed back to whoever has opened it. */
export function TasteSetting({ route }: ScreenProps<'TasteSetting'>) {
  const { ingredientName = '', data, onSave } = route.params
  // The starting list, made once by the state initialiser; made anew on each render, the blank row
  // of an empty list would get another id every time.
  const [first] = useState(() => (data.length ? data : [newTaste()]))
  const [tastes, setTastes] = useState(first)
  const [isAdjusting, setAdjusting] = useState(false)

  const save = () => {
    const fault = faultOf(tastes)
    if (fault) return tipTop(fault)
    onSave(tastes)
    goBack()
  }
  // Compared with `data`, while the exit question below compares with `first`. When `data` is
  // empty, the blank starting row already differs from `data` but equals `first`, so going away
  // without having typed isn't taken for a change.
  useHeaderAction(translate('保存'), save, isEqual(tastes, data))
  useExitQuestion(!isEqual(tastes, first), save, { asksAtBackButton: false })

  // For changes that add or remove rows. LayoutAnimation applies to the next layout, so it has to
  // be set up before the state changes; typing in a row bypasses this and isn't animated.
  const rearrange = (next: TasteVariant[]) => {
    LayoutAnimation.easeInEaseOut()
    setTastes(next)
  }
  return (
    <Page scrolls background="#fff" contentStyle={sectionStyles.form}>
      <SectionHeading title={joinPieces(ingredientName, translate('口味设置'))} />
      {tastes.map((taste) => (
        <Taste
          key={taste.id}
          taste={taste}
          onChange={(fields) => setTastes((last) => last.map((other) => (other.id === taste.id ? { ...other, ...fields } : other)))}
          onDelete={isAdjusting ? () => rearrange(tastes.filter((other) => other !== taste)) : undefined}
        />
      ))}
      <View style={styles.buttons}>
        <IconButton title={translate('新增口味')} icon="add" iconColor={LINK_COLOR} onPress={() => rearrange([...tastes, newTaste()])} />
        <AdjustButton title="调整口味" isAdjusting={isAdjusting} onPress={() => setAdjusting(!isAdjusting)} />
      </View>
    </Page>
  )
}

type RowProps = { taste: TasteVariant; onChange: (fields: Partial<TasteVariant>) => void; onDelete?: () => void }

/**
 * `onDelete` is present only while adjusting, and its presence is what makes the delete icon
 * appear.
 */
function Taste({ taste: { tasteName = '', weight }, onChange, onDelete }: RowProps) {
  // The text as typed is kept apart from the trimmed name that the screen holds. If the field
  // showed the trimmed name, the space in "a b" would vanish as soon as it was typed. It is read
  // from the taste once; the id as row key keeps it with its taste when another row goes.
  const [text, setText] = useState(tasteName)
  const type = (typed: string) => {
    setText(typed)
    onChange({ tasteName: typed.trim() })
  }
  const askWeight = () =>
    confirmInput({
      title: translate('填写使用量'),
      type: 'weight',
      maxLength: 8,
      defaultValue: weight,
      weightRegExp: xmIngredientWeightRegExp,
      // The popup gives text, while a taste holds its weight as a number: "12.5" becomes 12.5.
      onConfirm: (typed) => onChange({ weight: Number(typed) }),
    })
  return (
    <View style={styles.row}>
      {onDelete && (
        <TrackedTouchable accessibilityLabel={translate('删除')} hitSlop={HITSLOP} onPress={onDelete}>
          <IconFont name="sort-delete" size={22} color={RED_COLOR} />
        </TrackedTouchable>
      )}
      <SectionInput
        noIcon
        title={translate('口味名称')}
        placeholder={translate('添加口味名称')}
        maxLength={16}
        textValue={text}
        onChangeTextValue={type}
        style={[styles.name, !isChinese() && styles.wholeLine]}
      />
      <TrackedTouchable onPress={askWeight} style={[sectionStyles.box, sectionStyles.row, styles.weight]}>
        <Text numberOfLines={1} style={[sectionStyles.value, weight == null && sectionStyles.missing]}>
          {weight ?? translate('使用量')}
        </Text>
        <Text style={styles.unit}>{translate('克')}</Text>
        <Chevron />
      </TrackedTouchable>
    </View>
  )
}

/**
 * Rows wrap: outside Chinese the name takes at least 85% of the line, which pushes the weight box
 * below it. In a row 360 wide that is 306 + 8 + 115 = 429, more than fits.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  name: { flex: 3 },
  wholeLine: { minWidth: '85%' },
  weight: { flex: 1, minWidth: 115, gap: 3, paddingHorizontal: 8 },
  unit: { color: SECONDARY_COLOR, fontSize: 15 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 10 },
})
