import { cloneElement, type ReactElement, type ReactNode } from 'react'
import type { RefreshControlProps } from 'react-native'

import { PullSpinner } from './PullSpinner.web'

type Props = Pick<RefreshControlProps, 'refreshing' | 'onRefresh'> & {
  /** The scroll view, which hands itself over. */
  children?: ReactElement<{ children?: ReactNode }>
}

/** Lets a scroll view be pulled down, as its `refreshControl`; browsers know no such thing. */
export const RefreshControl = ({ refreshing, onRefresh, children: scrollView }: Props) =>
  scrollView &&
  cloneElement(scrollView, undefined, <PullSpinner refreshing={refreshing} onRefresh={onRefresh} />, scrollView.props.children)
