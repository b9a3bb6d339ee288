/*
 * Draws the cards of the shop, one each for single runs, goods by duration and groups of packs,
 * and leads from them to the ServiceBuy screen. Quantities are held as text while they are edited
 * and go through checkQuantity when the user presses buy; packs are picked from a row and have no
 * quantity. PerRunCard keeps its own quantity, whereas the duration and pack cards take theirs
 * from the parent and report changes to it. Nothing is bought here: the choice travels on as route
 * parameters.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { Authorization } from '@/components/basics/Authorization'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, CARD, CHEVRON_COLOR, HINT_COLOR, PAGE_COLOR, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { TextInput } from '@/components/forms/TextInput'
import type { Loaded } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Auth } from '@/core/auth'
import { navigate } from '@/core/navigation'
import { tipTop } from '@/core/popup'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import type { GoodsBaseInfo, RunPack, RunServerGoods } from '@/services/orders'

import { Choice } from '../Choice'
import { type GoodsKind, GoodsPicture } from '../GoodsPicture'
import { runsText } from '../texts'
import { checkQuantity, stepQuantity } from './quantity'

/** Sells single runs; it can't until their price is known. */
export function PerRunCard({ base: { data: base, failed, reload } }: { base: Loaded<GoodsBaseInfo | null> }) {
  // Text, not a number, so the field can be empty or half typed in between.
  const [times, setTimes] = useState('1')
  // Gives the basic price the same shape as other goods, an id and a price, for the `selectedGood`
  // that ServiceBuy receives.
  const selectedGood = base && { goodsId: base.basicRunTimesGoodsId, goodsPrice: base.basicRunTimesGoodsPrice }
  // The order matters: without loaded goods the quantity isn't even checked, and a quantity that
  // fails the check stops the navigation.
  const buy = () => selectedGood && checkQuantity(times) && navigate('ServiceBuy', { type: 'count', selectedGood, times })
  const price = joinPieces(translate('基础定价：'), translate('元/每次', { slot0: selectedGood?.goodsPrice ?? '--' }))
  // The reload view appears only if there is no earlier data; after a failed repeat the card keeps
  // the price it has. The button is disabled on a missing price, not on a price of 0, as `== null`
  // matches just null and undefined.
  return (
    <View role="group" aria-label={translate('按次计费')} style={styles.card}>
      <Title kind="count" name={translate('按次计费')} price={price} />
      {failed && !base ? (
        <EmptyView type="reload" onReloadPress={reload} style={styles.retry} />
      ) : (
        <Authorization auth={Auth.购买授权次数}>
          <View style={styles.purchase}>
            <Stepper label={translate('购买次数')} text={times} onChange={setTimes} />
            <BuyButton
              disabled={selectedGood?.goodsPrice == null}
              onPress={buy}
              track={{ eventName: translate('去购买'), buyType: translate('按次') }}
            />
          </View>
        </Authorization>
      )}
    </View>
  )
}

/**
 * The parent owns `times`; the card shows it and hands each edit back through onChange, so a
 * parent that ignores onChange freezes the field.
 */
type DurationProps = { goods: RunServerGoods; times: string; onChange: (times: string) => void }

export function DurationCard({ goods, times, onChange }: DurationProps) {
  const buy = () => checkQuantity(times) && navigate('ServiceBuy', { type: 'time', selectedGood: goods, times })
  // A missing price or spec becomes an empty piece, so the word undefined can't get into the text.
  const price = joinPieces(translate('套餐定价：'), goods.goodsPrice ?? '', translate('元/'), goods.goodsSpecs ?? '')
  return (
    <View role="group" aria-label={goods.goodsName ?? ''} style={styles.card}>
      <Title kind="time" imageKey={goods.goodsImage} name={goods.goodsName} price={price} />
      <View style={styles.purchase}>
        <Stepper label={translate('购买份数')} text={times} onChange={onChange} />
        <BuyButton onPress={buy} track={{ eventName: '去购买', buyType: '按时长' }} />
      </View>
    </View>
  )
}

/** `selectedPkg` may be a pack of another group. */
type PackGroupProps = { group: RunServerGoods; selectedPkg?: RunPack; onSelect: (pack: RunPack) => void }

export function PackGroupCard({ group, selectedPkg, onSelect }: PackGroupProps) {
  // Looks the selection up in this group by id. With packs 11 and 12 here, a selected 12 finds the
  // second, while a selected 31 from another group finds nothing and no pack is marked. The result
  // is the group's own object, which is why the choices below can compare with `===`.
  const chosen = group.pkgGroup?.find(({ goodsId }) => goodsId === selectedPkg?.goodsId)
  // Sends `chosen`, not `selectedPkg`, so a pack of another group can't be bought under this one;
  // the user is asked to pick one instead.
  const buy = () =>
    chosen ? navigate('ServiceBuy', { type: 'pkg', selectedGood: group, selectedPkg: chosen }) : tipTop(translate('请选择充值包'))
  // Pressing the title opens the details and passes `selectedPkg` as it came, even if it belongs
  // to another group. The price text starts with a newline so that it stands beneath the runs.
  return (
    <View role="group" aria-label={group.goodsName ?? ''} style={styles.card}>
      <TrackedTouchable onPress={() => navigate('ServicePkgDetail', { id: group.goodsId, selectedPkg })}>
        <Title kind="pkg" imageKey={group.goodsImage} name={group.goodsName} />
      </TrackedTouchable>
      <ScrollView
        role="radiogroup"
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.packRow}
        contentContainerStyle={styles.packs}
      >
        {group.pkgGroup?.map((pack) => (
          <Choice key={pack.goodsId} isChosen={pack === chosen} onPress={() => onSelect(pack)} style={styles.pack}>
            <Text style={styles.runs}>{runsText(pack.goodsSpecs)}</Text>
            <Text style={styles.packPrice}>{`\n${translate('售价')} ${pack.goodsCurrentPrice ?? ''} ${translate('元')}`}</Text>
          </Choice>
        ))}
      </ScrollView>
      <Authorization auth={Auth.购买授权次数}>
        <BuyButton onPress={buy} track={{ eventName: translate('去购买'), buyType: translate('充值包') }} />
      </Authorization>
    </View>
  )
}

/** Without a price an arrow shows that a press leads on. */
const Title = ({ name, price, ...picture }: { kind: GoodsKind; imageKey?: string | null; name?: string | null; price?: string }) => (
  <View style={styles.title}>
    <GoodsPicture {...picture} size={36} />
    <Text numberOfLines={2} style={styles.name}>
      {name}
    </Text>
    {price ? <Text style={styles.price}>{price}</Text> : <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />}
  </View>
)

/**
 * The props are spread last, so a caller's wrapperStyle would replace this one, while the type
 * keeps callers from passing a title.
 */
const BuyButton = (props: Omit<Parameters<typeof Button>[0], 'title'>) => (
  <Button type="plain" title={translate('去购买')} wrapperStyle={styles.buy} {...props} />
)

/**
 * Holds no state: the two buttons and the typed text all go through onChange, and the new text
 * comes back as `text`. inputMode only chooses the keyboard and filters nothing, so pasted letters
 * can still arrive, and the buy handlers have to check the quantity.
 */
function Stepper({ label, text, onChange }: { label: string; text: string; onChange: (text: string) => void }) {
  // Builds either button from the sign of `by`, which sets the icon, the spoken label and the
  // direction of the step. Each press starts from the text of the latest render.
  const step = (by: 1 | -1) => (
    <TrackedTouchable accessibilityLabel={by > 0 ? '+' : '-'} onPress={() => onChange(stepQuantity(text, by))} style={styles.step}>
      <Icon name={by > 0 ? 'plus' : 'minus'} size={14} color={SECONDARY_COLOR} />
    </TrackedTouchable>
  )
  // A fragment, so that label and stepper become direct children of the caller's `purchase` row;
  // there the label's flex takes the spare width and pushes the stepper and the buy button to the
  // right.
  return (
    <>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.stepper}>
        {step(-1)}
        <TextInput
          aria-label={label}
          value={text}
          onChangeText={onChange}
          inputMode="numeric"
          maxLength={6}
          placeholder={translate('请输入')}
          placeholderTextColor={HINT_COLOR}
          style={styles.field}
        />
        {step(1)}
      </View>
    </>
  )
}

/**
 * packRow's margin of -14 cancels the card's padding of 14, so packs scroll to the card's edges,
 * and the same 14 inside `packs` lines the first one up with the title. Change the three together.
 */
const styles = StyleSheet.create({
  card: { ...CARD, gap: 14, padding: 14 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  retry: { flex: 0, flexBasis: 'auto', padding: 0 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 16, fontWeight: 'bold' },
  price: { maxWidth: '55%', color: ACCENT_COLOR, fontSize: 13, textAlign: 'right' },
  purchase: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flex: 1, color: SECONDARY_COLOR, fontSize: 13 },
  stepper: { flexDirection: 'row', height: 36, borderRadius: 8, backgroundColor: PAGE_COLOR },
  step: { width: 34, alignItems: 'center', justifyContent: 'center' },
  field: { width: 58, padding: 0, color: TEXT_COLOR, fontSize: 15, textAlign: 'center' },
  buy: { alignSelf: 'flex-end', minWidth: 84, height: 36 },
  packRow: { marginHorizontal: -14 },
  packs: { gap: 8, paddingHorizontal: 14 },
  pack: { minWidth: 100, paddingHorizontal: 8 },
  runs: { fontSize: 16, fontWeight: 'bold' },
  packPrice: { fontSize: 12 },
})
