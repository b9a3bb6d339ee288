/*
 * Shows a merchant's quota account in two tabs, one for runs and one for duration packages. Each
 * tab loads its own sums, draws them as tiles and lists entries that lead to further screens. The
 * runs tab also hosts the automatic assignment, which makes the tiles reload after a save. The
 * packages tab starts an assignment: a package is picked in a sheet and handed to the device
 * selection. Entries and the assign button go through `withMerchant`, so without a merchant they
 * show a tip instead.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, ACCENT_TINT_COLOR, CARD, HINT_COLOR, SECONDARY_COLOR, TEXT_COLOR, WIDTH } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { ItemTouchView } from '@/components/forms/ItemTouchView'
import { type Loaded, useLoad } from '@/components/hooks/useLoad'
import { useRight } from '@/components/hooks/useRight'
import { CustomHeader } from '@/components/page/CustomHeader'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { renderTabBar } from '@/components/page/renderTabBar'
import { Auth } from '@/core/auth'
import { Failure } from '@/core/Failure'
import { navigate } from '@/core/navigation'
import { dispatch, getState } from '@/core/state'
import { isChinese, translate } from '@/i18n/translate'
import { TabView } from '@/platform/views/TabView'
import { getMerchantAssetsSumReport } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { cardsStyle } from '../CardList'
import { AllocateTimeActionSheet } from '../shared/AllocateTimeActionSheet'
import { AutoAssign } from './AutoAssign'
import { withMerchant } from './withMerchant'

/**
 * Also used to centre the mark under its tab, which is half of `WIDTH` wide: with a `WIDTH` of 360
 * the margin is (180 - 70) / 2 = 55.
 */
const MARK_WIDTH = 70

/**
 * The tabs are told apart by route key, and any key other than 'count' draws the packages, so a
 * third route needs a branch of its own in `renderScene`.
 */
export function RunAccreditAccount() {
  const [index, setIndex] = useState(0)
  const routes = [
    { key: 'count', title: translate('运行授权次数') },
    { key: 'time', title: translate('运行授权时长') },
  ]
  return (
    <View style={styles.screen}>
      <CustomHeader title={translate('设备运行授权')} titleStyle={{ fontSize: isChinese() ? 16 : 12 }}>
        <Authorization auth={Auth.购买记录}>
          <TrackedTouchable onPress={() => navigate('OrderList')} style={styles.link}>
            <Text numberOfLines={2} style={[styles.linkText, { fontSize: isChinese() ? 15 : 12 }]}>
              {translate('购买记录')}
            </Text>
          </TrackedTouchable>
        </Authorization>
      </CustomHeader>
      <Authorization auth={Auth.运行授权账户}>
        <TrackedTouchable track={{ eventName: translate('运行服务商城') }} onPress={() => navigate('ServiceMall')} style={styles.banner}>
          <Picture source={require('@/assets/pictures/service_mall.png')} style={styles.shop} />
          <Text style={styles.bannerText}>{translate('运行服务商城')}</Text>
          <Icon name="chevron-right" size={16} color={ACCENT_COLOR} />
        </TrackedTouchable>
      </Authorization>
      <TabView
        navigationState={{ index, routes }}
        onIndexChange={setIndex}
        renderTabBar={(props) => renderTabBar({ ...props, indicatorStyle: styles.mark })}
        renderScene={({ route }) => (route.key === 'count' ? <Runs /> : <Packages />)}
      />
    </View>
  )
}

/**
 * Bridges the store and `useLoad`: the model puts its answer into the state, and this returns it
 * from there as a promise's result.
 */
async function readAssets(merchantId: string) {
  // The dispatch reports failure by a falsy result, not by throwing. Turning that into a throw
  // lets `useLoad` see it; otherwise whatever the state held before would pass for a fresh answer.
  if (!(await dispatch({ type: 'runAccredit/assetsData', payload: merchantId }))) throw new Failure()
  return getState().runAccredit!.assetsData
}

/**
 * One load serves the tiles and, through `assets.reload`, the automatic assignment, whose save may
 * change these sums.
 */
function Runs() {
  const merchantId = useMerchantId()
  // The model has told why it failed.
  const assets = useLoad(readAssets, merchantId, { ready: Boolean(merchantId), onReturn: true, tell: 'quiet' })

  return (
    <Page scrolls contentStyle={cardsStyle}>
      <Tiles
        sums={assets}
        unit="次"
        labels={{ unassignedRunnableQuantity: '剩余未分配', assignedRunnableQuantity: '已分配未使用', arrearRunQuantity: '设备欠费' }}
      />
      <Authorization auth={Auth.设置自动分配}>
        <AutoAssign onSaved={assets.reload} />
      </Authorization>
      <View style={CARD}>
        <Entry label="次数账户操作记录" open={() => navigate('RunAccreditOperateRecords')} />
        <Entry label="次数账户明细" open={() => navigate('RunAccreditDetail', { from: 'account' })} />
      </View>
    </Page>
  )
}

function Packages() {
  const merchantId = useMerchantId()
  // `tell` is left at its default here, unlike in the runs tab, because the service is called
  // directly and no model reports the failure.
  const sums = useLoad(getMerchantAssetsSumReport, merchantId, { ready: Boolean(merchantId), onReturn: true })
  // Without this right the footer is `false` and no button is drawn, which leaves no way to open
  // the sheet.
  const mayAssign = useRight(Auth.批量分配时长)
  const [isChoosing, setChoosing] = useState(false)

  const button = (
    <Button type="linearGradient" title={translate('分配套餐')} onPress={() => withMerchant(merchantId, () => setChoosing(true))} />
  )
  return (
    <Page scrolls contentStyle={cardsStyle} footer={mayAssign && button}>
      <Tiles sums={sums} unit="份" labels={{ incomeAccum: '总入账套餐', expendAccum: '总出账套餐', balanceAccum: '剩余套餐' }} />
      <View style={CARD}>
        <Entry label="商家时长资产操作记录" open={() => navigate('TimeOperationRecord')} />
        <Entry label="商家套餐数据报表" open={() => navigate('PackageDataReport')} />
      </View>
      <AllocateTimeActionSheet
        visible={isChoosing}
        title={translate('选择套餐')}
        text={translate('下一步')}
        onCancel={() => setChoosing(false)}
        onConfirm={(sku) => {
          // Closed before leaving, so the sheet is not still open when the user comes back to this
          // page.
          setChoosing(false)
          navigate('SelectDevices', { sku })
        }}
      />
    </Page>
  )
}

/**
 * `Field` ties the two together: each sum that is named needs a label, and a label needs a sum of
 * the same name. Unit and labels are untranslated texts; `Tile` translates them.
 */
type TilesProps<Field extends string> = {
  sums: Loaded<Partial<Record<Field, number | null>> | null>
  unit: string
  labels: Record<Field, string>
}

/** What the server leaves out is 0; what it hasn't told yet shows as "--". */
function Tiles<Field extends string>({ sums: { data, failed, reload }, unit, labels }: TilesProps<Field>) {
  // Once there has been an answer, a failed reload keeps the tiles with their old figures.
  if (failed && data === undefined) return <EmptyView type="reload" onReloadPress={reload} style={styles.retry} />
  // The tiles stand in the order in which the caller wrote the labels. An answer of null counts as
  // told, so it gives 0 in each tile, while undefined gives "--".
  const fields = Object.keys(labels) as Field[]
  return (
    <View style={styles.tiles}>
      {fields.map((field) => (
        <Tile key={field} label={labels[field]} digits={data === undefined ? '--' : String(data?.[field] ?? 0)} unit={unit} />
      ))}
    </View>
  )
}

function Tile({ label, digits, unit }: { label: string; digits: string; unit: string }) {
  // Shrinks long figures so that three tiles fit side by side: "1234" gets 24, "12345" gets 20 and
  // "1234567" gets 18. The length counts characters, so a minus sign or a decimal point adds to
  // it. The line height is fixed in the styles, which keeps the tiles level whatever the size.
  const fontSize = digits.length >= 7 ? 18 : digits.length >= 5 ? 20 : 24
  return (
    <View role="group" aria-label={translate(label)} style={styles.tile}>
      <Text style={styles.tileLabel}>{translate(label)}</Text>
      <Text style={[styles.figure, { fontSize }]}>
        {digits}
        <Text style={styles.unit}> {translate(unit).trim()}</Text>
      </Text>
    </View>
  )
}

/**
 * Checks the merchant at the press, not when drawn, so the entry stays visible without one.
 */
function Entry({ label, open }: { label: string; open: () => void }) {
  const merchantId = useMerchantId()
  return <ItemTouchView leftText={translate(label)} onItemPress={() => withMerchant(merchantId, open)} />
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#fff' },
  link: { flexShrink: 1, justifyContent: 'center', paddingRight: 12 },
  linkText: { color: SECONDARY_COLOR, textAlign: 'right' },
  banner: {
    ...CARD,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginVertical: 8,
    marginHorizontal: 12,
    padding: 14,
    backgroundColor: ACCENT_TINT_COLOR,
  },
  shop: { width: 40, height: 40 },
  bannerText: { flex: 1, color: ACCENT_COLOR, fontSize: 17, fontWeight: 'bold' },
  mark: { width: MARK_WIDTH, height: 3, marginLeft: (WIDTH / 2 - MARK_WIDTH) / 2, borderRadius: 2, backgroundColor: ACCENT_COLOR },
  tiles: { flexDirection: 'row', gap: 8 },
  retry: { ...CARD, flex: 0, minHeight: 86, padding: 0 },
  tile: { ...CARD, flex: 1, justifyContent: 'space-between', gap: 8, paddingVertical: 16, paddingHorizontal: 6 },
  tileLabel: { color: SECONDARY_COLOR, fontSize: 13, textAlign: 'center' },
  figure: { color: TEXT_COLOR, fontWeight: 'bold', lineHeight: 30, textAlign: 'center' },
  unit: { color: HINT_COLOR, fontSize: 12, fontWeight: 'normal' },
})
