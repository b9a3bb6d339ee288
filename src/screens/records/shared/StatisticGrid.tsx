import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { CHEVRON_COLOR, FILL, SECONDARY_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import type { Loaded } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { confirm } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'

/** `label` and `tip` are source texts. */
export type StatisticItem = { label: string; num: number | string; tip: string; onPress?: () => void }

type Props = {
  cookData: StatisticItem[]
  /** Where the figures come from; until it has them there are none, and a failure offers a retry. */
  load: Pick<Loaded<unknown>, 'data' | 'emptyType' | 'reload'>
}

/** Figures on cards, three to a row, each with its explanation. */
export function StatisticGrid({ cookData, load: { data, emptyType, reload } }: Props) {
  const isKnown = data !== undefined || emptyType === 'empty'
  return (
    <>
      <View role="list" style={styles.grid}>
        {cookData.map((item, index) => (
          <Card key={item.label} item={isKnown ? item : { ...item, num: '--' }} isPale={!isKnown} endsRow={index % 3 === 2} />
        ))}
      </View>
      {!isKnown && emptyType === 'reload' && <EmptyView type="reload" onReloadPress={reload} style={styles.retry} />}
    </>
  )
}

function Card({ item, isPale, endsRow }: { item: StatisticItem; isPale: boolean; endsRow: boolean }) {
  const { num, tip, onPress } = item
  const label = translate(item.label)
  const explain = () => confirm({ title: translate('指标说明'), message: translate(tip), buttons: [{ title: translate('知道了') }] })
  // The button of the card lies behind its content, so that the one of the explanation is no button within a button.
  return (
    <View role="listitem" aria-label={label} style={[styles.card, !endsRow && styles.spaced]}>
      {onPress && (
        <TrackedTouchable accessibilityLabel={`${label} ${num}`} track={{ text: label }} onPress={onPress} style={styles.opener}>
          <Icon name="chevron-right" size={10} color={CHEVRON_COLOR} />
        </TrackedTouchable>
      )}
      <View pointerEvents="box-none" style={styles.line}>
        <View pointerEvents="none" style={styles.labelBox}>
          <Text style={styles.label}>{label}</Text>
        </View>
        <TrackedTouchable accessibilityLabel={translate('指标说明')} hitSlop={8} onPress={explain} style={styles.info}>
          <Icon name="info-circle" size={12} color={CHEVRON_COLOR} />
        </TrackedTouchable>
      </View>
      <View pointerEvents="none" style={onPress && styles.besideArrow}>
        <Text {...fitText} style={[styles.figure, isPale && styles.pale]}>
          {num}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 4 },
  retry: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', padding: 0 },
  card: {
    width: '32.5%',
    minHeight: 63,
    justifyContent: 'space-between',
    gap: 4,
    paddingVertical: 9,
    paddingLeft: 9,
    paddingRight: 5,
    borderRadius: 6,
    backgroundColor: '#F6F7FB',
  },
  // A little under the 1.25 % that would fill the row, or rounding could push the third card out of it.
  spaced: { marginRight: '1.2%' },
  opener: { ...FILL, alignItems: 'flex-end', justifyContent: 'flex-end', paddingRight: 5, paddingBottom: 16 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 3 },
  labelBox: { flexShrink: 1 },
  label: { color: SECONDARY_COLOR, fontSize: 11, lineHeight: 14 },
  info: { paddingTop: 1 },
  besideArrow: { marginRight: 11 },
  figure: { color: TEXT_COLOR, fontSize: 20, fontWeight: 'bold', lineHeight: 24 },
  pale: { color: '#D5D9E0' },
})
