import { navigate } from '@/core/navigation'
import { actionSheet } from '@/core/popup'
import { translate } from '@/i18n/translate'

/** Offers the forms on which a spec is made field by field. Nothing calls it yet. */
export const showSpecOperations = () =>
  actionSheet({
    title: translate('选择操作'),
    buttons: [
      { title: translate('新建菜谱规格'), onPress: () => navigate('SpecCreate') },
      { title: translate('复制菜谱规格'), onPress: () => navigate('SpecCopy') },
      { title: translate('按系数转换菜谱规格'), onPress: () => navigate('SpecConvert') },
      { title: translate('从其他菜谱复制规格'), onPress: () => navigate('SelectFromRecipe') },
      { title: translate('取消') },
    ],
  })
