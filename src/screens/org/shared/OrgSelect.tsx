import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { LoadingDots } from '@/components/basics/LoadingDots'
import { Text } from '@/components/basics/Text'
import { ACCENT_COLOR, BORDER_COLOR, ONE_PIXEL, SLATE_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { Button } from '@/components/buttons/Button'
import { CloseButton } from '@/components/buttons/CloseButton'
import { CheckLabel } from '@/components/forms/CheckLabel'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { isChinese, translate } from '@/i18n/translate'
import { fitText } from '@/platform/views/fitText'
import { useWindowHeight } from '@/platform/views/windowHeight'
import type { OrgNode, TreeHandler } from '@/store/TreeHandler'
import { useStore } from '@/store/useStore'

import { type OrgChoice, toggleBranch } from './orgChoice'
import { OrgTickTree } from './OrgTickTree'

type Props = {
  show: boolean
  /** What is chosen when the panel opens; other keys that come later replace the choice. */
  keys: string[]
  treeHandler?: TreeHandler
  /** Gets the chosen keys and the stores that they cover. */
  onConfirm: (keys: string[], stores: string[]) => void
  onClose: () => void
  /** One node at most; else any number, whose ticks run down the tree. */
  onlyOne?: boolean
  /** The one node can be given up again. */
  allowEmpty?: boolean
  /** Nodes that can't be chosen, beside those over which the user has no authority. */
  disabledOrgMap?: Record<string, true>
  isShowStoreNum?: boolean
  showSpace?: boolean
  onSelectSpace?: () => void
  loading?: boolean
}

/** A panel at the top of the screen in which organisations and stores are chosen from their tree. */
export const OrgSelect = ({ show, ...panel }: Props) => (
  <ModelContainer
    visible={show}
    maskClosable
    onClose={panel.onClose}
    maskStyle={styles.layer}
    wrapAnimationViewProps={{ enter: 'fadeIn', leave: 'fadeOut' }}
  >
    <Panel {...panel} />
  </ModelContainer>
)

function Panel({
  keys,
  treeHandler: tree,
  onConfirm,
  onlyOne = false,
  allowEmpty = false,
  disabledOrgMap = {},
  loading = false,
  ...header
}: Omit<Props, 'show'>) {
  const { onClose, isShowStoreNum } = header
  const [ticked, setTicked] = useTicks(keys)
  const deviceNums = new Map(useStore(({ org }) => org.appTreeDevices).map(({ orgId, deviceNum }) => [orgId, deviceNum]))

  const stores = onlyOne
    ? [...ticked].flatMap((key) => tree?.查找所有叶子节点(key) ?? [])
    : keysOf((tree?.所有节点 ?? []).filter(({ key, isLeaf }) => isLeaf && ticked.has(key)))
  const press = (key: string) => {
    if (!onlyOne) setTicked(toggleBranch(tree!, ticked, key))
    else if (!ticked.has(key)) setTicked(new Set([key]))
    else if (allowEmpty) setTicked(new Set())
  }

  return (
    <View style={[styles.panel, { height: (useWindowHeight() * 2) / 3, paddingTop: useSafeAreaInsets().top }]}>
      <Header treeHandler={tree} {...header} />
      {loading || !tree ? (
        <View style={styles.loading}>
          <LoadingDots />
        </View>
      ) : (
        <>
          <OrgTickTree
            hidesIdleBoxes
            treeHandler={tree}
            chosen={ticked}
            onPress={press}
            isDisabled={({ key, accountAuth }) => !accountAuth || disabledOrgMap[key] === true}
            noteOf={({ key }) => `（${translate('{{count}}台设备', { count: deviceNums.get(key) ?? 0 })}）`}
          />
          <View style={styles.footer}>
            {!onlyOne && <SelectAll tree={tree} count={ticked.size} onChange={setTicked} />}
            <Text numberOfLines={1} style={styles.count}>
              {ticked.size > 0 && (isShowStoreNum || !onlyOne) && countText(stores.length, onlyOne)}
            </Text>
            <Button
              title={translate('确定')}
              onPress={() => {
                // The tree may lack what was chosen once.
                onConfirm(
                  keysOf(tree.所有节点).filter((key) => ticked.has(key)),
                  stores,
                )
                onClose()
              }}
              wrapperStyle={styles.confirm}
            />
          </View>
        </>
      )}
    </View>
  )
}

type HeaderProps = Pick<Props, 'treeHandler' | 'onClose' | 'isShowStoreNum' | 'showSpace' | 'onSelectSpace'>

/** Stands apart from the ticks, so that none of them draws it anew. */
function Header({ treeHandler: tree, onClose, isShowStoreNum, showSpace, onSelectSpace }: HeaderProps) {
  const storeSum = tree?.所有节点.filter(({ isLeaf }) => isLeaf).length ?? 0
  return (
    <View style={styles.header}>
      <CloseButton color={TEXT_COLOR} onPress={onClose} />
      <View accessibilityRole="header" style={styles.heading}>
        <Text {...fitText} style={styles.title}>
          {translate('选择组织')}
        </Text>
        {isShowStoreNum && <Text style={styles.sum}>({translate('{{count}}个门店', { count: storeSum })})</Text>}
      </View>
      {showSpace && (
        <TrackedTouchable onPress={onSelectSpace} style={styles.space}>
          <Text style={styles.spaceText}>{translate('切换空间')}</Text>
        </TrackedTouchable>
      )}
    </View>
  )
}

const keysOf = (nodes: OrgNode[]) => nodes.map(({ key }) => key)

/** The ticks so far: the owner's keys, until the user changes them or the owner passes wholly other ones. */
function useTicks(keys: string[]) {
  const [own, setOwn] = useState<OrgChoice>()
  const [given, setGiven] = useState(keys)
  // Keys that have only lost or gained some come from a tree that was read again, and leave the user's ticks alone.
  if (keys.length && !keys.some((key) => given.includes(key))) {
    setGiven(keys)
    setOwn(undefined)
  }
  return [own ?? new Set(keys), setOwn] as const
}

type SelectAllProps = { tree: TreeHandler; count: number; onChange: (chosen: OrgChoice) => void }

function SelectAll({ tree, count, onChange }: SelectAllProps) {
  const own = keysOf(tree.所有节点.filter(({ accountAuth }) => accountAuth))
  const isAll = own.length > 0 && count === own.length
  return (
    <CheckLabel
      label={translate(count ? '已选' : '全选')}
      accessibilityLabel={translate('全选')}
      checked={isAll}
      onPress={() => onChange(new Set(isAll ? [] : own))}
      style={styles.all}
    />
  )
}

/** Only Chinese reads well when the line is put together from pieces. */
function countText(count: number, saysChosen: boolean): string {
  if (isChinese()) return `${saysChosen ? translate('已选') : ''}${translate('{{count}}个', { count })} ${translate('门店')}`
  return saysChosen ? translate('已选{{slot0}}家门店', { slot0: count }) : translate('{{count}}个门店', { count })
}

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-start', alignItems: 'stretch' },
  panel: { backgroundColor: '#fff' },
  header: { flexDirection: 'row', height: 48, alignItems: 'center' },
  heading: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 4 },
  title: { maxWidth: '100%', color: TEXT_COLOR, fontSize: 17, fontWeight: '500' },
  sum: { color: SLATE_COLOR, fontSize: 13 },
  space: { height: 48, justifyContent: 'center', paddingHorizontal: 16 },
  spaceText: { color: ACCENT_COLOR, fontSize: 14 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderTopWidth: ONE_PIXEL,
    borderTopColor: BORDER_COLOR,
  },
  all: { height: 44 },
  count: { flex: 1, color: TEXT_COLOR, fontSize: 15 },
  confirm: { height: 44, minWidth: 112 },
})
