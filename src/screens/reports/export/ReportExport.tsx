/*
 * Runs one export per visit, and again on request after a failure, and shows how far it has come.
 * `start` drives a `Progress` from processing through downloading to completed or failed, and the
 * page draws the part that fits the phase. The ref `isOpen` lets the running export ask whether
 * this screen still exists. Leaving during a run needs a confirmation.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon } from '@/components/basics/Icon'
import { LoadingIcon } from '@/components/basics/LoadingIcon'
import { Picture } from '@/components/basics/Picture'
import { Text } from '@/components/basics/Text'
import { HINT_COLOR, RED_COLOR, TEXT_COLOR } from '@/components/basics/theme'
import { Button } from '@/components/buttons/Button'
import { useAction } from '@/components/hooks/useAction'
import { CustomHeader } from '@/components/page/CustomHeader'
import { Page } from '@/components/page/Page'
import { askUser } from '@/components/popups/askUser'
import { momentText } from '@/core/dates'
import { goBack, type ScreenProps } from '@/core/navigation'
import { joinPieces } from '@/i18n/joinPieces'
import { translate } from '@/i18n/translate'

import { openExportedDirectory, openExportedFile } from './exportedFile'
import { exportReport, exportTitleOf } from './exportReport'

/**
 * Location and time exist in the completed phase alone, so they can't be read before there is a
 * file.
 */
type Progress = { phase: 'processing' | 'downloading' | 'failed' } | { phase: 'completed'; location: string; exportTime: string }

const formatExportDateTime = () => momentText(Date.now())

/** Exports a report as soon as it opens, and then offers the file. */
export function ReportExport({ route: { params } }: ScreenProps<'ReportExport'>) {
  // Begins as processing because the effect below starts the export on mount.
  const [progress, setProgress] = useState<Progress>({ phase: 'processing' })
  const { run } = useAction({ fallback: translate('导出失败') })
  /** Also while another screen, such as that of a pushed message, lies over this one. */
  const isOpen = useRef(true)

  const start = () =>
    run(async () => {
      // Taken before the export begins, so the time shown is that of the start and not of the
      // finished download.
      const exportTime = formatExportDateTime()
      // `isShown` reads the ref at the moment it is called; a plain boolean would stay at its
      // value from the start.
      const watcher = { isShown: () => isOpen.current, onDownload: () => setProgress({ phase: 'downloading' }) }
      const { location } = await exportReport(params, watcher).catch((failure) => {
        setProgress({ phase: 'failed' })
        // Thrown on so that the completed phase below is skipped and `run` gets to know of the
        // failure too.
        throw failure
      })
      setProgress({ phase: 'completed', location, exportTime })
    })
  // Lets the effect call `start` without naming it as a dependency; otherwise each render, with
  // its new `start`, would begin another export.
  const startAtOnce = useEffectEvent(start)
  useEffect(() => {
    // Set again here and not just by `useRef`: if React runs the effect a second time, as Strict
    // Mode does in development, the cleanup before it has left the ref false.
    isOpen.current = true
    void startAtOnce()
    return () => void (isOpen.current = false)
  }, [])
  const startAnew = () => {
    // `start` doesn't set this phase itself; without this line the failure and its button would
    // stay while the new export runs.
    setProgress({ phase: 'processing' })
    void start()
  }

  // TypeScript narrows `progress` through this constant, which lets the completed part below read
  // `location` and `exportTime`.
  const { phase } = progress
  const isRunning = phase === 'processing' || phase === 'downloading'
  const leave = async () => {
    const question = translate('请确认是否要退出中断当前报告导出，退出后，不再继续导出')
    // Asks during processing and downloading; after success or failure it goes back at once. Going
    // back removes the screen, the cleanup sets `isOpen` to false, and the export learns of it
    // through `isShown`.
    if (!isRunning || (await askUser(translate('温馨提示'), question, translate('确定')))) goBack()
  }
  return (
    <Page header={<CustomHeader title={translate('报告导出')} onBack={leave} />} background="#fff" scrolls contentStyle={styles.page}>
      <Picture source={require('@/assets/pictures/report_file.png')} style={styles.picture} />
      <Text style={styles.title}>{exportTitleOf(params)}</Text>
      {isRunning && (
        <View role="status" style={styles.busy}>
          <LoadingIcon size={20} color="#fff" />
          <Text style={styles.busyText}>{translate(phase === 'processing' ? '导出中，请稍后....' : '正在下载中，请稍后....')}</Text>
        </View>
      )}
      {phase === 'completed' && (
        <>
          <Text style={styles.time}>{joinPieces(translate('导出时间'), ':', progress.exportTime)}</Text>
          <View style={styles.buttons}>
            <Button type="confirm" title={translate('预览文件')} onPress={() => openExportedFile(progress.location)} />
            <Button type="ghost" title={translate('更多打开方式')} onPress={() => openExportedDirectory(progress.location)} />
          </View>
        </>
      )}
      {phase === 'failed' && (
        <>
          <View style={styles.failed}>
            <Icon name="warning" size={14} color={RED_COLOR} />
            <Text style={styles.failedText}>{translate('导出失败')}</Text>
          </View>
          <View style={styles.buttons}>
            <Button type="confirm" title={translate('重新导出')} onPress={startAnew} />
          </View>
        </>
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', gap: 12, paddingTop: 80, paddingBottom: 24, paddingHorizontal: 24 },
  picture: { width: 120, height: 120 },
  title: { color: TEXT_COLOR, fontSize: 17, fontWeight: '500', textAlign: 'center' },
  time: { color: HINT_COLOR, fontSize: 13, textAlign: 'center' },
  busy: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 32,
    paddingVertical: 14,
    paddingHorizontal: 20,
    borderRadius: 12,
    backgroundColor: TEXT_COLOR,
  },
  busyText: { flexShrink: 1, color: '#fff', fontSize: 14 },
  failed: {
    flexDirection: 'row',
    height: 26,
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: '#FFEDED',
  },
  failedText: { color: RED_COLOR, fontSize: 13 },
  buttons: { alignSelf: 'stretch', gap: 14, marginTop: 40, marginHorizontal: 16 },
})
