/*
 * Shows a panel with the merchant and personal spaces, lets the user mark one, and enters it on
 * confirmation. Opening the panel loads the lists through `useSpace`, and a press in the list only
 * changes local state. The mark is compared with the current space to decide what is highlighted
 * and whether the button works. Only `confirmSpace` makes the change: success closes the panel,
 * while a failure leaves it open with a toast.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { PAGE_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { EmptyView } from '@/components/page/EmptyView'
import { ModelContainer } from '@/components/popups/ModelContainer'
import { PanelHeader } from '@/components/popups/PanelHeader'
import { failureText } from '@/components/popups/showFailure'
import { EndedError } from '@/core/Failure'
import { toast } from '@/core/popup'
import { translate } from '@/i18n/translate'

import { enterSpace } from '../spaces/enterSpace'
import { SpaceGroupedList } from '../spaces/SpaceGroupedList'
import { useSpace } from '../spaces/useSpace'

/**
 * The parent owns the visibility. The panel merely asks to be closed, from its header, from the
 * mask or after a successful change.
 */
type Props = { show: boolean; onClose: () => void }

/** A panel at the top of the screen in which the user marks another space and changes to it. */
export function SpaceModal({ show, onClose }: Props) {
  const { merchantSpaces, personalSpaces, loading, spaceListError, run, currentSpace } = useSpace()
  const { run: runOnce, running } = useAction()
  /** Stays while the panel is closed, but not beyond the space in which it was marked. */
  const [marked, setMarked] = useState({ code: currentSpace, from: currentSpace })
  // With A current and B pressed, the mark is B from A, so B is selected. Once B has become
  // current, the mark's origin A no longer matches and the selection follows the current space.
  const selected = marked.from === currentSpace ? marked.code : currentSpace
  // Undefined while the selected code is in neither list, for instance before they have loaded.
  // The button is then disabled.
  const space = [...merchantSpaces, ...personalSpaces].find(({ code }) => code === selected)

  // The effect event calls the `run` of the latest render without making it a dependency. As a
  // dependency, a new `run` identity would load the lists again while the panel is open.
  const load = useEffectEvent(run)
  useEffect(() => {
    if (show) void load()
  }, [show])

  // The `!` relies on the button being disabled without a space, so any other caller needs its own
  // check. `tellFailure` hears only of a failed `enterSpace`, not of an error thrown by `onClose`.
  const confirmSpace = () => runOnce(() => enterSpace(space!.code, space!.spaceType).then(onClose, tellFailure))

  return (
    <ModelContainer
      visible={show}
      maskClosable
      onClose={onClose}
      maskStyle={styles.layer}
      wrapAnimationViewProps={{ enter: 'fadeIn', leave: 'fadeOut' }}
    >
      <View style={[styles.panel, { paddingTop: useSafeAreaInsets().top }]}>
        <PanelHeader title={translate('选择空间')} onClose={onClose} />
        <View style={styles.content}>
          <SpaceGroupedList
            merchantSpaces={merchantSpaces}
            personalSpaces={personalSpaces}
            loading={loading}
            selected={selected}
            maxHeight={groupHeight}
            onPress={({ code }) => setMarked({ code, from: currentSpace })}
          />
          {spaceListError && <EmptyView type="reload" onReloadPress={run} style={styles.retry} />}
          <View style={styles.footer}>
            <Button
              type="plain"
              track={false}
              wrapperStyle={{ flex: 1 }}
              title={translate('确定')}
              disabled={running || !space || selected === currentSpace}
              onPress={confirmSpace}
            />
          </View>
        </View>
      </View>
    </ModelContainer>
  )
}

/**
 * An `EndedError` passes without a word; any other failure is shown as a toast.
 */
function tellFailure(failure: unknown) {
  if (!(failure instanceof EndedError)) toast({ type: 'failed', title: failureText(failure), duration: 1 })
}

/** Two rows and a half, so that one sees that there are more. */
const groupHeight = 180

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-start', alignItems: 'stretch' },
  panel: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16, backgroundColor: PAGE_COLOR },
  content: { gap: 20, paddingTop: 4, paddingBottom: 16, paddingHorizontal: 16 },
  retry: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', padding: 0 },
  footer: { flexDirection: 'row' },
})
