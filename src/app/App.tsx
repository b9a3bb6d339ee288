import { hide as hideStartPicture, preventAutoHideAsync as keepStartPicture } from 'expo-splash-screen'
import { useEffect, useState } from 'react'
import { StatusBar } from 'react-native'
import { Provider } from 'react-redux'

import { EmptyView } from '@/components/page/EmptyView'
import { OverlayHost } from '@/components/popups/host/OverlayHost'
import { PopupHost } from '@/components/popups/host/PopupHost'
import { languageReady } from '@/i18n/languageChoice'
import { asIs } from '@/i18n/translate'
import { WindowRoot } from '@/platform/views/WindowRoot'

import { ErrorBoundary } from './ErrorBoundary'
import { Root } from './Root'
import { beginStartUp } from './startup/startUp'
import { restored, store } from './store'

// Development and test builds only: journeys then reach the app's store and navigation.
if (process.env.EXPO_PUBLIC_TEST_HANDLE === '1') require('./testHandle')

void keepStartPicture()
let isReady = false
const ready = Promise.all([languageReady, restored]).then(() => {
  isReady = true
  beginStartUp()
})

/** The registered root component. Nothing shows before the texts are there and the last run's state is back. */
export function App() {
  // React's `Suspense` would hold the content back for another 300 ms.
  const [state, setState] = useState<'waiting' | 'long' | 'ready'>(() => (isReady ? 'ready' : 'waiting'))
  useEffect(() => {
    const timer = setTimeout(() => setState('long'), 300)
    void ready.then(() => {
      clearTimeout(timer)
      setState('ready')
    })
    return () => clearTimeout(timer)
  }, [])
  useEffect(() => {
    if (state !== 'waiting') hideStartPicture()
  }, [state])

  return (
    <ErrorBoundary>
      <StatusBar backgroundColor="#FFFFFF" barStyle="dark-content" translucent />
      {state === 'long' && <EmptyView emptyText={asIs('loading Language')} />}
      {state === 'ready' && (
        <Provider store={store}>
          <WindowRoot>
            <OverlayHost>
              <Root />
            </OverlayHost>
            <PopupHost />
          </WindowRoot>
        </Provider>
      )}
    </ErrorBoundary>
  )
}
