/*
 * Shows the state of a task's item as a picture for success or failure and as a turning spinner
 * for everything else.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, MUTED_COLOR } from '@/components/basics/theme'
import { translate } from '@/i18n/translate'
import { Turning } from '@/platform/views/Turning'

/**
 * `withText` affects only the spinner; the two pictures carry their meaning in a label instead.
 */
type Props = { status?: 'success' | 'error' | 'loading'; withText?: boolean }

/** How one item of a task stands. */
export function StatusIcon({ status, withText = false }: Props) {
  if (status === 'success')
    return <Picture source={require('@/assets/pictures/task_success.png')} label={translate('成功')} style={styles.mark} />
  if (status === 'error')
    return <Picture source={require('@/assets/pictures/task_error.png')} label={translate('失败')} style={styles.mark} />
  // Reached by 'loading' and by a missing status alike, so a caller that wants no icon for an
  // unknown state has to check before rendering, as `RecipeBlock` does for a recipe.
  return (
    <View style={styles.running}>
      <Turning period={900}>
        <Icon name="spinner-third" size={18} color={ACCENT_COLOR} />
      </Turning>
      {withText && <Text style={styles.text}>{translate('进行中')}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  mark: { width: 18, height: 18 },
  running: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { color: MUTED_COLOR, fontSize: 12 },
})
