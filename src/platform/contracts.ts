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

export type DownloadEvent = { progress?: number; onDownloadSuccess?: unknown; onDownloadFailed?: unknown }

/** The app's own Android module: package updates, uncaught exceptions, the location service. */
export type NativeAndroidModule = {
  startDownloadApk(address: string): void
  installApk(): void
  onEventReminderListener(listener: (event: DownloadEvent) => void): { remove(): void }
  enableTDReportUncaughtExceptions(): void
  isGpsEnable(): Promise<boolean>
  navigateLocationSetting(): void
}

/** The app's cloud-push module; absent where the package has none. */
export type PushManager = {
  initCloudPush(): void
  onAliyunPushMessageListener(listener: (message: unknown) => void): { remove(): void }
  onAliyunPushNotiListener(listener: (notification: unknown) => void): { remove(): void }
}

/** `platformHandler` is what the platform itself does with the error. */
export type UncaughtHandler = (error: unknown, isFatal: boolean, platformHandler: () => void) => void
