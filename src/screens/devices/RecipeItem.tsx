/*
 * Draws one recipe of a device as a card, either plain or as a tick box over its whole area. In a
 * managed list the row also shows its pending change: badgeOf picks the mark on the cover and
 * EditButton the action that fits it. Both read the same from and isDel, so they have to judge
 * these in the same order. The row changes nothing itself but passes the recipe or its id to the
 * caller's callbacks.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BLUE_COLOR, CARD, GREEN_COLOR, HINT_COLOR, RED_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { joinPieces } from '@/i18n/joinPieces'
import { translate, useIsZH } from '@/i18n/translate'
import { RecipeCover } from '@/screens/recipes/shared/RecipeCover'
import type { DeviceRecipeFacts } from '@/services/deviceRecipes'
import type { ServerId } from '@/services/recipes/ServerId'

import type { StoveRow } from './shared/currentDevice'

/**
 * The fields of StoveRow are optional, so a row from a list that isn't managed needs none of them.
 */
type Row = DeviceRecipeFacts & Partial<StoveRow>
type Edit = (recipeId: ServerId) => void

type Props = {
  data: Row
  showDraftTag?: boolean
  /** The whole row is a tick box. */
  checkbox?: boolean
  /**
   * This and the next two props have an effect only together with checkbox; a plain card is
   * neither dimmed nor pressable.
   */
  checked?: boolean
  disabled?: boolean
  onChange?: (row: DeviceRecipeFacts) => void
  /** The row of a stove that is being managed: it shows what will happen to it, and a button to change that. */
  isOperate?: boolean
  /**
   * Just one of these three is offered at a time, chosen by EditButton from the state of the row.
   */
  onCancelAdd?: Edit
  onCancelDel?: Edit
  onDel?: Edit
}

/**
 * Turns the id into the string that a list wants as its key.
 */
export const recipeKey = ({ recipeId }: DeviceRecipeFacts) => String(recipeId)

/** A recipe in any list of a device. */
export const RecipeItem = memo(function RecipeItem(props: Props) {
  const { data, showDraftTag, checkbox, checked = false, disabled, onChange, isOperate } = props
  // Chinese text gets 12, other languages 10.
  const small = { fontSize: useIsZH() ? 12 : 10 }
  // Without any groups this is an empty text, which brings up the label for ungrouped recipes
  // below.
  const groups = (data.recipeGroups ?? []).map(({ groupName }) => groupName).join(' ')
  const badge = isOperate && badgeOf(data)
  // The cover gets a status made here, -1 with showDraftTag and 0 otherwise, so the caller alone
  // decides about the tag. A name may take any number of lines in a tick box but is cut after two
  // elsewhere.
  const content = (
    <>
      <View>
        <RecipeCover recipe={{ recipeImage: data.recipeImage, recipeStatus: showDraftTag ? -1 : 0 }} width={90} height={90} />
        {badge && <Text style={[styles.badge, { backgroundColor: badge.color }]}>{translate(badge.text)}</Text>}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={checkbox ? undefined : 2} style={styles.name}>
          {data.recipeName}
        </Text>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.groups, small]}>
            {groups ? joinPieces(translate('分组：'), groups) : translate('未分组')}
          </Text>
          <Text style={[styles.cuisine, small]}>{data.cuisineName}</Text>
        </View>
        <View style={[styles.line, styles.bottom]}>
          <Text numberOfLines={1} style={styles.combination}>
            {joinPieces(data.constantT ? translate('【温控】') : '', data.combinationName ?? '')}
          </Text>
          {isOperate && <EditButton {...props} />}
        </View>
      </View>
    </>
  )
  // A plain card is no touchable, which leaves the edit button as the only thing to press in a
  // managed row.
  if (!checkbox) {
    return (
      <View role="listitem" style={styles.card}>
        {content}
      </View>
    )
  }
  return (
    <View style={disabled && styles.disabled}>
      <TrackedTouchable
        accessibilityRole="checkbox"
        aria-checked={checked}
        disabled={disabled}
        onPress={() => onChange?.(data)}
        style={styles.card}
      >
        <Checkbox checked={checked} disabled={disabled} wrapperStyle={styles.tick} />
        {content}
      </TrackedTouchable>
    </View>
  )
})

/**
 * The first match wins: a row with from 'add' is marked as new even if isDel or hasNew is set as
 * well, and a deletion hides a new version. With none of them the result is falsy and no badge is
 * drawn.
 */
function badgeOf({ from, isDel, hasNew }: Row) {
  if (from === 'add') return { text: '新增', color: GREEN_COLOR }
  if (isDel) return { text: '待删除', color: RED_COLOR }
  return hasNew && { text: '新版本', color: BLUE_COLOR }
}

function EditButton({ data: { recipeId, from, isDel }, onCancelAdd, onCancelDel, onDel }: Props) {
  // A pending addition or deletion can be taken back; undo is falsy for any other row, one with a
  // new version included, and that row gets the delete button.
  const undo = from === 'add' ? { title: '取消添加', edit: onCancelAdd } : isDel && { title: '撤销删除', edit: onCancelDel }
  const { title, edit } = undo || { title: '删除', edit: onDel }
  // The missing undo also turns the button from an outline to solid red. A callback that wasn't
  // given makes the press do nothing.
  return (
    <TrackedTouchable hitSlop={8} onPress={() => edit?.(recipeId)} style={[styles.button, !undo && styles.delete]}>
      <Text style={[styles.buttonText, !undo && styles.deleteText]}>{translate(title)}</Text>
    </TrackedTouchable>
  )
}

/**
 * bottom takes up the free height above it, so the last line sits at the foot of the card however
 * short the name is.
 */
const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', gap: 10, marginTop: 10, marginHorizontal: 12, padding: 10 },
  disabled: { opacity: 0.6 },
  tick: { alignSelf: 'center' },
  badge: {
    position: 'absolute',
    maxWidth: 90,
    paddingHorizontal: 6,
    borderTopLeftRadius: 8,
    borderBottomRightRadius: 8,
    overflow: 'hidden',
    color: '#fff',
    fontSize: 10,
    lineHeight: 18,
  },
  texts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 15, lineHeight: 20, fontWeight: 'bold' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  groups: { flexShrink: 1, color: HINT_COLOR },
  cuisine: { color: HINT_COLOR },
  bottom: { marginTop: 'auto' },
  combination: { flex: 1, color: SECONDARY_COLOR, fontSize: 12 },
  button: { height: 28, justifyContent: 'center', paddingHorizontal: 12, borderWidth: 1, borderColor: ACCENT_COLOR, borderRadius: 14 },
  delete: { borderColor: RED_COLOR, backgroundColor: RED_COLOR },
  buttonText: { color: ACCENT_COLOR, fontSize: 12 },
  deleteText: { color: '#fff' },
})
