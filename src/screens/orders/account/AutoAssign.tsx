/*
 * Shows a row with a switch and opens a sheet in which a threshold and an amount are chosen from
 * the options the server offers. What the sheet marks is the loaded config with the user's unsaved
 * picks laid over it. The switch and the sheet's button both save through one path, which checks
 * for a merchant, sends the settings, takes them over locally and then reloads both this config
 * and the caller's data.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { NoticeBand } from '@/components/basics/NoticeBand'
import { Text } from '@/components/basics/Text'
import { CARD, CHEVRON_COLOR, HINT_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Switch } from '@/components/forms/Switch'
import { useAction, type Wait } from '@/components/hooks/useAction'
import { useLoad } from '@/components/hooks/useLoad'
import { EmptyView } from '@/components/page/EmptyView'
import { tip } from '@/core/popup'
import { track } from '@/core/track'
import { translate } from '@/i18n/translate'
import { type AutoAssignCfg, type AutoAssignSettings, getAutoAssignCfg, updateAutoAssignCfg } from '@/services/quotas'
import { useMerchantId } from '@/store/useMerchantId'

import { Choice, Choices } from '../Choice'
import { ChoiceSheet } from '../ChoiceSheet'
import { withMerchant } from './withMerchant'

/**
 * A setting the server has not saved falls back to the first option offered: no saved amount with
 * options 10 and 20 gives 10. A saved 0 is kept, because `??` skips only null and undefined.
 * Without a config both fields are undefined and no chip is marked.
 */
const savedIn = (config: AutoAssignCfg | null | undefined): AutoAssignSettings => ({
  assignQuantityPer: config?.assignQuantityPer ?? config?.assignQuantityPerOptional?.[0],
  runQuantityBalanceLowerThan: config?.runQuantityBalanceLowerThan ?? config?.runQuantityBalanceLowerThanOptional?.[0],
})

/** The switch and the settings by which the server tops up devices that run low. */
export function AutoAssign({ onSaved }: { onSaved: () => unknown }) {
  const merchantId = useMerchantId()
  const [isOpen, setOpen] = useState(false)
  // Holds only the fields touched since the last successful save, so an untouched one keeps
  // following the loaded config.
  const [picked, setPicked] = useState<AutoAssignSettings>({})
  const { data: config, failed, reload, accept } = useLoad(getAutoAssignCfg, merchantId, { ready: Boolean(merchantId) })
  const thresholds = config?.runQuantityBalanceLowerThanOptional ?? []
  const amounts = config?.assignQuantityPerOptional ?? []
  const selection = { ...savedIn(config), ...picked }

  const { run, running } = useAction({ cover: 'toast', title: translate('请求中') })
  // Takes a function rather than ready settings, so that reading them can be part of the running
  // action and its failure is handled in the same place.
  const save = (settings: (wait: Wait) => AutoAssignSettings | Promise<AutoAssignSettings>) =>
    withMerchant(merchantId, () =>
      run(async (wait) => {
        const sent = await settings(wait)
        // The sent values are accepted only once the server has taken them; a failed update leaves
        // the config as it was.
        await wait(updateAutoAssignCfg({ merchantId, ...sent }).then(() => accept(sent)))
        tip(translate('设置成功！'))
        await Promise.all([reload(), onSaved()])
        // Comes last, so the picks still cover the loaded values while the reload runs. If an
        // earlier step throws, the picks stay for another try.
        setPicked({})
      }),
    )
  // Sends `enable` with the amounts just read from the server, not with the picks in the sheet.
  const switchTo = (enable: boolean) => {
    track({ eventName: '运行次数自动分配' })
    // Somebody else may have set the amounts meanwhile.
    return save(async (wait) => ({ enable, ...savedIn(await wait(getAutoAssignCfg(merchantId))) }))
  }
  const saveSelection = () => {
    // The sheet closes without waiting for the save. After that a further press finds `isOpen`
    // false and sends nothing. `enable` is not part of what is sent here.
    if (isOpen) void save(() => selection)
    setOpen(false)
  }

  // Takes the place of the row only while there is no config at all; a failed reload over an
  // earlier answer leaves the row standing.
  if (failed && config === undefined) return <EmptyView type="reload" onReloadPress={reload} style={styles.retry} />
  // Without a merchant nothing is loaded, so the config stays undefined for good. That must not
  // count as loading, or the switch would spin endlessly instead of letting a press reach the tip
  // in `withMerchant`.
  const isUnknown = merchantId !== '' && config === undefined
  return (
    <View style={styles.row}>
      <Switch checked={Boolean(config?.enable)} loading={running || isUnknown} onChange={switchTo} />
      <Text style={styles.label}>{translate('自动分配')}</Text>
      <TrackedTouchable onPress={() => setOpen(true)} style={styles.settings}>
        <Text style={styles.settingsText}>{translate('设置')}</Text>
        <Icon name="chevron-right" size={14} color={CHEVRON_COLOR} />
      </TrackedTouchable>
      <ChoiceSheet
        show={isOpen}
        title={translate('运行次数自动分配')}
        notice={<NoticeBand text={translate('账户剩余次数不足自动分配次数时，分完为止')} />}
        button={{
          title: translate('确定'),
          disabled: isUnknown,
          track: { eventName: translate('修改运行次数分配') },
          onPress: saveSelection,
        }}
        onCancel={() => setOpen(false)}
      >
        <Choices caption={translate('当设备剩余次数低于')}>
          {thresholds.map((runs) => (
            <Choice
              key={runs}
              isChosen={runs === selection.runQuantityBalanceLowerThan}
              onPress={() => setPicked({ ...picked, runQuantityBalanceLowerThan: runs })}
            >
              {runs}
            </Choice>
          ))}
        </Choices>
        <Choices caption={translate('为设备自动分配')}>
          {amounts.map((runs) => (
            <Choice
              key={runs}
              isChosen={runs === selection.assignQuantityPer}
              onPress={() => setPicked({ ...picked, assignQuantityPer: runs })}
            >
              {runs}
              <Text style={styles.unit}> {translate('次').trim()}</Text>
            </Choice>
          ))}
        </Choices>
      </ChoiceSheet>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 16 },
  retry: { ...CARD, flex: 0, minHeight: 58, padding: 0 },
  label: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  settings: { height: 58, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  settingsText: { color: HINT_COLOR, fontSize: 14 },
  unit: { fontSize: 11 },
})
