/*
 * Phones use the library's own tab view, typed by the props of `TabPages`.
 */
import type { ReactElement } from 'react'
import { type Route, TabView as NativeTabView } from 'react-native-tab-view'

import type { TabPages } from '../contracts'

export const TabView: <R extends Route>(props: TabPages<R>) => ReactElement = NativeTabView
