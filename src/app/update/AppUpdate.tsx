/*
 * Draws the dialog that offers a newer build and carries the update out: through Google Play, the
 * App Store, a browser or a package downloaded by the native Android module. A status picks the
 * buttons, and native download events move it from 'ready' through 'downloading' to 'install', or
 * back to 'ready' after a failure. The status is mirrored in a module variable, so that the
 * version check can leave a busy dialog alone. Showing the dialog also stores the offered task,
 * which a later start needs to report the installed update.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StatusBar, StyleSheet, View } from 'react-native'

import { Animation, CONSTANTS } from '@/components/basics/Animation'
import { Text } from '@/components/basics/Text'
import {
  DIALOG_BUTTON_COLOR,
  DIVIDER_COLOR,
  FILL,
  IS_ANDROID,
  IS_IOS,
  MASK_COLOR,
  ONE_PIXEL,
  SECONDARY_COLOR,
  SUBTITLE_COLOR,
  TITLE_COLOR,
  WIDTH,
} from '@/components/basics/theme'
import { TrackedTouchable } from '@/components/basics/Tracked'
import { useAction } from '@/components/hooks/useAction'
import { useBackButton } from '@/components/hooks/useBackButton'
import { IGNORE_BUILD, IGNORE_BUILD_TIME } from '@/core/constants'
import { isGooglePlayPackage, openURL } from '@/core/links'
import { overHttps } from '@/core/pictureUrl'
import { type PopupControl, tip } from '@/core/popup'
import { settings } from '@/core/settings'
import { dispatch } from '@/core/state'
import { Storage } from '@/core/storage'
import { translate } from '@/i18n/translate'
import { leaveApp } from '@/platform/device/backButton'
import { keyboard } from '@/platform/device/keyboard'
import { NativeAndroid } from '@/platform/vendors/nativeAndroid'
import { fitText } from '@/platform/views/fitText'
import { getNewDownloadUrl, type UpdateTask, UpgradeModeEnum } from '@/services/appRelease'
import { dataUnlessRefused } from '@/services/http/dataOf'

type Status = 'ready' | 'downloading' | 'install'

/**
 * Lives outside the component so that it can be read without a dialog at hand; 'ready' also stands
 * for no dialog at all.
 */
let shownStatus: Status = 'ready'

/** An open dialog downloads, or has a package to install. */
export const isUpdateUnderWay = () => shownStatus !== 'ready'

/**
 * Asks for the address anew on each press; an answer without one falls back to an empty string,
 * which the callers have to handle.
 */
const fetchAddress = async (task: UpdateTask): Promise<string> => {
  const answer = await getNewDownloadUrl({ resId: task.upgradeResId, source: task })
  return overHttps(dataUnlessRefused(answer)?.urlSign ?? '')
}

/** A package comes over HTTPS, or over whatever the business host itself speaks. */
const isSafe = (address: string) => {
  const scheme = settings.businessUrl.PROD.split('//')[0]
  return address.startsWith('https://') || address.startsWith(`${scheme}//`)
}

/**
 * Three steps, each the fallback of the one before: the store's own address, its web page, then a
 * tip to update by hand.
 */
const openGooglePlayUpdate = () =>
  openURL(settings.googlePlayUrl, () => {
    void openURL(settings.googlePlayWebUrl, () => tip(translate('请手动到 Google Play 更新')))
  })

function AppUpdateDialog({ task, onNext, showing, hide, destroy }: { task: UpdateTask; onNext?: () => void } & PopupControl) {
  const [status, setStatus] = useState<Status>('ready')
  const [progress, setProgress] = useState(0)
  const { run } = useAction()
  // Modes other than `Force` count as optional here, even unknown ones, which a check asked for by
  // the user can bring up.
  const forced = task.upgradeMode === UpgradeModeEnum.Force

  useEffect(() => {
    StatusBar.setBarStyle('dark-content')
    // Stored on showing, whatever the user then chooses, because the installed build runs in a new
    // process. There `checkUpdateSuccess` compares this build with the running one and reports the
    // task.
    dispatch({ type: 'app/updateState', payload: { update: { taskId: task.taskId, build: task.build } } })
    const subscription = NativeAndroid?.onEventReminderListener((event) => {
      // A progress of 0 matches none of the branches and changes nothing. A failure also resets
      // the progress, so that the buttons of 'ready' return and the next try counts from the
      // start.
      if (event.onDownloadSuccess) setStatus('install')
      else if (event.onDownloadFailed) {
        setStatus('ready')
        setProgress(0)
      } else if (event.progress) {
        setProgress(event.progress)
        setStatus('downloading')
      }
    })
    return () => subscription?.remove()
  }, [task])

  // The cleanup puts 'ready' back when the dialog goes away; otherwise silent offers would be held
  // off by a download that no dialog shows any more.
  useEffect(() => {
    shownStatus = status
    return () => void (shownStatus = 'ready')
  }, [status])

  // Returning true claims the press, so the back button cannot close the offer. It leaves the app
  // instead, except during a download, when it does nothing.
  useBackButton(() => {
    if (status !== 'downloading') leaveApp()
    return true
  })

  // Stores the build and the time, which the silent check reads back: build 163 stays quiet 11
  // hours later and is offered again after 13, while build 164 is offered at once. `onNext` is
  // called nowhere else in the dialog, so a start that waits behind a forced offer does not go on.
  async function postpone() {
    // A phone whose storage is full asks again soon.
    await Storage.set(IGNORE_BUILD, task.build)
      .then(() => Storage.set(IGNORE_BUILD_TIME, String(Date.now())))
      .catch(() => {})
    keyboard.dismiss()
    hide()
    onNext?.()
  }

  // The order of the cases matters: a Google Play package goes to its store before any address is
  // fetched, and iOS falls back to the App Store page when the address is empty. What is left
  // needs an address that passes `isSafe`.
  async function update() {
    if (IS_ANDROID && isGooglePlayPackage()) return openGooglePlayUpdate()
    const address = await fetchAddress(task)
    if (IS_IOS) return openURL(address || settings.appStoreUrl, () => tip(translate('请手动到 AppStore 更新')))
    if (!isSafe(address)) return void tip(translate('下载链接为空'))
    if (!NativeAndroid) return openURL(address)
    setProgress(0)
    // Set before the first native event arrives. The button of 'downloading' has no `onPress`, so
    // a second press cannot start the download twice.
    setStatus('downloading')
    NativeAndroid.startDownloadApk(address)
  }

  // Leaves the status at 'ready', so both buttons stay usable after the browser has opened.
  async function downloadInBrowser() {
    const address = await fetchAddress(task)
    if (isSafe(address)) await openURL(address)
    else tip(translate('下载链接为空'))
  }

  // An entry without `onPress` is drawn disabled. Titles serve as React keys, so they must differ
  // within one status. An optional offer gets "later" and "update"; a forced one gets "update",
  // plus the browser on Android outside Google Play.
  const buttons: Record<Status, { title: string; onPress?: () => unknown }[]> = {
    ready: [
      ...(forced ? [] : [{ title: translate('稍后再说'), onPress: postpone }]),
      { title: translate('立即更新'), onPress: update },
      ...(forced && IS_ANDROID && !isGooglePlayPackage() ? [{ title: translate('去浏览器下载'), onPress: downloadInBrowser }] : []),
    ],
    downloading: [{ title: translate('应用更新中 {{progress}}%', { progress }) }],
    install: [{ title: translate('安装应用'), onPress: () => NativeAndroid?.installApk() }],
  }
  // Line breaks inside an entry are removed, and entries left blank by that are dropped instead of
  // drawn as empty rows.
  const news = (task.updateInfo ?? []).map((line) => line.replace(/[\r\n]/g, '').trim()).filter(Boolean)

  // `onAnimationEnd` also runs after the entering animation, hence the test of `showing` before
  // the dialog is destroyed, 10 ms after it has left.
  return (
    <Animation showing={showing} enter={CONSTANTS.FADE_IN} leave={CONSTANTS.FADE_OUT} style={styles.backdrop}>
      <Animation
        showing={showing}
        enter={CONSTANTS.ZOOM_IN}
        leave={CONSTANTS.ZOOM_OUT}
        onAnimationEnd={() => void (showing || setTimeout(destroy, 10))}
        style={styles.card}
      >
        <Text {...fitText} style={styles.title}>
          {translate('发现新版本 V{{version}}', { version: task.version })}
        </Text>
        <Text style={styles.heading}>{translate('更新内容')}</Text>
        <ScrollView style={styles.news}>
          {news.map((line, index) => (
            <Text key={index} style={styles.line}>
              {line}
            </Text>
          ))}
        </ScrollView>
        <View style={styles.buttons}>
          {buttons[status].map(({ title, onPress }, index) => (
            <TrackedTouchable
              key={title}
              disabled={!onPress}
              onPress={() => onPress && void run(onPress).catch(() => {})}
              style={[styles.button, index > 0 && styles.divided]}
            >
              <Text numberOfLines={2} style={[styles.label, !onPress && styles.disabled]}>
                {title}
              </Text>
            </TrackedTouchable>
          ))}
        </View>
      </Animation>
    </Animation>
  )
}

/** The offer of a newer build, above everything else. */
export const AppUpdate = { kind: 'AppUpdate', component: AppUpdateDialog }

const styles = StyleSheet.create({
  backdrop: { ...FILL, alignItems: 'center', justifyContent: 'center', backgroundColor: MASK_COLOR },
  card: { width: WIDTH - 48, borderRadius: 16, backgroundColor: '#fff' },
  title: { marginTop: 24, marginHorizontal: 20, color: TITLE_COLOR, fontSize: 18, fontWeight: 'bold', textAlign: 'center' },
  heading: { marginTop: 16, marginHorizontal: 20, color: TITLE_COLOR, fontSize: 15, fontWeight: '600' },
  news: { maxHeight: 220, marginTop: 8, marginBottom: 20, marginHorizontal: 20 },
  line: { color: SECONDARY_COLOR, fontSize: 14, lineHeight: 22 },
  buttons: { flexDirection: 'row', minHeight: 50, borderTopWidth: ONE_PIXEL, borderTopColor: DIVIDER_COLOR },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6 },
  divided: { borderLeftWidth: ONE_PIXEL, borderLeftColor: DIVIDER_COLOR },
  label: { color: DIALOG_BUTTON_COLOR, fontSize: 16, fontWeight: 'bold', textAlign: 'center' },
  disabled: { color: SUBTITLE_COLOR },
})
