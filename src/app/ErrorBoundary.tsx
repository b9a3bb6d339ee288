/*
 * Catches what its children throw while they are drawn, reports it and shows a fixed text from
 * then on; nothing here sets `hasError` back.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Text, View } from 'react-native'

import { ErrorBoundaryError, reportError } from '@/core/errors'
import { translate } from '@/i18n/translate'

/** Shows one text in place of the whole app when drawing it failed. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { hasError: boolean }> {
  override state = { hasError: false }

  /**
   * React calls this first, so that the next drawing already leaves out the failed children.
   */
  static getDerivedStateFromError = () => ({ hasError: true })

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    // `String` copes with thrown values that are no errors.
    reportError(new ErrorBoundaryError(`[${String(error)}][${JSON.stringify(componentStack)}]`))
  }

  override render() {
    if (!this.state.hasError) return this.props.children
    return (
      <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: '#fff' }}>
        <Text style={{ fontSize: 16 }}>{translate('抱歉，页面崩溃了')}</Text>
      </View>
    )
  }
}
