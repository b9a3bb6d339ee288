import { install } from 'echarts/lib/renderer/installSVGRenderer.js'
import type { Ref } from 'react'

export const chartRenderer = install

// A touch ends with the element that it began on, and a pan takes bars away under the finger.
const rules = '.chart-surface { touch-action: pan-y } .chart-surface svg { pointer-events: none }'

export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => (
  <>
    <style href="chart-surface" precedence="default">
      {rules}
    </style>
    <div ref={ref} className="chart-surface" />
  </>
)
