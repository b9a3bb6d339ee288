import { StatusBar } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'

import { EmptyView } from '@/components/EmptyView'
import { OverlayHost } from '@/components/OverlayHost'
import { PopupHost } from '@/components/PopupHost'
import { languageReady } from '@/i18n/languageChoice'
import { GestureRoot } from '@/platform/GestureRoot'

import { After } from './After'
import { ErrorBoundary } from './ErrorBoundary'
import { Root } from './Root'
import { restored, store } from './store'

// Development and test builds only: journeys then reach the app's store and navigation.
if (process.env.EXPO_PUBLIC_TEST_HANDLE === '1') void import('./testHandle')

/** The registered root component. Nothing shows before the texts are there and the last run's state is back. */
export const App = () => (
  <After ready={languageReady} fallback={<EmptyView emptyText="loading Language" />}>
    <ErrorBoundary>
      <Provider store={store}>
        <StatusBar backgroundColor="#FFFFFF" barStyle="dark-content" translucent />
        <After ready={restored}>
          <GestureRoot style={{ flex: 1 }}>
            <SafeAreaProvider>
              <OverlayHost>
                <Root />
              </OverlayHost>
              <PopupHost />
            </SafeAreaProvider>
          </GestureRoot>
        </After>
      </Provider>
    </ErrorBoundary>
  </After>
)
