/*
 * Walks the user through the calibration of one slot, with a card for each pulse that the service
 * gives. Each card sends its pulse to the dispenser and takes the weight read from the scale;
 * submitting sends the pulses with the weights and then leaves the screen. The cards hold nothing
 * themselves: pulses, typed weights and what has been dropped live in `shots`. Shooting has an
 * action of its own, while submitting and restoring share another, which locks the page.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Text } from '@/components/basics/Text'
import { LINK_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { TextInput } from '@/components/forms/TextInput'
import { askBeforeRepeat } from '@/components/hooks/askBeforeRepeat'
import { useAction } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { useHeaderAction } from '@/components/page/useHeaderAction'
import { askBefore } from '@/components/popups/askUser'
import { goBack, type ScreenProps } from '@/core/navigation'
import { tip, toast } from '@/core/popup'
import type { Translated } from '@/core/translated'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { cbtDvy, cbtSn as sendShot, getPulseArray, resumeCbt } from '@/services/dispenser'

import { CalibrateTip } from './CalibrateTip'
import { gramsOf, isTipDue, noteTipRead } from './calibration'
import { DARK, useDarkHeader } from './darkPage'

/** `value` is the weight as typed. */
type Shot = { pulse: number; dropped: boolean; value: string }

const ask = (title: Translated, message: Translated, yes: Translated, onPress: () => unknown) =>
  askBefore({
    title,
    message,
    yes: { title: yes, color: LINK_COLOR, onPress },
  })

/** A shot that may already be in the cup is not followed by another unasked: the two would be weighed as one. */
const cbtSn = (shot: Parameters<typeof sendShot>[0]) => askBeforeRepeat(`shot ${shot.deviceCgid} ${shot.slot}`, () => sendShot(shot))

/** Calibrates one slot: the dispenser delivers shots, and the user tells what each has weighed. */
export function DropCalibrate({ route: { params } }: ScreenProps<'DropCalibrate'>) {
  const { deviceCgid, slot, ingredientName } = params
  useDarkHeader()
  const [shots, setShots] = useState<Shot[]>([])
  const { data, emptyType, reload } = useLoad(getPulseArray, { deviceCgid, slot })
  // What was typed stays for as long as the pulses are the same, however often they are read.
  const pulses = data ?? []
  // Set while drawing, so that React draws again before cards with old pulses appear. It settles
  // after one round because the new shots carry the very pulses compared. With pulses 10 and 20
  // and no shots, "10,20" differs from "" and two blank cards are made; without data both sides
  // are "" and nothing happens.
  if (pulses.join() !== shots.map(({ pulse }) => pulse).join()) setShots(pulses.map((pulse) => ({ pulse, dropped: false, value: '' })))
  // Works on the latest shots, so a weight typed while a shot is under way isn't overwritten when
  // that shot is marked as dropped.
  const change = (index: number, news: Partial<Shot>) =>
    setShots((last) => last.map((shot, at) => (at === index ? { ...shot, ...news } : shot)))

  const [showsTip, setShowsTip] = useState(false)
  // Starts hidden, so the tip doesn't flash up for those who have silenced it while the answer is
  // being read.
  useEffect(() => void isTipDue().then(setShowsTip), [])

  /** One shot at a time: they all fall into the same cup. */
  const shooting = useAction()
  const shoot = (index: number) =>
    shooting.run(async (wait) => {
      // Only code 0 counts as a shot. Another code leads to the question below, while a rejected
      // call leaves this function as an error and marks nothing.
      const isShot = await wait(cbtSn({ deviceCgid, slot, pulse: shots[index]!.pulse }).then(({ code }) => code === 0))
      if (isShot) {
        change(index, { dropped: true })
        return void tip(translate('已开始校准，请输入重量'))
      }
      // Empties the weights of all cards, not just of the failed one, but keeps `dropped`, so
      // cards that have had their shot still offer to repeat it. It runs only if the user agrees.
      const weighAgain = () => setShots((last) => last.map((shot) => ({ ...shot, value: '' })))
      ask(translate('校准失败'), translate('{{ingredientName}}精度校准失败', { ingredientName }), translate('重新校准'), weighAgain)
    })

  const { run, running } = useAction({ sends: true })
  const submit = () =>
    run(async (wait) => {
      // Takes the weights in the order of the cards, the same order in which the pulses are sent
      // below. Without a result nothing is sent, and the user is told to fill in all weights.
      const vol = gramsOf(shots.map(({ value }) => value))
      if (!vol) return void tip(translate('请完成所有重量填写'))
      await wait(cbtDvy({ deviceCgid, slot, pulse: shots.map(({ pulse }) => pulse), vol }))
      // The promise resolves when the toast closes, so the screen isn't left before the user has
      // seen it.
      await wait(new Promise<void>((onClose) => toast({ type: 'success', title: translate('校准成功'), duration: 1, onClose })))
      goBack()
    })

  const restore = () =>
    run(async (wait) => {
      await wait(resumeCbt({ deviceCgid, slots: [slot] }))
      // Emptying the list makes the next drawing build it anew from the pulses at hand, which
      // blanks weights and marks even if the pulses turn out the same. Should the reload bring
      // other pulses, the list is built once more.
      setShots([])
      void reload()
      tip(translate('恢复默认成功'))
    })
  const askToRestore = () =>
    ask(translate('温馨提示'), translate('将{{ingredientName}}精度校准公式恢复为默认值', { ingredientName }), translate('确定'), restore)
  useHeaderAction(translate('恢复默认'), askToRestore, false, 'text')

  // Barred during a shot too, as its weight can't be known yet.
  const footer = <Button type="confirm" title={translate('提交')} disabled={!shots.length || shooting.running} onPress={submit} />
  // The index can serve as key because cards are never moved or removed one by one; the list is
  // only replaced as a whole. The tip closes once noteTipRead has resolved.
  return (
    <Page scrolls locked={running} background={DARK.page} contentStyle={styles.cards} footer={footer} footerStyle={styles.footer}>
      {!shots.length && <EmptyView type={emptyType} onReloadPress={reload} reloadTextStyle={styles.unit} />}
      {shots.map((shot, index) => (
        <ShotCard
          key={index}
          shot={shot}
          number={index + 1}
          isWaiting={shooting.running}
          onWeigh={(value) => change(index, { value })}
          onShoot={() => shoot(index)}
        />
      ))}
      <CalibrateTip visible={showsTip} onConfirm={(isSilenced) => noteTipRead(isSilenced).then(() => setShowsTip(false))} />
    </Page>
  )
}

type CardProps = { shot: Shot; number: number; isWaiting: boolean; onWeigh: (value: string) => void; onShoot: () => Promise<unknown> }

/**
 * `isWaiting` comes from the one shooting action, so a shot from any card bars the buttons of all,
 * while weights can still be typed. A dropped shot may be repeated: its button changes its words
 * and fades, but stays usable.
 */
const ShotCard = ({ shot: { dropped, value }, number, isWaiting, onWeigh, onShoot }: CardProps) => (
  <View role="listitem" style={styles.card}>
    <Text style={styles.title}>{joinPieces(translate('第'), number, translate('次投料'))}</Text>
    <View style={styles.row}>
      <View style={styles.field}>
        <TextInput
          value={value}
          inputMode="decimal"
          placeholder={translate('输入克数...')}
          placeholderTextColor={DARK.faint}
          onChangeText={onWeigh}
          style={styles.input}
        />
        <Text style={styles.unit}>{translate('克')}</Text>
      </View>
      <Button
        title={translate(dropped ? '重新投料' : '开始投料')}
        hitSlop={0}
        disabled={isWaiting}
        onPress={onShoot}
        wrapperStyle={[styles.shoot, dropped && styles.shot]}
        textStyle={[styles.shootText, dropped && styles.shotText]}
      />
    </View>
  </View>
)

/**
 * `maxWidth` keeps a long translated label from squeezing the weight field, and `minWidth: 0` lets
 * the input shrink within it. `shot` and `shotText` override colours of the styles they follow.
 */
const styles = StyleSheet.create({
  cards: { gap: 10, padding: 12 },
  footer: { borderTopColor: DARK.key, backgroundColor: DARK.page },
  card: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: DARK.panel },
  title: { color: '#fff', fontSize: 15, fontWeight: '500' },
  row: { flexDirection: 'row', gap: 10 },
  field: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: DARK.page,
  },
  input: { flex: 1, minWidth: 0, height: 44, padding: 0, color: '#fff', fontSize: 16 },
  unit: { color: DARK.faint, fontSize: 14 },
  shoot: {
    minWidth: 104,
    maxWidth: '42%',
    height: 44,
    borderWidth: 1,
    borderColor: DARK.blue,
    borderRadius: 8,
    backgroundColor: 'transparent',
  },
  shootText: { color: DARK.blue, fontSize: 14 },
  shot: { borderColor: DARK.key, backgroundColor: DARK.key },
  shotText: { color: DARK.faint },
})
