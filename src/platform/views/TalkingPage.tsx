/*
 * Shows HTML in a web view and exchanges texts with it: the page's `toApp` reaches `onMessage`,
 * and `post` on the ref reaches `fromApp`, which the HTML must define. The bridge goes in right
 * after the body tag, which must have no attributes to be found.
 */
import { useImperativeHandle, useRef, useState } from 'react'
import { WebView } from 'react-native-webview'

import type { TalkingPageProps } from '../contracts'

/** Android hands a message to the document, iOS to the window. */
const bridge = `<script>
  window.toApp = (text) => ReactNativeWebView.postMessage(text)
  for (const target of [document, window]) target.addEventListener('message', (event) => {
    event.stopPropagation()
    fromApp(event.data)
  })
</script>`

export function TalkingPage({ ref, title, html, onMessage }: TalkingPageProps) {
  const page = useRef<WebView>(null)
  // The system may end a page's process at any time.
  const [life, setLife] = useState(0)
  // A new `key` mounts a fresh web view, so what the old page held is lost.
  const startAnew = () => setLife(life + 1)
  // Looks up the view at each call, so the handle still works after a restart.
  useImperativeHandle(ref, () => ({ post: (text) => page.current?.postMessage(text) }), [])
  return (
    <WebView
      key={life}
      ref={page}
      accessibilityLabel={title}
      source={{ html: html.replace('<body>', `<body>${bridge}`) }}
      originWhitelist={['*']}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onLoadEnd={() => page.current?.requestFocus()}
      onContentProcessDidTerminate={startAnew}
      onRenderProcessGone={startAnew}
      keyboardDisplayRequiresUserAction={false}
      hideKeyboardAccessoryView
      textZoom={100}
      overScrollMode="never"
      bounces={false}
      style={{ flex: 1 }}
    />
  )
}
