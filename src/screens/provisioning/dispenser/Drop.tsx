/*
 * Lets the user pick seasonings, type an amount for them and send the list to the stove. One list
 * of lines carries it: a slot key adds to its end, the keypad changes what is there, and the
 * display and the hint are drawn from it. The message worked out from the same list bars
 * dispensing for as long as there is one. After a successful dispense the lines that were sent
 * leave the list.
 */
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { HighLightText } from '@/components/basics/HighLightText'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { LOSS_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import type { ScreenProps } from '@/core/navigation'
import { tipTop, toast } from '@/core/popup'
import { translate } from '@/i18n/translate'
import { drop, getIngredientList, type SeasoningSlot } from '@/services/dispenser'

import { DARK, useDarkHeader } from './darkPage'
import { type DispenseLine, hasLine, newLine, objectionTo, rangeMessageOf, withAmount, withKey } from './dispenseLines'
import { Keypad, SlotKeys } from './Keypad'

/** Puts seasonings and their grams together, as on a calculator, and has the stove dispense them. */
export function Drop({ route: { params } }: ScreenProps<'Drop'>) {
  const { deviceCgid } = params
  useDarkHeader()
  const { data: slots, failed, reload } = useLoad(getIngredientList, deviceCgid)
  const [lines, setLines] = useState<DispenseLine[]>([])
  const rangeMessage = rangeMessageOf(lines)

  // Presses may come faster than the screen is drawn, so each change starts from the one before it.
  const choose = (slot: SeasoningSlot) => {
    // The objection is looked for twice: here in the lines as drawn, for the message, and below in
    // the latest lines, for the decision. A press that comes before the redraw may therefore be
    // dropped without a message. Returning `last` itself spares a redraw.
    const objection = objectionTo(slot, lines)
    if (objection) tipTop(objection)
    setLines((last) => (objectionTo(slot, last) ? last : [...last, newLine(slot)]))
  }
  const type = (key: string) => {
    // The tip goes by the lines as drawn, the key by the latest ones, so a digit pressed right
    // after a slot is still applied to a list that has the new line in it.
    if (!lines.length) tipTop(translate('请先选择用料'))
    setLines((last) => withAmount(last, (amount) => withKey(amount, key)))
  }

  const { run, running } = useAction({ sends: true })
  const dispense = () =>
    !rangeMessage &&
    run(async (wait) => {
      // The list is fixed at the press: `lines` is that of the drawing the press came from, and
      // what is typed later isn't sent. Amounts are kept as text while typing and become numbers
      // only here, "12.5" turning into 12.5.
      const igreList = lines.map(({ igreCode, vol }) => ({ igreCode, vol: Number(vol) }))
      // The key holds deviceCgid, so that a dispense on one stove isn't taken for a repeat of one
      // on another. If this throws, the lines stay as they are for another try.
      await wait(askBeforeRepeat(`drop ${deviceCgid}`, () => drop({ deviceCgid, igreList })))
      toast({ type: 'success', title: translate('已投料'), duration: 1 })
      // Takes away what was sent and nothing else. If portions 1 and 2 were sent and 3 was added
      // meanwhile, 3 remains.
      setLines((last) => last.filter(({ portion }) => !lines.some((line) => line.portion === portion)))
    })

  // The reload view appears only when there are no slots to show; a failure with slots at hand
  // leaves the keys in place. Clearing the amount puts a new line for the same slot where the last
  // one was, and on an empty list both clearing keys do nothing. The banner lies over the top of
  // the page, so its coming and going doesn't move the keys under the user's finger.
  return (
    <Page background={DARK.page} contentStyle={styles.content}>
      <Display lines={lines} />
      <Hint lines={lines} />
      {failed && !slots ? (
        <EmptyView type="reload" onReloadPress={reload} reloadTextStyle={styles.faint} />
      ) : (
        <SlotKeys slots={slots ?? []} isChosen={(slot) => hasLine(lines, slot)} onPress={choose} />
      )}
      <Keypad
        onKey={type}
        onClearLine={() => setLines((last) => last.slice(0, -1))}
        onClearAmount={() => setLines((last) => [...last.slice(0, -1), ...last.slice(-1).map(newLine)])}
      >
        <Button
          title={translate('投料')}
          hitSlop={0}
          disabled={Boolean(rangeMessage)}
          aria-busy={running}
          onPress={dispense}
          wrapperStyle={[styles.dispense, running && styles.busy, rangeMessage ? styles.barred : undefined]}
          style={styles.dispenseBox}
          textStyle={[styles.dispenseText, rangeMessage ? styles.faint : undefined]}
        />
      </Keypad>
      {rangeMessage ? (
        <View role="alert" style={styles.banner}>
          <Icon name="warning" size={16} color="#fff" />
          <Text style={styles.bannerText}>{rangeMessage}</Text>
        </View>
      ) : null}
    </Page>
  )
}

/**
 * The last line is the bright one and those before it are dimmed. With no lines, a dimmed 0 stands
 * in. Lines are keyed by igreCode, so the list must not hold the same code twice.
 */
function Display({ lines }: { lines: DispenseLine[] }) {
  const scroller = useRef<ScrollView>(null)
  // Scrolling on each change of the content's size keeps the newest line in view once the list is
  // taller than its space.
  return (
    <ScrollView
      ref={scroller}
      role="list"
      onContentSizeChange={() => scroller.current?.scrollToEnd()}
      contentContainerStyle={styles.display}
    >
      {!lines.length && <Line name="" amount="0" isDimmed />}
      {lines.map(({ igreCode, igreName, vol }, index) => (
        <Line key={igreCode} name={igreName ?? ''} amount={vol} isDimmed={index < lines.length - 1} />
      ))}
    </ScrollView>
  )
}

const LONGEST_LARGE_LINE = 9

function Line({ name, amount, isDimmed }: { name: string; amount: string; isDimmed: boolean }) {
  // Counts characters of both texts, without the unit. A name of 5 with "12.5" makes 9 and stays
  // large; a name of 6 makes 10 and both sizes shrink.
  const isLong = name.length + amount.length > LONGEST_LARGE_LINE
  return (
    <View role="listitem" style={[styles.line, isDimmed && styles.dimmed]}>
      <Text numberOfLines={1} style={[styles.name, { fontSize: isLong ? 30 : 40 }]}>
        {name}
      </Text>
      <Text style={[styles.amount, { fontSize: isLong ? 35 : 48 }]}>
        {amount}
        <Text style={styles.unit}>g</Text>
      </Text>
    </View>
  )
}

function Hint({ lines }: { lines: DispenseLine[] }) {
  const [current, len] = [lines.at(-1), lines.length]
  // `??` and not `||`, so that a minimum of 0 is shown as 0 and only a missing limit as "--".
  const limits = { slot0: current?.igreName ?? '', slot1: current?.min ?? '--', slot2: current?.max ?? '--', len }
  const text = current ? translate('（{{slot0}}，最小值{{slot1}}克，最大值{{slot2}}克）已选 {{len}}种', limits) : translate('请选择调料')
  // The keyword is translated on its own and has to occur word for word in the translated
  // sentence, as "3种" does in "已选 3种"; a translation that words the two differently would lose the
  // highlight.
  return (
    <Text style={styles.hint}>
      <HighLightText text={text} keyword={translate('{{len}}种', { len })} highLightStyle={styles.count} />
    </Text>
  )
}

/**
 * `flexGrow` with `flex-end` sets a short list at the bottom of the display, next to the hint.
 * `barred` restores full opacity because it is applied after `busy`.
 */
const styles = StyleSheet.create({
  content: { gap: 8, paddingHorizontal: 12, paddingBottom: 12 },
  display: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 40, paddingHorizontal: 4 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  dimmed: { opacity: 0.4 },
  name: { flex: 1, color: '#fff' },
  amount: { color: '#fff', fontVariant: ['tabular-nums'] },
  unit: { fontSize: 24 },
  hint: { marginHorizontal: 4, marginBottom: 4, color: DARK.faint, fontSize: 13, textAlign: 'right' },
  count: { color: DARK.blue },
  dispense: { height: '100%', borderRadius: 12, backgroundColor: '#E76F4D' },
  dispenseBox: { paddingHorizontal: 4 },
  dispenseText: { fontSize: 20 },
  busy: { opacity: 0.6 },
  barred: { opacity: 1, backgroundColor: DARK.key },
  faint: { color: DARK.faint },
  banner: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 16,
    backgroundColor: LOSS_COLOR,
  },
  bannerText: { flex: 1, color: '#fff', fontSize: 14 },
})
