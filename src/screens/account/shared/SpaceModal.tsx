import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { ModelContainer } from '@/components/popups/ModelContainer'
import { Icon } from '@/components/basics/Icon'
import { Text } from '@/components/basics/Text'
import { StatusBarHeight } from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useOneAtATime } from '@/components/hooks/useOneAtATime'
import { toast } from '@/core/popup'
import { EndedError } from '@/core/signIn'
import { translate } from '@/i18n/translate'

import { enterSpace } from '../spaces/enterSpace'
import { PlainButton } from '../spaces/PlainButton'
import { SpaceGroupedList } from '../spaces/SpaceGroupedList'
import { useSpace } from '../spaces/useSpace'

type Props = { show: boolean; onClose: () => void }

/** A panel at the top of the screen in which the user marks another space and changes to it. */
export function SpaceModal({ show, onClose }: Props) {
  const { merchantSpaces, personalSpaces, loading, run, currentSpace } = useSpace()
  const { run: runOnce, running } = useOneAtATime()
  /** Stays while the panel is closed, but not beyond the space in which it was marked. */
  const [marked, setMarked] = useState({ code: currentSpace, from: currentSpace })
  const selected = marked.from === currentSpace ? marked.code : currentSpace
  const space = [...merchantSpaces, ...personalSpaces].find(({ code }) => code === selected)

  const load = useEffectEvent(run)
  useEffect(() => {
    if (show) void load()
  }, [show])

  const confirmSpace = () =>
    void runOnce(async () => {
      try {
        await enterSpace(space!.code, space!.spaceType)
        onClose()
      } catch (failure) {
        if (failure instanceof EndedError) return
        toast({ type: 'failed', title: (failure as Error).message || translate('请求失败'), duration: 1 })
      }
    })

  return (
    <ModelContainer
      visible={show}
      maskClosable
      onClose={onClose}
      maskStyle={styles.layer}
      wrapAnimationViewProps={{ enter: 'fadeIn', leave: 'fadeOut' }}
    >
      <View style={styles.panel}>
        <View style={styles.header}>
          <TrackedTouchable accessibilityLabel={translate('关闭')} onPress={onClose} style={styles.close}>
            <Icon name="times" size={18} />
          </TrackedTouchable>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {translate('选择空间')}
          </Text>
        </View>
        <View style={styles.content}>
          <SpaceGroupedList
            merchantSpaces={merchantSpaces}
            personalSpaces={personalSpaces}
            loading={loading}
            selected={selected}
            maxHeight={groupHeight}
            onPress={({ code }) => setMarked({ code, from: currentSpace })}
          />
          <View style={styles.footer}>
            <PlainButton title={translate('确定')} disabled={running || !space || selected === currentSpace} onPress={confirmSpace} />
          </View>
        </View>
      </View>
    </ModelContainer>
  )
}

/** Two rows and a half, so that one sees that there are more. */
const groupHeight = 180

const styles = StyleSheet.create({
  layer: { justifyContent: 'flex-start', alignItems: 'stretch' },
  panel: { paddingTop: StatusBarHeight, borderBottomLeftRadius: 16, borderBottomRightRadius: 16, backgroundColor: '#F5F6F8' },
  header: { flexDirection: 'row', height: 48, alignItems: 'center' },
  close: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, paddingRight: 48, color: '#2C2F34', fontSize: 17, fontWeight: '500', textAlign: 'center' },
  content: { gap: 20, paddingTop: 4, paddingBottom: 16, paddingHorizontal: 16 },
  footer: { flexDirection: 'row' },
})
