/**
 * Builds the icon font from the drawings in src/assets/glyphs.
 *
 * A drawing is named "<code point>-<name>.svg" on a 24 x 24 grid and holds paths, circles and rects,
 * stroked or filled. Black adds, white cuts away what lies below it. Code points from F100 on are
 * the general icon set, those before it the app's own icons.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

import { Clipper, EndType, FillRule, JoinType, type Path64, type Paths64 } from 'clipper2-ts'
import { Font } from 'fonteditor-core'
import svgpath from 'svgpath'

const GLYPHS = 'src/assets/glyphs'
const FONTS = 'src/assets/fonts'
const FAMILY = 'iconfont'
const GENERAL_SET = 0xf100
const GRID = 24
const EM = 2048
const SCALE = EM / GRID
/**
 * In font units, of which one step of the grid has 2048 / 24 = 85.33. Curves and round joins may
 * stray by half of it, the last simplification by all.
 */
const TOLERANCE = 0.5
const DRAWN = Date.UTC(2026, 0, 1) // a fixed date keeps the file the same when nothing changed

type Attributes = Record<string, string>
type Point = { x: number; y: number }
type Line = { points: Path64; closed: boolean }

function attributesOf(tag: string): Attributes {
  return Object.fromEntries([...tag.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]))
}

function pathData(element: string, a: Attributes): string {
  const number = (name: string) => Number(a[name] ?? 0)
  if (element === 'path') return a.d!
  if (element === 'circle') {
    const r = number('r')
    // Two half circles, because an arc that ends where it starts draws nothing. With cx = cy = 12
    // and r = 9 the pen starts at 3 12, goes 18 right and 18 back.
    return `M${number('cx') - r} ${number('cy')}a${r} ${r} 0 1 1 ${2 * r} 0a${r} ${r} 0 1 1 ${-2 * r} 0z`
  }
  if (element === 'rect') {
    const [r, w, h] = [number('rx'), number('width') - 2 * number('rx'), number('height') - 2 * number('rx')]
    const corner = (dx: number, dy: number) => (r ? `a${r} ${r} 0 0 1 ${dx} ${dy}` : '')
    return `M${number('x') + r} ${number('y')}h${w}${corner(r, r)}v${h}${corner(-r, r)}h${-w}${corner(-r, -r)}v${-h}${corner(r, -r)}z`
  }
  throw new Error(`<${element}> cannot be drawn; use path, circle or rect`)
}

/**
 * Flattens a cubic Bézier curve into points, ending on p3 and leaving out p0, which the line
 * already holds.
 */
function curve(p0: Point, p1: Point, p2: Point, p3: Point): Point[] {
  const bend = Math.max(
    Math.hypot(p0.x - 2 * p1.x + p2.x, p0.y - 2 * p1.y + p2.y),
    Math.hypot(p1.x - 2 * p2.x + p3.x, p1.y - 2 * p2.y + p3.y),
  )
  // A curve in n equal steps strays at most 0.75 * bend / n² from its chords, so this n keeps it
  // within TOLERANCE / 2. A bend of 100 gives √300 = 17.3, hence 18 steps; a bend of 0 still takes
  // one, to reach p3.
  const steps = Math.max(1, Math.ceil(Math.sqrt((0.75 * bend) / (TOLERANCE / 2))))
  return Array.from({ length: steps }, (_, i) => {
    const t = (i + 1) / steps
    const u = 1 - t
    const mix = (axis: 'x' | 'y') => u * u * u * p0[axis] + 3 * u * u * t * p1[axis] + 3 * u * t * t * p2[axis] + t * t * t * p3[axis]
    return { x: mix('x'), y: mix('y') }
  })
}

function linesOf(data: string, transform = ''): Line[] {
  const lines: Line[] = []
  const add = (...points: Point[]) => {
    lines.at(-1)!.points.push(...points.map(({ x, y }) => ({ x: Math.round(x), y: Math.round(y) })))
  }
  // The transform comes before the scale, since it is written in grid units; curves are flattened
  // after it, so the tolerance holds in font units. Arcs and shorthand cubics arrive below as C,
  // while a quadratic curve ends in the error.
  svgpath(data)
    .transform(transform)
    .scale(SCALE)
    .abs()
    .unshort()
    .unarc()
    .iterate((segment, _, x, y) => {
      const [command, ...n] = segment as [string, number, number, number, number, number, number]
      const from = { x, y }
      if (command === 'M') lines.push({ points: [], closed: false })
      if (command === 'M' || command === 'L') add({ x: n[0], y: n[1] })
      else if (command === 'H') add({ x: n[0], y })
      else if (command === 'V') add({ x, y: n[0] })
      else if (command === 'C') add(...curve(from, { x: n[0], y: n[1] }, { x: n[2], y: n[3] }, { x: n[4], y: n[5] }))
      else if (command === 'Z') lines.at(-1)!.closed = true
      else throw new Error(`Path command ${command} is not supported`)
    })
  return lines
}

/**
 * Paints the elements in their order onto ink, so a white one cuts only what came before it. Only
 * self-closed tags are read: the svg tag's attributes are inherited, those of a group are not.
 */
function outline(svg: string): Paths64 {
  const [, rootTag = '', body = ''] = /<svg\b([^>]*)>([\s\S]*)<\/svg>/.exec(svg)!
  const root = attributesOf(rootTag)
  let ink: Paths64 = []
  for (const [, element = '', tag = ''] of body.matchAll(/<(\w+)\b([^>]*)\/>/g)) {
    const a = { ...root, ...attributesOf(tag) }
    const lines = linesOf(pathData(element, a), a.transform)
    const paint = (shape: Paths64, color: string) => {
      ink = color === '#fff' ? Clipper.difference(ink, shape, FillRule.NonZero) : Clipper.union(ink, shape, FillRule.NonZero)
    }
    // Fill goes before stroke, as in SVG, so a white stroke also cuts into its own element's fill.
    if (a.fill !== 'none')
      paint(
        Clipper.union(
          lines.map((line) => line.points),
          FillRule.NonZero,
        ),
        a.fill!,
      )
    if (a.stroke === 'none') continue
    // Half the width lies on either side of the line: a width of 2 reaches 85.33 font units each
    // way.
    const reach = (Number(a['stroke-width']) / 2) * SCALE
    const strokes = lines.flatMap(({ points, closed }) =>
      Clipper.inflatePaths([points], reach, JoinType.Round, closed ? EndType.Joined : EndType.Round, 2, TOLERANCE / 2),
    )
    paint(strokes, a.stroke!)
  }
  return Clipper.simplifyPaths(ink, TOLERANCE)
}

/**
 * SVG's y grows downwards and a font's upwards, so 0 becomes 2048 and 2048 becomes 0. Curves are
 * already flattened, hence every point is on the curve.
 */
function glyph(name: string, codePoint: number, shape: Paths64) {
  // The baseline is the bottom of the em box, so that the box of a text line holds the whole grid.
  const contours = shape.map((path) => path.map(({ x, y }) => ({ x, y: EM - y, onCurve: true })))
  const xs = contours.flat().map((point) => point.x)
  const ys = contours.flat().map((point) => point.y)
  const [xMin, xMax, yMin, yMax] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  // Checked on the finished outline, so a stroke's width counts too: a line along x = 0 with width
  // 2 reaches to about -85 and is refused.
  if (xMin < 0 || yMin < 0 || xMax > EM || yMax > EM) throw new Error(`${name} leaves the grid`)
  return { name, unicode: [codePoint], contours, xMin, xMax, yMin, yMax, advanceWidth: EM, leftSideBearing: xMin }
}

/**
 * Sorted because the order of the files becomes that of the glyphs. A name needs four lower-case
 * hex digits; any other file in the folder ends the run here.
 */
const drawings = readdirSync(GLYPHS)
  .sort()
  .map((file) => {
    const [, code = '', name = ''] = /^([0-9a-f]{4})-(.+)\.svg$/.exec(file)!
    return { name, code, codePoint: parseInt(code, 16), svg: readFileSync(`${GLYPHS}/${file}`, 'utf8') }
  })

const font = Font.create()
const ttf = font.get()
/**
 * Glyph 0 stands in for characters that the font lacks; without contours it shows as blank space.
 */
const missing = { ...ttf.glyf[0]!, contours: [], advanceWidth: EM, leftSideBearing: 0, xMin: 0, xMax: 0, yMin: 0, yMax: 0 }
ttf.glyf = [missing, ...drawings.map(({ name, codePoint, svg }) => glyph(name, codePoint, outline(svg)))]
Object.assign(ttf.head, { unitsPerEm: EM, created: DRAWN, modified: DRAWN })
// Systems take the line height from different tables, so hhea and both sets in OS/2 say the same.
Object.assign(ttf.hhea, { ascent: EM, descent: 0, lineGap: 0 })
Object.assign(ttf['OS/2'], {
  sTypoAscender: EM,
  sTypoDescender: 0,
  sTypoLineGap: 0,
  usWinAscent: EM,
  usWinDescent: 0,
})
ttf.name = {
  fontFamily: FAMILY,
  fontSubFamily: 'Regular',
  uniqueSubFamily: FAMILY,
  fullName: FAMILY,
  postScriptName: FAMILY,
  version: 'Version 1.0',
}
mkdirSync(FONTS, { recursive: true })
writeFileSync(`public/${FAMILY}.ttf`, font.write({ type: 'ttf', toBuffer: true }))

function table(constant: string, rows: typeof drawings): string {
  const entries = rows.map(({ name, code }) => `  ${/^\w+$/.test(name) ? name : `'${name}'`}: 0x${code},`)
  return `export const ${constant} = {\n${entries.join('\n')}\n} as const\n`
}
// Comes from the same list as the font, so each name here has its glyph there.
writeFileSync(
  `${FONTS}/glyphs.ts`,
  [
    '// Written by scripts/draw/font.ts.\n',
    table(
      'iconFontGlyphs',
      drawings.filter(({ codePoint }) => codePoint < GENERAL_SET),
    ),
    table(
      'iconGlyphs',
      drawings.filter(({ codePoint }) => codePoint >= GENERAL_SET),
    ),
  ].join('\n'),
)
