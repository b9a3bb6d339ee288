import { Suspense, use } from 'react'
import { StatusBar } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'

import { EmptyView } from '@/components/EmptyView'
import { OverlayHost } from '@/components/OverlayHost'
import { PopupHost } from '@/components/PopupHost'
import { languageReady } from '@/i18n/languageChoice'
import { GestureRoot } from '@/platform/GestureRoot'

import { ErrorBoundary } from './ErrorBoundary'
import { Root } from './Root'
import { restored, store } from './store'

if (process.env.EXPO_PUBLIC_TEST_HANDLE === '1') void import('./testHandle')

/** The registered root component. */
export const App = () => (
  <Suspense fallback={<EmptyView emptyText="loading Language" />}>
    <Translated />
  </Suspense>
)

function Translated() {
  use(languageReady)
  return (
    <ErrorBoundary>
      <Provider store={store}>
        <StatusBar backgroundColor="#FFFFFF" barStyle="dark-content" translucent />
        <Suspense fallback={null}>
          <Restored />
        </Suspense>
      </Provider>
    </ErrorBoundary>
  )
}

/** Nothing shows before the last run's state is back. */
function Restored() {
  use(restored)
  return (
    <GestureRoot style={{ flex: 1 }}>
      <SafeAreaProvider>
        <OverlayHost>
          <Root />
        </OverlayHost>
        <PopupHost />
      </SafeAreaProvider>
    </GestureRoot>
  )
}
