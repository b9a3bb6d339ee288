import { overHttps } from '@/core/pictureUrl'
import { useStore } from '@/store/useStore'

/** The address of a picture by its key on a storage host, or none without a key; `host` "iot" holds those of devices. */
export function usePictureUrl(key: string | null | undefined, host: 'usual' | 'iot' = 'usual'): string | undefined {
  const base = useStore(({ app }) => (host === 'iot' ? app.iotQiniuHostKey : app.qiniuHostKey))
  if (!key) return undefined
  return /^https?:\/\//.test(key) ? overHttps(key) : base + key
}
