/*
 * Lays out a wrapping row of shortcuts to the record screens, built from one constant table, with
 * each shortcut wrapped in the check of its own right.
 */
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { EntryItem } from '@/components/buttons/EntryItem'
import { Auth } from '@/core/auth'
import { translate } from '@/i18n/translate'

/**
 * Titles stay untranslated here and are translated on rendering, not once when the module loads.
 * `routeName` is also the React key, so it must be unique. `as const` keeps the route names as
 * literal types instead of plain strings.
 */
const entries = [
  { title: '菜谱烹饪', auth: Auth.烹饪记录, routeName: 'CookRecord', icon: require('@/assets/pictures/entry_cook_record.png') },
  { title: '锅保养', auth: Auth.烹饪记录, routeName: 'GuoMaintain', icon: require('@/assets/pictures/entry_wok_upkeep.png') },
  {
    title: '调料保养',
    auth: Auth.调料保养记录,
    routeName: 'SeasoningMaintain',
    icon: require('@/assets/pictures/entry_seasoning_upkeep.png'),
  },
  { title: '任务提醒', auth: Auth.任务提醒记录, routeName: 'MaintainRemindRecord', icon: require('@/assets/pictures/entry_reminder.png') },
] as const

/** The ways to what the devices have recorded. */
export const EntryGrid = () => (
  <View style={styles.grid}>
    {entries.map(({ title, auth, routeName, icon }) => (
      <Authorization key={routeName} auth={auth}>
        <EntryItem title={translate(title)} icon={icon} routeName={routeName} />
      </Authorization>
    ))}
  </View>
)

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 4 },
})
