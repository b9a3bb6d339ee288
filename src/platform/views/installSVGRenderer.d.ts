/**
 * Gives the module's `install` the type of `SVGRenderer` from 'echarts/renderers'.
 */
declare module 'echarts/lib/renderer/installSVGRenderer.js' {
  export { SVGRenderer as install } from 'echarts/renderers'
}
