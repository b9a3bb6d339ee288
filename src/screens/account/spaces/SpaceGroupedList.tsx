/*
 * Draws two titled groups of spaces, each row with logo, name, a note on the default space and a
 * checkbox where needed. It keeps no choice itself: the caller passes the selected id and hears of
 * presses through onPress. Both groups are drawn by SpaceGroup and differ in title, rows and
 * fallback logo, but only the merchants' group can show the loading icon, and only while neither
 * group has rows.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { Image, type ImageSourcePropType, ScrollView, StyleSheet, View } from 'react-native'

import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Text } from '@/components/basics/Text'
import { BORDER2_COLOR, HINT_COLOR, ONE_PIXEL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { Checkbox } from '@/components/forms/Checkbox'
import { usePictureUrl } from '@/components/hooks/usePictureUrl'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { JoinedSpaces, SpaceItem } from '@/services/spaces'

/**
 * The lists may be left out and then count as empty. The limit of height holds for each group by
 * itself, so two groups with 200 can take 400 and their headings.
 */
type Props = Partial<JoinedSpaces> & {
  /** Shows where spaces are to come; those that are there already stay. */
  loading?: boolean
  /** The id of the space that bears the mark. */
  selected?: string
  /** The others show that they can be marked. */
  showDisable?: boolean
  /** Of each group, whose rows then scroll. */
  maxHeight?: number
  /**
   * Called for the selected row and with showDisable too; the caller decides whether such a press
   * does anything.
   */
  onPress: (space: SpaceItem) => void
}

/** The spaces of merchants, and below them the user's own. */
export const SpaceGroupedList = ({ merchantSpaces = [], personalSpaces = [], loading, ...list }: Props) => (
  <View style={styles.groups}>
    <SpaceGroup
      {...list}
      title={translate('商家空间')}
      spaces={merchantSpaces}
      loading={loading && !merchantSpaces.length && !personalSpaces.length}
      fallbackLogo={require('@/assets/pictures/space_default.png')}
    />
    <SpaceGroup
      {...list}
      title={translate('个人空间')}
      spaces={personalSpaces}
      fallbackLogo={require('@/assets/pictures/space_personal.png')}
    />
  </View>
)

/**
 * Here loading means that the icon takes the place of the rows, so it is passed only when there
 * are none to keep.
 */
type GroupProps = Omit<Props, keyof JoinedSpaces> & { title: string; spaces: SpaceItem[]; fallbackLogo: ImageSourcePropType }

function SpaceGroup({ title, spaces, loading, selected, showDisable, maxHeight, fallbackLogo, onPress }: GroupProps) {
  // An empty group vanishes with its heading. With no merchant spaces and two personal ones, only
  // the personal group shows, even while loading.
  if (!loading && !spaces.length) return null
  // A plain View leaves scrolling to the page around it; a ScrollView is needed only where the
  // height is limited.
  const Rows = maxHeight ? ScrollView : View
  return (
    <View>
      <View style={styles.heading}>
        <LinearGradient colors={['#D5DAE000', '#D5DAE0']} start={left} end={right} style={styles.rule} />
        <Text style={styles.title}>{title}</Text>
        <LinearGradient colors={['#D5DAE0', '#D5DAE000']} start={left} end={right} style={styles.rule} />
      </View>
      {loading ? (
        <View style={styles.loading}>
          <LoadingIcon />
        </View>
      ) : (
        <Rows style={[styles.rows, { maxHeight }]}>
          {spaces.map((space, index) => (
            <SpaceRow
              key={space.code}
              space={space}
              fallbackLogo={fallbackLogo}
              isFirst={index === 0}
              isSelected={space.code === selected}
              showDisable={showDisable}
              onPress={() => onPress(space)}
            />
          ))}
        </Rows>
      )}
    </View>
  )
}

type RowProps = {
  space: SpaceItem
  fallbackLogo: ImageSourcePropType
  /**
   * The first row goes without the line that parts a row from the one above.
   */
  isFirst: boolean
  isSelected: boolean
  showDisable?: boolean
  onPress: () => void
}

/**
 * The whole row takes the press, and the checkbox only shows the state. Without showDisable, the
 * selected row alone has one; with it, the others show theirs unchecked.
 */
const SpaceRow = ({ space, fallbackLogo, isFirst, isSelected, showDisable, onPress }: RowProps) => (
  <TrackedPressable
    track={false}
    aria-selected={isSelected}
    onPress={onPress}
    style={({ pressed }) => [styles.row, !isFirst && styles.parted, pressed && styles.pressed]}
  >
    <SpaceLogo logo={space.logo} fallback={fallbackLogo} />
    <View style={styles.name}>
      <Text numberOfLines={2} style={styles.label}>
        {space.label}
      </Text>
      {space.isDefault && <Text style={styles.note}>{joinPieces('(', translate('默认'), ')')}</Text>}
    </View>
    {(isSelected || showDisable) && <Checkbox checked={isSelected} />}
  </TrackedPressable>
)

/**
 * Both points have the same y, so the gradients run level. The rules beside a title fade out away
 * from it.
 */
const left = { x: 0, y: 0 }
const right = { x: 1, y: 0 }

/**
 * A component of its own, so that the hook runs once for each logo. The fallback shows as long as
 * there is no address for the picture.
 */
function SpaceLogo({ logo, fallback }: { logo: SpaceItem['logo']; fallback: ImageSourcePropType }) {
  const uri = usePictureUrl(logo)
  return <Image source={uri ? { uri } : fallback} style={styles.logo} />
}

/**
 * The name may shrink and the note may not, so a long name wraps or is cut before "(默认)" loses
 * room.
 */
const styles = StyleSheet.create({
  groups: { gap: 20 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, marginBottom: 12 },
  rule: { width: 56, height: 1 },
  title: { color: SLATE_COLOR, fontSize: 14 },
  loading: { height: 100, alignItems: 'center', justifyContent: 'center' },
  rows: { borderRadius: 12, backgroundColor: '#fff' },
  row: { minHeight: 72, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  parted: { borderTopWidth: ONE_PIXEL, borderTopColor: BORDER2_COLOR },
  pressed: { opacity: 0.6 },
  logo: { width: 38, height: 38, borderRadius: 8, backgroundColor: '#F0F2F5' },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flexShrink: 1, color: TEXT_COLOR, fontSize: 16, lineHeight: 22 },
  note: { color: HINT_COLOR, fontSize: 13 },
})
