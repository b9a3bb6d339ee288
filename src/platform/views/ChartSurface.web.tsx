import { install } from 'echarts/lib/renderer/installSVGRenderer.js'
import type { Ref } from 'react'

export const chartRenderer = install

// A touch ends when the element under it goes, as bars do during a pan; so it must hit the surface, not a bar.
const rules = '.chart-surface { touch-action: pan-y } .chart-surface svg { pointer-events: none }'

export const ChartSurface = ({ ref }: { ref: Ref<HTMLDivElement> }) => (
  <>
    <style href="chart-surface" precedence="default">
      {rules}
    </style>
    <div ref={ref} className="chart-surface" />
  </>
)
