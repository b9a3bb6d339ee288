/*
 * Wraps one part of the recipe page in a common frame, with a heading on top and the given content
 * below it.
 */
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { PAGE_COLOR } from '@/components/basics/theme'

import { SectionHeading } from '../forms/SectionHeading'

type Props = Omit<ComponentProps<typeof SectionHeading>, 'children'> & { children?: ReactNode }

/** A titled part of a recipe's page, set off by a band. */
export const DetailSection = ({ icon, title, children }: Props) => (
  <View style={styles.block}>
    <SectionHeading icon={icon} title={title} />
    {children}
  </View>
)

/**
 * The band is this block's own top border, so a section that is left out takes its band with it.
 */
const styles = StyleSheet.create({
  block: { gap: 12, paddingTop: 12, paddingBottom: 20, paddingHorizontal: 15, borderTopWidth: 8, borderTopColor: PAGE_COLOR },
})
