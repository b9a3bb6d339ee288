import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { CARD, HINT_COLOR, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { List } from '@/components/lists/List'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { RecipeCover } from '@/screens/recipes/shared/RecipeCover'
import { StatusIcon } from '@/screens/recipes/shared/StatusIcon'
import { buildBatchPurchaseTaskRecipes, type PurchaseTaskRecipe } from '@/screens/recipes/shared/taskProgress'

/** Which recipes a purchase has not added, and why. */
export const BatchPurchaseTaskDetail = ({ route }: ScreenProps<'BatchPurchaseTaskDetail'>) => (
  <Page header={<CustomHeader title={translate('查看任务详情')} />}>
    <List
      data={buildBatchPurchaseTaskRecipes(route.params.task)}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <Row recipe={item} />}
      ListEmptyComponent={<EmptyView />}
      contentContainerStyle={styles.rows}
    />
  </Page>
)

const Row = ({ recipe: { recipeName, recipeImage, combinationName, status, failureReason } }: { recipe: PurchaseTaskRecipe }) => (
  <View style={styles.card}>
    <RecipeCover recipe={{ recipeImage }} width={64} height={64} />
    <View style={styles.facts}>
      <Text style={styles.name}>{recipeName}</Text>
      {combinationName ? <Text style={styles.device}>{combinationName}</Text> : null}
      {failureReason ? <Text style={styles.reason}>{failureReason}</Text> : null}
    </View>
    <StatusIcon status={status} />
  </View>
)

const styles = StyleSheet.create({
  rows: { flexGrow: 1, paddingHorizontal: 12, paddingBottom: 12 },
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12, padding: 12 },
  facts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 15, fontWeight: 'bold' },
  device: { color: HINT_COLOR, fontSize: 12 },
  reason: { color: RED_COLOR, fontSize: 12 },
})
