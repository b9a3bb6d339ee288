import type { Ref } from 'react'
import type { ImageStyle, StyleProp, ViewProps } from 'react-native'
import type { Route, TabViewProps } from 'react-native-tab-view'

/** What the adapters of both platforms offer alike. */

/** The TalkingData service; every call is a no-op where the package carries no such module. */
export type Analytics = {
  start(appKey: string, channel: string, custom?: string): void
  pageBegin(page: string): void
  pageEnd(page: string): void
  event(name: string, value: number, parameters: Record<string, unknown>): void
  login(accountId: string, profile: string): void
  updateProfile(profile: string): void
  setGlobalKey(name: string, value: string): void
}

/** The app's own module for the store channel, the orientation and files. A package may lack it, or single operations. */
export type NativeCustomModule = {
  getChannelId(): string
  lockToPortrait(): void
  lockToLandscapeLeft(): void
  downloadFileToPath(source: string, path: string): Promise<string>
  downloadFileToUri(source: string, folderUri: string, fileName: string): Promise<string>
  openFile(path: string): Promise<void>
  openFileDirectory(path: string): Promise<void>
  writeTextToCacheFile(fileName: string, text: string): Promise<string>
}

/** The phone's files: by the app's own module where it has the operation. A path may begin with "default://documents/". */
export type Files = Pick<
  NativeCustomModule,
  'downloadFileToPath' | 'downloadFileToUri' | 'openFile' | 'openFileDirectory' | 'writeTextToCacheFile'
> & {
  /** Rejects when the user cancels. */
  pickDirectory(): Promise<{ uri: string; name: string }>
  isDocumentPickerCancel(error: unknown): boolean
}

/** `scene` 0 is a chat. */
export type SharedWebpage = { title: string; description: string; webpageUrl: string; thumbImageUrl: string; scene: number }

export type DownloadEvent = { progress?: number; onDownloadSuccess?: unknown; onDownloadFailed?: unknown }

/**
 * The app's own Android module: package updates, uncaught exceptions, the location service. It alone brings the
 * permission REQUEST_INSTALL_PACKAGES.
 */
export type NativeAndroidModule = {
  startDownloadApk(address: string): void
  installApk(): void
  onEventReminderListener(listener: (event: DownloadEvent) => void): { remove(): void }
  enableTDReportUncaughtExceptions(): void
  isGpsEnable(): Promise<boolean>
  navigateLocationSetting(): void
}

/** The app's cloud-push module, which alone brings the permission POST_NOTIFICATIONS; absent where the package has none. */
export type PushManager = {
  initCloudPush(): void
  onAliyunPushMessageListener(listener: (message: unknown) => void): { remove(): void }
  onAliyunPushNotiListener(listener: (notification: unknown) => void): { remove(): void }
}

/** `platformHandler` is what the platform itself does with the error. */
export type UncaughtHandler = (error: unknown, isFatal: boolean, platformHandler: () => void) => void

export type PermissionName = 'camera' | 'photoLibrary' | 'bluetooth' | 'preciseLocation'

/** `denied` may be asked for again, `blocked` only changes in the phone's settings, `limited` opens a part of the photos. */
export type PermissionStatus = 'granted' | 'limited' | 'blocked' | 'denied' | 'unavailable'

/** What WeChat says to the question who its user is; `errCode` 0 comes with a one-time code. */
export type WeChatIdentity = { errCode: number; errStr?: string; code?: string; state?: string }

/** A picture on the phone; its size is 0 by 0 when the file holds none. */
export type Photo = { uri: string; name: string; type: string; width: number; height: number; bytes: number }

/** A file on the phone, as it is to be sent. */
export type LocalFile = { uri: string; name: string; type: string }

/** Pages side by side, turned by a swipe or by the tab strip that `renderTabBar` draws; `lazy` ones are made when first seen. */
export type TabPages<R extends Route> = Pick<
  TabViewProps<R>,
  'navigationState' | 'onIndexChange' | 'renderScene' | 'swipeEnabled' | 'animationEnabled' | 'style'
> & { renderTabBar: NonNullable<TabViewProps<R>['renderTabBar']>; lazy?: boolean }

export type PictureProps = {
  source: number | { uri: string }
  style?: StyleProp<
    Pick<
      ImageStyle,
      | 'position'
      | 'top'
      | 'width'
      | 'height'
      | 'aspectRatio'
      | 'margin'
      | 'marginLeft'
      | 'marginRight'
      | 'marginTop'
      | 'marginBottom'
      | 'borderRadius'
      | 'backgroundColor'
      | 'opacity'
    >
  >
  fit?: 'cover' | 'contain'
  /** Read out; a picture without one is an ornament. */
  label?: string
}

export type Keyframe = { opacity?: number; scale?: number; translateX?: number; translateY?: number }

/** Keyframes at fractions of the run, and its times in milliseconds. */
export type AnimationPreset = { animation: Record<number, Keyframe>; duration: number; delay?: number }

export type KeyframeViewProps = Pick<ViewProps, 'pointerEvents' | 'onLayout' | 'testID' | 'style' | 'children'> & {
  /** Played when the view first shows, and again whenever `run` changes. */
  preset: AnimationPreset
  run?: unknown
  /** Over and over, at an even pace. */
  loop?: boolean
  onEnd?: () => void
}

export type WechatPayRequest = Record<'appId' | 'partnerId' | 'prepayId' | 'packageValue' | 'nonceStr' | 'timeStamp' | 'sign', string>

/** A payment rejects when the other app can't be called, and never settles when its user comes back without an answer. */
export type PaymentKit = {
  isWechatInstalled(): Promise<boolean>
  /** `errCode` 0 paid, -2 cancelled by the user. */
  payWithWechat(request: WechatPayRequest): Promise<{ errCode?: number | string }>
  /** `resultStatus` "9000" paid, "6001" cancelled by the user. On iOS Alipay comes back through `returnScheme`. */
  payWithAlipay(signedOrder: string, returnScheme: string): Promise<{ resultStatus?: number | string }>
}

/**
 * A page of the app's own that exchanges texts with it. The page sends with `toApp(text)`, and gets a call of its global
 * `fromApp(text)` for each one posted.
 */
export type TalkingPageProps = { ref: Ref<TalkingPageHandle>; title: string; html: string; onMessage: (text: string) => void }
export type TalkingPageHandle = { post(text: string): void }

/** Why a permission is needed, as Android tells it before it asks. */
export type PermissionReason = { title: string; message: string; confirm: string }

/** `advertised` is the whole advertising record on Android, and its manufacturer data alone on iOS. */
export type Peripheral = { id: string; name?: string; advertised: number[] }

/** The phone's Bluetooth Low Energy central. Each `on…` gives its stop function. */
export type BluetoothCentral = {
  /** Once, before all else. */
  start(): Promise<void>
  /** The answer comes through `onState`, as every change does: "on", "off", "unsupported" and others. */
  checkState(): Promise<void>
  onState(listener: (state: string) => void): () => void
  /** Settles when the scan has begun. */
  scan(serviceIds: string[], seconds: number): Promise<void>
  onScanEnd(listener: () => void): () => void
  discovered(): Promise<Peripheral[]>
  isConnected(id: string, serviceIds: string[]): Promise<boolean>
  connect(id: string): Promise<void>
  retrieveServices(id: string): Promise<unknown>
  requestMTU(id: string, bytes: number): Promise<unknown>
  subscribe(id: string, service: string, characteristic: string): Promise<void>
  /** In one piece, and without a response. */
  write(id: string, service: string, characteristic: string, bytes: number[]): Promise<void>
  onNotification(listener: (id: string, bytes: number[]) => void): () => void
  disconnect(id: string): Promise<void>
  onDisconnect(listener: (id: string) => void): () => void
}

/** `name` is empty where the network hides it; the higher `level`, the stronger. */
export type AccessPoint = { name: string; level: number }

/** Names of networks are told only with the location permission, and on Android only while the location service is on. */
export type Wifi = {
  /** On Android whether it is switched on; iOS tells only whether a network is joined. */
  isOn(): Promise<boolean>
  currentName(): Promise<string | null>
  /** All that a new scan hears, or the last one where Android allows no other. None on iOS. */
  accessPoints(): Promise<AccessPoint[]>
  isLocationOn(): Promise<boolean>
  openLocationSettings(): void
}
