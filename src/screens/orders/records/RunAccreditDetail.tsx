/*
 * Lists run movements, either of the merchant's account or of one device, narrowed by month and by
 * type of operation. The route's `from` picks a side, and the side settles the title, the service
 * that is asked, the table of type names and the codes that count as losses. Both filter controls
 * write to one filter state through `narrow`; that state is spread into the query of
 * `usePagedList`, whose rows `Movement` draws.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { GAIN_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { usePagedList } from '@/components/lists/usePagedList'
import { Page } from '@/components/page/Page'
import { useTitle } from '@/components/page/useTitle'
import type { ScreenProps } from '@/core/navigation'
import { translate } from '@/i18n/translate'
import { queryDetailForDevice, queryOperationDetail, type RunQuantityDetail } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { CardList } from '../CardList'
import { timeText } from '../texts'
import { getNameByKey } from './operationTypes'
import { boundsOf, MonthControl, RecordFilters, TypeControl } from './RecordFilters'

/**
 * Joins the parameters of both services, so that one `usePagedList` call can serve either side.
 */
type Query = Parameters<typeof queryOperationDetail>[0] & Parameters<typeof queryDetailForDevice>[0]

/**
 * The type is held in two shapes: the device side fills `operationType` with one code, the account
 * side `operationTypes` with a list.
 */
type Filter = ReturnType<typeof boundsOf> & { operationType?: string; operationTypes?: string[] }

/** `losses` are the codes that take runs away from the side that is shown. */
const sides = {
  account: { title: '次数账户明细', service: queryOperationDetail, losses: [21, 12, 14] },
  device: { title: '设备运行明细', service: queryDetailForDevice, losses: [14, 22, 31, 32, 33] },
}

/** Every movement of runs on the merchant's account, or on one device. */
export function RunAccreditDetail({ route }: ScreenProps<'RunAccreditDetail'>) {
  const { from, deviceId } = route.params
  // Any origin but 'myDevices' falls to the account side.
  const side = from === 'myDevices' ? 'device' : 'account'
  useTitle(translate(sides[side].title))
  const [filter, setFilter] = useState<Filter>(() => boundsOf())
  // Pages count from 0. Because of the cast the compiler no longer checks that the fields suit the
  // chosen service, so a new filter field has to be matched to its side by hand.
  const rows = usePagedList<RunQuantityDetail, Query>(
    sides[side].service,
    { merchantId: useMerchantId(), deviceId, ...filter } as Omit<Query, 'page' | 'size'>,
    { initPage: 0 },
  )
  // Merges over the present filter, so a new month keeps the type and a new type keeps the month.
  // A field passed as undefined still overwrites the old one, which is how a type is cleared.
  const narrow = (fields: Partial<Filter>) => rows.asking(setFilter)({ ...filter, ...fields })

  const header = (
    <RecordFilters>
      <TypeControl
        type={side}
        onChange={(codes) => narrow(side === 'device' ? { operationType: codes?.[0] } : { operationTypes: codes })}
      />
      <MonthControl onChange={(month) => narrow(boundsOf(month))} />
    </RecordFilters>
  )
  return (
    <Page header={header}>
      <CardList
        rows={rows}
        emptyText={translate('暂无明细')}
        onEndReachedThreshold={0.1}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item }) => <Movement movement={item} side={side} />}
        contentContainerStyle={styles.list}
      />
    </Page>
  )
}

function Movement({ movement, side }: { movement: RunQuantityDetail; side: keyof typeof sides }) {
  // The sign depends on the side as well as on the code: 22 is '+' for the account but '-' for a
  // device, and 21 the other way round. A code that is not in `losses` shows as a gain.
  const isLoss = sides[side].losses.includes(movement.operationType)
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.name}>{getNameByKey(side, movement.operationType)}</Text>
        <Text style={styles.time}>{timeText(movement.operationTime)}</Text>
      </View>
      <Text style={[styles.runs, { color: isLoss ? TEXT_COLOR : GAIN_COLOR }]}>
        {isLoss ? '-' : '+'}
        {movement.operationRunQuantity}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  list: { gap: 1 },
  row: { minHeight: 66, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, backgroundColor: '#fff' },
  texts: { flex: 1, gap: 4 },
  name: { color: TEXT_COLOR, fontSize: 15 },
  time: { color: HINT_COLOR, fontSize: 12 },
  runs: { fontSize: 17, fontWeight: 'bold' },
})
