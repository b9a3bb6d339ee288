import { Text } from '@/components/basics/Text'
import { SECONDARY_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'

/** What a changed password must look like. */
export const PasswordRule = () => (
  <Text style={{ marginTop: 8, paddingHorizontal: 16, color: SECONDARY_COLOR, fontSize: 12, lineHeight: 18 }}>
    {translate('仅支持 8~20 位，至少包含 1 个大写字母、1 个小写字母和 1 个数字，可选特殊字符$@！%*#？&')}
  </Text>
)
