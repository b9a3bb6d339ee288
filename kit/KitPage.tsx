/*
 * Shows single pieces of the component kit inside the providers and hosts they need, such as the
 * store, navigation and popups. The pieces are collected from their folder when the module loads,
 * and the address picks one by name; without a known name a list of links is drawn instead. Pieces
 * waits for the language before it draws, so KitPage has to wrap it in Suspense.
 */
import { NavigationContainer } from '@react-navigation/native'
import { type ComponentType, Suspense, use, useState } from 'react'
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native'
import { Provider } from 'react-redux'

import { store } from '@/app/store'
import { OverlayHost } from '@/components/popups/host/OverlayHost'
import { PopupHost } from '@/components/popups/host/PopupHost'
import { languageReady } from '@/i18n/languageChoice'
import { setLanguage } from '@/i18n/translate'
import { WindowRoot } from '@/platform/views/WindowRoot'

type Piece = { default: ComponentType }

/**
 * Describes just the part of the bundler's require.context that is used here: a function that
 * loads a file by its key, and the list of keys.
 */
declare const require: {
  context(folder: string, recursive: boolean, files: RegExp): { (file: string): Piece; keys(): string[] }
}

/** Every file in pieces/ shows one piece of the kit in its states. */
const files = require.context('./pieces', false, /\.tsx$/)
/**
 * Keys lose the leading ./ and the extension, so ./Buttons.tsx becomes Buttons. Every piece is
 * loaded here, even if only one is shown, and must have a default export.
 */
const pieces = Object.fromEntries(files.keys().map((file) => [file.replace(/^\.\/|\.tsx$/g, ''), files(file).default]))

/** `?piece=Button&language=de` opens one piece in one language. */
const query = new URLSearchParams(globalThis.location?.search)
/**
 * Made once, outside the components: use() needs the same promise on each render, and a new one
 * each time would suspend again. Without a language in the address it is zh.
 */
const ready = languageReady.then(() => setLanguage(query.get('language') ?? 'zh'))

export function KitPage() {
  return (
    <Suspense fallback={null}>
      <Pieces />
    </Suspense>
  )
}

function Pieces() {
  use(ready)
  // An empty or unknown name finds no piece and so leads to the list. Choosing from the list
  // changes only this state, not the address.
  const [name, setName] = useState(query.get('piece') ?? '')
  const Piece = pieces[name]
  return (
    <Provider store={store}>
      <WindowRoot>
        <OverlayHost>
          <NavigationContainer documentTitle={{ enabled: false }}>
            {Piece ? (
              <Piece />
            ) : (
              <ScrollView>
                {Object.keys(pieces).map((piece) => (
                  <Pressable key={piece} accessibilityRole="link" onPress={() => setName(piece)} style={styles.row}>
                    <Text>{piece}</Text>
                  </Pressable>
                ))}
              </ScrollView>
            )}
          </NavigationContainer>
        </OverlayHost>
        <PopupHost />
      </WindowRoot>
    </Provider>
  )
}

const styles = StyleSheet.create({
  row: { padding: 16, borderBottomWidth: 1, borderBottomColor: '#F0F0F0' },
})
