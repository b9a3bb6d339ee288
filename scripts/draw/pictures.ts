/** Renders the drawings in src/assets/art as pictures; a drawing's width and height are its size in points. */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

import { Resvg } from '@resvg/resvg-js'

const ART = 'src/assets/art'
const PICTURES = 'src/assets/pictures'
const ONE_SCALE = ['app_icon', 'app_icon_foreground', 'favicon', 'start_mark']

mkdirSync(PICTURES, { recursive: true })
/** `pictures.ts [name…]`: the named drawings, or all. */
const named = process.argv.slice(2).map((name) => `${name}.svg`)
for (const file of named.length ? named : readdirSync(ART)) {
  const name = file.replace('.svg', '')
  const svg = readFileSync(`${ART}/${file}`, 'utf8')
  for (const scale of ONE_SCALE.includes(name) ? [1] : [1, 2, 3]) {
    const picture = new Resvg(svg, { fitTo: { mode: 'zoom', value: scale }, font: { loadSystemFonts: false } })
    writeFileSync(`${PICTURES}/${name}${scale > 1 ? `@${scale}x` : ''}.png`, picture.render().asPng())
  }
}
