import { WebView } from 'react-native-webview'

type Props = { html?: string; url?: string }

/** Shows a page, or the text of one, in all the space it is given. */
export const WebPage = ({ html, url }: Props) => (
  <WebView
    source={html === undefined ? { uri: url ?? '' } : { html }}
    originWhitelist={html === undefined ? ['https://*', 'http://*'] : ['*']}
    // Else any page that a link leads to gets the position unasked, once the app may have it.
    geolocationEnabled={false}
    overScrollMode="never"
    bounces={false}
    showsVerticalScrollIndicator={false}
    style={{ flex: 1 }}
  />
)
