import { EndedError, Failure } from '@/core/Failure'
import { settings } from '@/core/settings'

import { eventReader } from './eventReader'
import { sendAsUser } from './tokens'

export type StreamListeners = {
  /** Stops the call, which then fails with `EndedError`. */
  signal: AbortSignal
  onMessage: (data: string) => void
  /** The share of the body that has been sent. */
  onProgress?: (sent: number) => void
}

type Stream = StreamListeners & { body: string | FormData; headers?: Record<string, string> }

/**
 * Posts to the AI host and hands on its events as they come, for as long as the answer is open. Not with `fetch`: on a phone
 * that gives an answer only whole.
 */
export async function streamRequest(path: string, stream: Stream): Promise<void> {
  const { status } = await sendAsUser((token) => post(path, token, stream))
  if (!isAccepted(status)) throw new Failure()
}

const isAccepted = (status: number) => status >= 200 && status < 300

async function post(path: string, token: string, { body, headers, signal, onMessage, onProgress }: Stream): Promise<{ status: number }> {
  if (signal.aborted) throw new EndedError()

  const request = new XMLHttpRequest()
  const reader = eventReader(onMessage)
  const abort = () => request.abort()
  signal.addEventListener('abort', abort)

  return new Promise<{ status: number }>((resolve, reject) => {
    // A phone hands over pieces only to a listener that was there before the request went.
    request.onprogress = () => isAccepted(request.status) && !signal.aborted && reader.read(request.responseText)
    if (onProgress) request.upload.onprogress = ({ loaded, total }) => total > 0 && onProgress(loaded / total)
    request.onload = () => {
      if (isAccepted(request.status)) reader.end(request.responseText)
      resolve(request)
    }
    request.onerror = request.ontimeout = () => reject(new Failure())
    request.onabort = () => reject(new EndedError())

    request.open('POST', settings.aiUrl + path)
    const allHeaders = { Authorization: `Bearer ${token}`, Accept: 'text/event-stream', ...headers }
    for (const [name, value] of Object.entries(allHeaders)) request.setRequestHeader(name, value)
    request.send(body)
  }).finally(() => signal.removeEventListener('abort', abort))
}
