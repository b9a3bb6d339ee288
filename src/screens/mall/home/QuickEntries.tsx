import { StyleSheet, View } from 'react-native'

import { CARD } from '@/components/basics/theme'
import { EntryItem } from '@/components/buttons/EntryItem'
import { useAction } from '@/components/hooks/useAction'
import { Auth } from '@/core/auth'
import { Failure } from '@/core/Failure'
import { settings } from '@/core/settings'
import { isChinese, translate } from '@/i18n/translate'
import { wechat } from '@/platform/vendors/wechat'
import { useStore } from '@/store/useStore'

const allEntries = [
  { title: '菜谱烹饪', auth: Auth.首页快捷入口菜谱烹饪, routeName: 'CookRecord', icon: require('@/assets/pictures/entry_cook_record.png') },
  {
    title: '商家食材',
    auth: Auth.首页快捷入口商家食材,
    routeName: 'MyIngredientLibrary',
    icon: require('@/assets/pictures/entry_ingredients.png'),
  },
  {
    title: '调料保养',
    auth: Auth.首页快捷入口调料保养,
    routeName: 'SeasoningMaintain',
    icon: require('@/assets/pictures/entry_seasoning_upkeep.png'),
  },
  { title: '组织管理', auth: Auth.组织管理, routeName: 'OrgManage', icon: require('@/assets/pictures/entry_org.png') },
  { title: '在线商城', auth: Auth.首页快捷入口在线商城, routeName: 'WxApp', icon: require('@/assets/pictures/entry_mall.png') },
  { title: '在线学堂', auth: Auth.首页快捷入口, routeName: 'School', icon: require('@/assets/pictures/entry_school.png') },
] as const

/** The entries that the user may see. */
export function useQuickEntries() {
  const authList = useStore(({ app }) => app.authList)
  return authList.includes(Auth.首页快捷入口) ? allEntries.filter(({ auth }) => authList.includes(auth)) : []
}

export function QuickEntries({ entries }: { entries: ReturnType<typeof useQuickEntries> }) {
  const { run } = useAction()
  if (!entries.length) return null
  // Five titles fit on one line only in Chinese.
  const perLine = entries.length < 5 ? 4 : entries.length === 5 && isChinese() ? 5 : 3
  return (
    <View style={styles.card}>
      {entries.map(({ title, icon, routeName }) => (
        <EntryItem
          key={routeName}
          title={translate(title)}
          icon={icon}
          perLine={perLine}
          {...(routeName === 'WxApp' ? { onPress: () => void run(openMall) } : { routeName })}
        />
      ))}
    </View>
  )
}

async function openMall() {
  if (!(await wechat.isInstalled())) throw new Failure(translate('请先安装微信App'))
  await wechat.launchMiniProgram(settings.mallMiniProgramId)
}

const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', flexWrap: 'wrap', marginTop: 12, marginHorizontal: 15, paddingVertical: 6 },
})
