/*
 * Draws one run as a card in the list: name and status on the first line, size, product type and
 * any cancel note on the second, and the facts below. It holds no state; everything comes from the
 * task, and a tap hands that same task back.
 */
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Tag } from '@/components/basics/Tag'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Fact } from '@/components/lists/Facts'
import { translate } from '@/i18n/translate'
import type { CookTask } from '@/services/cookRecords'

import { CancelNote, RunStatus } from './RunStatus'
import { startText } from './runTexts'

/**
 * `onPress` receives the task, so the list can pass one function to all rows instead of making one
 * for each.
 */
type Props = { task: CookTask; showsStore: boolean; onPress: (task: CookTask) => void }

/**
 * An empty size or stove name falls back to a default label. The tag is chosen with `? :` because
 * `&&` would leave an empty string directly inside a `View`, where React Native expects text to be
 * wrapped. The store is left out if `showsStore` is false, as it is in a personal space.
 */
export const CookTaskRow = ({ task, showsStore, onPress }: Props) => (
  <TrackedTouchable onPress={() => onPress(task)} style={styles.card}>
    <View style={styles.line}>
      <Text numberOfLines={1} style={styles.name}>
        {task.recipeName}
      </Text>
      <RunStatus task={task} />
      <Icon name="chevron-right" size={12} color={CHEVRON_COLOR} />
    </View>
    <View style={[styles.line, styles.second]}>
      <View style={styles.kind}>
        <Text numberOfLines={1} style={styles.spec}>
          {task.specName || translate('默认规格')}
        </Text>
        {task.productTypeDesc ? <Tag look="kind" text={task.productTypeDesc} /> : null}
      </View>
      <CancelNote task={task} />
    </View>
    {showsStore && <Fact look="column" label={translate('所属门店')} value={task.storeName} />}
    <Fact look="column" label={translate('烹饪设备')} value={task.deviceAlias} />
    <Fact look="column" label={translate('产品名称')} value={task.productNameDesc} />
    <Fact look="column" label={translate('炉头')} value={task.stoveCodeName || translate('默认')} />
    <Fact look="column" label={translate('开始时间')} value={startText(task)} />
  </TrackedTouchable>
)

/**
 * `name` and `kind` take the free width and push the status and the note to the right. `spec` may
 * shrink, so a long size is cut off before it crowds out the tag.
 */
const styles = StyleSheet.create({
  card: { ...CARD, marginHorizontal: 12, marginTop: 10, paddingVertical: 12, paddingHorizontal: 14 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  second: { marginTop: 4, marginBottom: 8 },
  name: { flex: 1, marginRight: 8, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  kind: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  spec: { flexShrink: 1, color: SECONDARY_COLOR, fontSize: 13 },
})
