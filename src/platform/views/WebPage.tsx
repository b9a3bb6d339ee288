import { WebView } from 'react-native-webview'

type Props = { html?: string; url?: string }

/** Shows a page, or the text of one, in all the space it is given. */
export const WebPage = ({ html, url }: Props) => (
  <WebView
    source={html === undefined ? { uri: url ?? '' } : { html }}
    originWhitelist={html === undefined ? ['https://*', 'http://*'] : ['*']}
    overScrollMode="never"
    bounces={false}
    showsVerticalScrollIndicator={false}
    style={{ flex: 1 }}
  />
)
