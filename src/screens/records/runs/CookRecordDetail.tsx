/*
 * Shows one run in two boxes: its facts above and the timeline of its steps below. The facts come
 * mostly from the task that the list passed along, so they are there at once, while copies, energy
 * and steps wait for `cookRecordDetail`. Until that answers, or if it fails, those places show a
 * dash or stay empty, and a cover lies over the page during loading. A failed load offers a button
 * that asks again.
 */
import { StyleSheet, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { TEXT_COLOR } from '@/components/basics/theme'
import { useLoad } from '@/components/hooks/useLoad'
import { Fact } from '@/components/lists/Facts'
import { EmptyView } from '@/components/page/EmptyView'
import { Page } from '@/components/page/Page'
import { LoadingCover } from '@/components/popups/PageLoadingView'
import { momentText } from '@/core/dates'
import type { ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'
import { useUnitSystem } from '@/screens/recipe-editor/shared/useUnitSystem'
import { cookRecordDetail } from '@/services/cookRecords'
import { useIsPersonalSpace } from '@/store/useIsPersonalSpace'

import { ModuleExternalBox } from '../shared/ModuleExternalBox'
import { ProcessStep } from './ProcessStep'
import { CancelNote, RunStatus } from './RunStatus'
import { cookedAmountText, durationText } from './runTexts'

/** One run: what its row in the list says of it, and what happened in it. */
export function CookRecordDetail({ route }: ScreenProps<'CookRecordDetail'>) {
  const task = route.params.infoData
  const { deviceCgid, merchantId, taskId } = task
  // The run is looked up by device, merchant and task together, all taken from the row that was
  // tapped.
  const { data: detail, loading, failed, reload } = useLoad(cookRecordDetail, { deviceCgid, merchantId, taskId }, { tell: 'top' })
  const isPersonal = useIsPersonalSpace()
  const unitSystem = useUnitSystem()
  // Without a detail all three are undefined, and the code below relies on that instead of
  // checking `detail` itself.
  const { specCopies, energyCost, cookProcess: steps } = detail ?? {}
  // Testing for a number keeps a use of 0 as a real figure. The dash means that the answer isn't
  // there; "未上传" appears once it has arrived without a figure.
  const energy =
    typeof energyCost === 'number' ? joinPieces(energyCost, translate('度-能耗')) : loading || failed ? '--' : translate('未上传')

  // The name takes the width that is left, so the status and its note keep to the right edge, one
  // below the other.
  const head = (
    <View style={styles.head}>
      <Picture source={require('@/assets/pictures/entry_cook_record.png')} style={styles.icon} />
      <Text accessibilityRole="header" style={styles.name}>
        {task.recipeName}
      </Text>
      <View style={styles.status}>
        <RunStatus task={task} />
        <CancelNote task={task} />
      </View>
    </View>
  )
  // `??` lets an empty version through as it is, whereas `||` replaces empty names by a default or
  // a dash; 0 copies also give a dash. The note for no content needs a loaded, empty list: while
  // loading or after a failure `steps` is undefined, so it can't appear beside the reload button.
  // The index will do as a key because the steps are only replaced as a whole, and the last step
  // is told so that its line ends there.
  return (
    <Page scrolls contentStyle={styles.content}>
      <ModuleExternalBox title={head}>
        <Fact look="column" label={translate('菜谱版本')} value={task.recipeVersion ?? '--'} />
        <Fact look="column" label={translate('规格')} value={task.specName || translate('默认规格')} />
        <Fact look="column" label={translate('烹饪量')} value={cookedAmountText(task.specValue, unitSystem)} />
        <Fact look="column" label={translate('烹饪份数')} value={specCopies ? joinPieces(specCopies, translate('份')) : '--'} />
        {!isPersonal && <Fact look="column" label={translate('所属门店')} value={task.storeName} />}
        <Fact look="column" label={translate('设备别名')} value={task.deviceAlias} />
        <Fact look="column" label={translate('产品类型')} value={task.productTypeDesc || '--'} />
        <Fact look="column" label={translate('产品名称')} value={task.productNameDesc || '--'} />
        <Fact look="column" label={translate('炉头')} value={task.stoveCodeName || translate('默认')} />
        <Fact look="column" label={translate('开始时间')} value={momentText(task.cookTime)} />
        <Fact look="column" label={translate('菜谱时长')} value={durationText(task.recipeTimeCost)} />
        <Fact look="column" label={translate('烹饪时长')} value={durationText(task.timeCost)} />
        <Fact look="column" label={translate('能耗')} value={energy} />
      </ModuleExternalBox>
      <ModuleExternalBox title={translate('烹饪过程明细')}>
        {failed && <EmptyView type="reload" onReloadPress={reload} style={styles.placeholder} />}
        {steps?.length === 0 && <EmptyView emptyText={translate('无内容')} style={styles.placeholder} />}
        <View role="list">
          {steps?.map((step, index) => (
            <ProcessStep key={index} step={step} unitSystem={unitSystem} isLast={index === steps.length - 1} />
          ))}
        </View>
      </ModuleExternalBox>
      {loading && <LoadingCover />}
    </Page>
  )
}

/**
 * `placeholder` keeps the empty view at the height of its content, as it sits inside a box and not
 * on a page of its own.
 */
const styles = StyleSheet.create({
  content: { paddingTop: 12 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  icon: { width: 24, height: 24 },
  name: { flex: 1, color: TEXT_COLOR, fontSize: 17, fontWeight: 'bold', lineHeight: 24 },
  status: { alignItems: 'flex-end' },
  placeholder: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
})
