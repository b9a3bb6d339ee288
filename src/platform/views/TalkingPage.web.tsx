import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react'

import type { TalkingPageProps } from '../contracts'

const bridge = `<script>
  window.toApp = (text) => parent.postMessage(text, '*')
  addEventListener('message', ({ source, data }) => source === parent && fromApp(data))
  addEventListener('keydown', ({ key, isComposing }) => key === 'Escape' && parent.postMessage({ key, isComposing }, '*'))
</script>`

/** The page has an origin of its own, so nothing of the app is within its reach. */
export function TalkingPage({ ref, title, html, onMessage }: TalkingPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  useImperativeHandle(ref, () => ({ post: (text) => frame.current?.contentWindow?.postMessage(text, '*') }), [])
  const hear = useEffectEvent(({ source, data }: MessageEvent) => {
    if (source !== frame.current?.contentWindow) return
    if (typeof data === 'string') onMessage(data)
    // Escape plays the back button, and no key leaves a frame by itself.
    else dispatchEvent(new KeyboardEvent('keydown', data))
  })
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event)
    addEventListener('message', listener)
    return () => removeEventListener('message', listener)
  }, [])
  return (
    <iframe
      ref={frame}
      srcDoc={html.replace('<body>', `<body>${bridge}`)}
      title={title}
      sandbox="allow-scripts"
      style={{ flex: 1, width: '100%', minHeight: 0, border: 0 }}
    />
  )
}
