import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart'
import type { Ref } from 'react'

/** What draws on the surface; the chart library has to be given it. */
export const chartRenderer = SVGRenderer

/** Where the chart library draws. It takes the surface for an element of a page. */
export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => <SvgChart ref={ref} />
