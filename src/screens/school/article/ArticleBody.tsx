/*
 * Draws a parsed article as native views and decides what a tap on a link or a picture does. The
 * render library walks the article's tree and calls the custom renderers for `img` and `video`.
 * Links lead to the web page screen, pictures to a viewer that holds the article's whole list.
 * That list travels by context, because the library and not `ArticleBody` creates the image
 * components.
 */
import {
  type CustomBlockRenderer,
  IMGElementContentError,
  type RenderersProps,
  RenderHTML,
  useIMGElementProps,
  useIMGElementState,
} from '@native-html/render'
import { createContext, use } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { Picture } from '@/components/basics/Picture'
import { PAGE_COLOR } from '@/components/basics/theme'
import { TrackedPressable } from '@/components/basics/Tracked'
import { navigate } from '@/core/navigation'
import { imageViewer, tip } from '@/core/popup'
import { asIs } from '@/i18n/translate'

import { engineConfig, type ReadArticle } from './readArticle'
import { VideoRenderer } from './VideoRenderer'

/**
 * The article screen pads its content by this much, and the body takes it off the window's width
 * twice: 390 leaves 358 for the content.
 */
export const SIDE_MARGIN = 16

const ImageUrls = createContext<string[]>([])

/** An article as native views: nothing of it ever runs. */
export function ArticleBody({ article }: { article: ReadArticle }) {
  const { width } = useWindowDimensions()
  return (
    <ImageUrls value={article.imageUrls}>
      <View style={styles.body}>
        <RenderHTML
          {...engineConfig}
          source={{ dom: article.dom }}
          contentWidth={width - 2 * SIDE_MARGIN}
          renderers={renderers}
          renderersProps={renderersProps}
          defaultTextProps={textProps}
          enableExperimentalMarginCollapsing
        />
      </View>
    </ImageUrls>
  )
}

function openLink(href = '') {
  // Needs http or https and at least one character of a host, in any letter case. A relative link,
  // `mailto:` or a missing `href`, which becomes an empty string, gets the tip instead.
  if (/^https?:\/\/[^\s/?#]/i.test(href)) navigate('Webpage', { url: href })
  else tip(asIs('访问地址不合规，不能访问'))
}

const CustomImageRenderer: CustomBlockRenderer = (props) => {
  const imageUrls = use(ImageUrls)
  const element = useIMGElementProps(props)
  // Of its style only the size: a limit in percent would keep the renderer from fitting it to the screen.
  const { width, height, display } = StyleSheet.flatten(element.style) ?? {}
  const image = useIMGElementState({ ...element, style: { width, height } })
  const url = props.tnode.attributes.src
  // Comes after the hooks, since React needs the same hooks on every render. Pictures whose
  // address `readArticle` has emptied end here too.
  if (!url || display === 'none') return null
  if (image.type === 'error') return <IMGElementContentError {...image} />

  const { dimensions } = image
  // The height follows from the ratio, so it shrinks along when `maxWidth` cuts the width: 600 by
  // 300 gives 2. Two zero dimensions would give NaN, which falls back to 1.
  const size = { width: dimensions.width, aspectRatio: dimensions.width / dimensions.height || 1 }
  // `indexOf` finds the first match, so a picture used twice opens at its first place. One that
  // isn't in the list gives -1 and opens the viewer at 0.
  const preview = () => imageViewer({ photos: imageUrls.map((each) => ({ url: each })), index: Math.max(0, imageUrls.indexOf(url)) })
  return (
    <TrackedPressable role="img" accessibilityLabel={element.alt} onPress={preview} style={[styles.image, size]}>
      {image.type === 'loading' ? <View style={styles.waiting} /> : <Picture source={{ uri: url }} style={styles.picture} />}
    </TrackedPressable>
  )
}

/**
 * These objects stay outside the component to keep their identity between renders; new ones each
 * time would make the library repeat work.
 */
const renderers = { img: CustomImageRenderer, video: VideoRenderer }
const textProps = { allowFontScaling: false }
const listProps = { markerBoxStyle: { paddingRight: 6 } }
const renderersProps: Partial<RenderersProps> = {
  // The address that the renderer hands over is no longer the one that was written.
  a: { onPress: (_event, _address, attributes) => openLink(attributes.href?.trim()) },
  img: { enableExperimentalPercentWidth: true },
  ol: listProps,
  ul: listProps,
}

const styles = StyleSheet.create({
  body: { paddingTop: 4, overflow: 'hidden' },
  image: { alignSelf: 'center', maxWidth: '100%', marginVertical: 4 },
  picture: { width: '100%', height: '100%' },
  waiting: { flex: 1, backgroundColor: PAGE_COLOR },
})
