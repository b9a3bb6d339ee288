/**
 * Builds course covers as SVG text. `coursePicture` splits a name into a scene and a palette
 * index, paints the palette's `wall` and a pale disc, and lays the scene on top, drawn with the
 * palette's `colour`. Two scenes share the wok. A name that fits no scene or no palette gives
 * `undefined`.
 */
const wok = `<path d="M250 330H710A230 170 0 0 1 250 330Z" fill="#39424E"/>
<path d="M226 330H734" stroke="#2C2F34" stroke-width="26" stroke-linecap="round"/>
<path d="M310 380Q340 450 420 468" fill="none" stroke="#fff" stroke-width="12" stroke-linecap="round" opacity=".35"/>`

const stove = (colour: string) => `<rect x="230" y="490" width="500" height="130" rx="24" fill="#fff"/>
<rect x="270" y="530" width="170" height="50" rx="10" fill="#2C2F34"/><path d="M294 555H380" stroke="${colour}" stroke-width="12" stroke-linecap="round"/>
<circle cx="580" cy="555" r="26" fill="#D5DAE1"/><circle cx="660" cy="555" r="26" fill="${colour}"/>`

/** Each is drawn in the middle of 960 × 720, so that a square cover can be cut from it. */
const scenes = {
  // SVG paints in order, so the wok follows the body: its bowl reaches down to y 500 and covers
  // the body's top edge at 490.
  stove: (colour: string) => `${stove(colour)}${wok}
<path d="M390 270q-40-45 0-90t0-90M480 270q-40-45 0-90t0-90M570 270q-40-45 0-90t0-90" fill="none" stroke="${colour}" stroke-width="18" stroke-linecap="round"/>`,
  washing: (colour: string) => `<g transform="translate(0 110)">
<g fill="#fff"><circle cx="340" cy="300" r="62"/><circle cx="440" cy="270" r="84"/><circle cx="550" cy="290" r="70"/><circle cx="630" cy="310" r="48"/></g>${wok}</g>
<g fill="none" stroke="${colour}" stroke-width="12"><circle cx="350" cy="230" r="38"/><circle cx="470" cy="160" r="26"/><circle cx="610" cy="220" r="52"/></g>`,
  // Each filling starts 25 lower than the one before and is 25 shorter, so all end at 360, level
  // with their containers: 215 + 145, 240 + 120, 265 + 95.
  dispenser: (colour: string) => `<rect x="240" y="130" width="480" height="270" rx="28" fill="#fff"/>
${['#F2B534', '#6E2F19', colour]
  .map(
    (fill, at) => `<g transform="translate(${280 + at * 145} 0)"><rect y="170" width="110" height="190" rx="16" fill="#E9ECF0"/>
<rect y="${215 + at * 25}" width="110" height="${145 - at * 25}" rx="16" fill="${fill}"/><rect x="40" y="400" width="30" height="34" fill="#39424E"/>
<path d="M55 450q-34 48 0 54q34-6 0-54Z" fill="${fill}"/></g>`,
  )
  .join('')}
<path d="M280 540H680A200 90 0 0 1 280 540Z" fill="#39424E"/>`,
  phone: (
    colour: string,
  ) => `<rect x="335" y="100" width="290" height="520" rx="40" fill="#2C2F34"/><rect x="351" y="116" width="258" height="488" rx="26" fill="#fff"/>
${[170, 280, 390].map((y) => `<rect x="376" y="${y}" width="80" height="80" rx="14" fill="${colour}"/><path d="M482 ${y + 24}H580M482 ${y + 56}H540" stroke="#D5DAE1" stroke-width="16" stroke-linecap="round"/>`).join('')}
<rect x="376" y="516" width="208" height="54" rx="27" fill="${colour}"/>`,
  // Bars stand on y 520, so a height of 90 starts at 430. The line's points are fixed numbers at
  // the bars' centres (290 + 34 = 324), 70 or 80 above their tops; a changed height needs a
  // changed point.
  chart: (colour: string) => `<rect x="230" y="150" width="500" height="420" rx="28" fill="#fff"/>
${[90, 150, 120, 220].map((height, at) => `<rect x="${290 + at * 104}" y="${520 - height}" width="68" height="${height}" rx="10" fill="${colour}" opacity="${0.4 + at * 0.2}"/>`).join('')}
<path d="M324 360L428 290L532 320L636 220" fill="none" stroke="#39424E" stroke-width="14" stroke-linecap="round" stroke-linejoin="round"/>`,
  shield: (
    colour: string,
  ) => `<path d="M480 120L680 190V360Q680 520 480 610Q280 520 280 360V190Z" fill="${colour}" stroke="#fff" stroke-width="22" stroke-linejoin="round"/>
<path d="M390 360L458 428L578 292" fill="none" stroke="#fff" stroke-width="36" stroke-linecap="round" stroke-linejoin="round"/>`,
}

export type Scene = keyof typeof scenes

export const palettes = [
  { wall: '#FFE3D3', colour: '#FF6527' },
  { wall: '#D6E8FA', colour: '#2F80D6' },
  { wall: '#DCEFD8', colour: '#3C9D5B' },
  { wall: '#FCEFC7', colour: '#E39A12' },
  { wall: '#E9E0F5', colour: '#8462C8' },
]

/** By a scene and the number of its colours, such as "stove-2". */
export function coursePicture(name: string): string | undefined {
  const [scene = '', number] = name.split('-')
  // Without a "-" the index is `NaN`, so "stove" finds no palette, nor does "stove-5", past the
  // end; "stove-2" takes the third.
  const palette = palettes[Number(number)]
  // `hasOwn` passes over inherited keys: with `in`, "constructor-1" would count as a scene.
  if (!palette || !Object.hasOwn(scenes, scene)) return undefined
  return `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="720">
<rect width="960" height="720" fill="${palette.wall}"/><circle cx="480" cy="360" r="320" fill="#fff" opacity=".4"/>
${scenes[scene as Scene](palette.colour)}
</svg>`
}
