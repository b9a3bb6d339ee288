type Props = { html?: string; url?: string }

/** Shows a page, or the text of one, in all the space it is given. */
export const WebPage = ({ html, url }: Props) => (
  <iframe
    srcDoc={html}
    src={url}
    title="page"
    sandbox="allow-same-origin allow-scripts allow-popups"
    style={{ flex: 1, width: '100%', border: 0 }}
  />
)
