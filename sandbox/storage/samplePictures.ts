/*
 * Draws the sample dishes and cooks as SVG text, with no image files behind them. A dish is looked
 * up in `dishes` by name and its recipe goes to `drawDish`, which scatters the listed pieces over
 * a plate by numbers from `chance`. A cook is looked up by index and filled into one fixed
 * portrait. Both lookups give `undefined` for an unknown name or number, and both drawings take
 * their darker tones from `shade`.
 */
import { chance } from '../frame/chance'

/** A dish seen from above, by its name in `dishes`. */
export const dishPicture = (name: string) => (Object.hasOwn(dishes, name) ? drawDish(dishes[name as Dish]) : undefined)

/** The portrait of a cook, by its number. */
export function cookPicture(number: string) {
  // The number is a position counted from 0, so `0` to `3` find a cook. Text that is no number
  // becomes `NaN` and finds none.
  const cook = cooks[Number(number)]
  return cook && drawCook(cook)
}

/**
 * One kind of food on the plate. `size` is a percentage of the shape as drawn, so 84 becomes
 * `scale(0.84)`, and `count` says how many such pieces are strewn.
 */
type Piece = { shape: keyof typeof shapes; colour: string; count: number; size: number }
/**
 * `pieces` needs at least one entry, because `drawDish` reads the first one for its seed. The
 * colours that go through `shade` must be written as `#` and six hex digits.
 */
type Recipe = { table: string; plate: string; sauce: string; pieces: Piece[] }
export type Dish = keyof typeof dishes

const piece = (shape: Piece['shape'], colour: string, count: number, size: number): Piece => ({ shape, colour, count, size })

/** Everything is drawn around its own middle, 100 wide. */
const shapes = {
  cube: 'M-38 -26Q-40 -36 -30 -38L28 -40Q40 -40 40 -28L38 28Q38 40 26 40L-28 38Q-40 38 -40 26Z',
  slice: 'M-50 8Q-44 -30 0 -30T50 8Q30 26 0 24T-50 8Z',
  leaf: 'M-50 0Q-20 -38 50 0Q-20 38 -50 0Z',
  strip: 'M-50 -7Q0 -22 50 -7L50 7Q0 -8 -50 7Z',
  ring: 'M0 -40A40 40 0 1 1 -1 -40ZM0 -22A22 22 0 1 0 1 -22Z',
  dot: 'M-20 0A20 20 0 1 1 20 0A20 20 0 1 1 -20 0Z',
  floret: 'M-12 48L-14 12Q-48 20 -48 -8T-22 -36T12 -44T44 -18T34 14L14 12L12 48Z',
  noodle: 'M-50 20C-30 -50 0 50 15 0S45 -30 50 10L44 14C38 -14 30 0 22 14S-18 30 -44 24Z',
  dumpling: 'M-50 14Q-40 -34 0 -36T50 14Q26 34 0 26T-50 14Z',
  prawn: 'M-34 30Q-52 -34 8 -40Q50 -36 46 6L28 2Q26 -18 4 -18Q-16 -14 -12 26Z',
}

/**
 * `satisfies` checks each entry against `Recipe` but keeps the literal keys, from which `Dish` is
 * derived. The order within `pieces` doesn't decide what lies on top, since the pieces are
 * shuffled later.
 */
export const dishes = {
  'tomato-egg': {
    table: '#F6E3CF',
    plate: '#FFFFFF',
    sauce: '#E9713F',
    pieces: [piece('slice', '#F9CF5A', 26, 96), piece('slice', '#E24B32', 16, 84), piece('dot', '#5FA845', 20, 26)],
  },
  'kung-pao-chicken': {
    table: '#D9E4DD',
    plate: '#FDFBF6',
    sauce: '#8E3F1D',
    pieces: [
      piece('cube', '#D98B4A', 30, 66),
      piece('strip', '#C22F23', 12, 74),
      piece('dot', '#EBCB94', 26, 40),
      piece('ring', '#7DB35A', 12, 38),
    ],
  },
  'mapo-tofu': {
    table: '#E7DCCB',
    plate: '#39424E',
    sauce: '#B4371D',
    pieces: [piece('cube', '#FBF1DC', 34, 62), piece('dot', '#6E2F19', 34, 24), piece('ring', '#69A84B', 18, 32)],
  },
  'green-beans': {
    table: '#F2E8D5',
    plate: '#FFFFFF',
    sauce: '#5C7A33',
    pieces: [piece('strip', '#5E9E3C', 60, 130), piece('strip', '#79B852', 26, 120), piece('dot', '#9C4A2A', 26, 26)],
  },
  'noodle-soup': {
    table: '#DCE3E8',
    plate: '#C8553D',
    sauce: '#E8B25D',
    pieces: [
      piece('noodle', '#F8E2A5', 48, 150),
      piece('slice', '#A65A3A', 7, 120),
      piece('leaf', '#4F9648', 9, 104),
      piece('ring', '#84BC5E', 14, 32),
    ],
  },
  'fried-rice': {
    table: '#E4D3C1',
    plate: '#2F6F73',
    sauce: '#EBCB8B',
    pieces: [
      piece('dot', '#FBF0D3', 230, 26),
      piece('slice', '#F6C445', 16, 56),
      piece('dot', '#6CAF4A', 30, 30),
      piece('cube', '#E0693E', 16, 28),
    ],
  },
  dumplings: {
    table: '#CFDAD3',
    plate: '#FFFFFF',
    sauce: '#F3EEE4',
    pieces: [piece('dumpling', '#FBEFD8', 15, 150), piece('ring', '#7DB35A', 10, 30)],
  },
  'sweet-sour-pork': {
    table: '#F0DFD3',
    plate: '#FFFFFF',
    sauce: '#D9482B',
    pieces: [piece('cube', '#C8642E', 26, 84), piece('cube', '#F2B534', 12, 60), piece('slice', '#4E9A48', 12, 66)],
  },
  'broccoli-beef': {
    table: '#E1E0D8',
    plate: '#F7F3EA',
    sauce: '#5B3524',
    pieces: [piece('floret', '#55993F', 26, 100), piece('slice', '#9A5A3C', 22, 92), piece('dot', '#F0DFB8', 24, 22)],
  },
  prawns: {
    table: '#D5E3E6',
    plate: '#FFFFFF',
    sauce: '#F0A35E',
    pieces: [piece('prawn', '#F27D4B', 17, 124), piece('leaf', '#5FA845', 9, 60), piece('dot', '#FBE6C3', 20, 24)],
  },
  'potato-shreds': {
    table: '#EADBC8',
    plate: '#4A5D73',
    sauce: '#E9C667',
    pieces: [piece('strip', '#F6DC8C', 90, 130), piece('strip', '#D03C2B', 12, 96), piece('strip', '#6BA84A', 12, 96)],
  },
  mushrooms: {
    table: '#DEE5D4',
    plate: '#FFFFFF',
    sauce: '#7A5235',
    pieces: [piece('slice', '#C49A6C', 30, 92), piece('dot', '#8C6239', 12, 50), piece('leaf', '#5B9C4A', 12, 84)],
  },
} satisfies Record<string, Recipe>

/**
 * Adds `by` to red, green and blue and keeps each within 0 and 255: `#39424E` with -14 gives
 * `#2b3440`. `by` must be whole, or the hex digits would get a fraction; the padding keeps small
 * values such as 5 at two digits.
 */
const shade = (colour: string, by: number) =>
  `#${[1, 3, 5]
    .map((at) => Math.max(0, Math.min(255, parseInt(colour.slice(at, at + 2), 16) + by)))
    .map((part) => part.toString(16).padStart(2, '0'))
    .join('')}`

/**
 * The draws from `next` form one sequence: first an order for each piece, then four for each piece
 * in its sorted place (distance, angle, turn, tint). One more or one fewer call shifts all that
 * follow and changes the picture.
 */
function drawDish({ table, plate, sauce, pieces }: Recipe): string {
  // The seed depends on the recipe alone. For `tomato-egg` it is 69 * 31 + 3 * 977 + 26 = 5096,
  // where 69 is the character code of the `E` in `#E9713F`.
  const next = chance(sauce.charCodeAt(1) * 31 + pieces.length * 977 + pieces[0]!.count)
  // Sorting by a drawn number mixes the kinds. Without it each kind would cover the one listed
  // before it, as later paths are painted over earlier ones.
  const food = pieces
    .flatMap((kind) => Array.from({ length: kind.count }, () => ({ ...kind, order: next() })))
    .sort((a, b) => a.order - b.order)
    .map(({ shape, colour, size }) => {
      // The square root spreads the pieces evenly over the plate.
      const [far, angle] = [Math.sqrt(next()) * (232 - size / 3), next() * 2 * Math.PI]
      // The plate's middle is at 480, 360. A piece of size 96 lies at most 232 - 32 = 200 away
      // from it, one of size 150 at most 182, so big pieces keep farther from the rim. The move
      // stands first in the list, so turning and scaling don't alter it.
      const place = `translate(${(480 + far * Math.cos(angle)).toFixed()} ${(360 + far * Math.sin(angle)).toFixed()}) rotate(${(next() * 360).toFixed()}) scale(${size / 100})`
      // Tints pieces of one kind slightly apart, and rounds because `shade` needs a whole number.
      const fill = shade(colour, Math.round(next() * 24 - 12))
      // `evenodd` leaves the inner circle of `ring` open, whichever way its outlines run.
      return `<path d="${shapes[shape]}" transform="${place}" fill="${fill}" stroke="${shade(fill, -34)}" stroke-width="3" fill-rule="evenodd"/>`
    })
  // Painted from the bottom up: table, its lines, the shadow, plate, sauce, food, and last a
  // highlight on the rim. The shadow's centre is 8 to the right of the plate's and 22 below it, so
  // it shows mainly along the lower edge.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="960" height="720" viewBox="0 0 960 720">
<rect width="960" height="720" fill="${table}"/>
<path d="M0 180H960M0 360H960M0 540H960" stroke="${shade(table, -10)}" stroke-width="3"/>
<ellipse cx="488" cy="382" rx="322" ry="318" fill="${shade(table, -42)}" opacity="0.5"/>
<circle cx="480" cy="360" r="312" fill="${plate}"/>
<circle cx="480" cy="360" r="262" fill="${shade(plate, -14)}"/>
<circle cx="480" cy="360" r="240" fill="${sauce}"/>
${food.join('\n')}
<path d="M230 250A272 272 0 0 1 400 102" fill="none" stroke="#FFFFFF" stroke-width="12" stroke-linecap="round" opacity="0.5"/>
</svg>`
}

/**
 * The position is the number in the address, so inserting a cook before another changes the
 * portraits of those after it.
 */
const cooks = [
  { wall: '#FFE3D3', skin: '#F3C9A5', hair: '#2E2A28', coat: '#FFFFFF', hasHat: true },
  { wall: '#DCEBFA', skin: '#EDBB92', hair: '#4B3527', coat: '#3E5C76', hasHat: false },
  { wall: '#E3F1DC', skin: '#F6D3B3', hair: '#1F1C1B', coat: '#FF7A3C', hasHat: true },
  { wall: '#F3E4F5', skin: '#E2A97E', hair: '#3A2A20', coat: '#FFFFFF', hasHat: false },
]

/**
 * The hair is painted twice, once behind the face and once over the forehead. The hat comes last
 * because it has to cover the hair.
 */
const drawCook = ({
  wall,
  skin,
  hair,
  coat,
  hasHat,
}: (typeof cooks)[number]) => `<svg xmlns="http://www.w3.org/2000/svg" width="480" height="480">
<rect width="480" height="480" fill="${wall}"/>
<path d="M70 480Q76 352 240 344T410 480Z" fill="${coat}"/>
<path d="M200 300H280V356Q240 396 200 356Z" fill="${shade(skin, -18)}"/>
<path d="M144 206Q136 96 240 94T336 206Q340 260 322 272H158Q140 260 144 206Z" fill="${hair}"/>
<ellipse cx="240" cy="226" rx="82" ry="98" fill="${skin}"/>
<path d="M156 206Q176 150 240 152T324 206Q330 130 240 122T156 206Z" fill="${hair}"/>
<circle cx="208" cy="226" r="8" fill="#33302E"/><circle cx="272" cy="226" r="8" fill="#33302E"/>
<path d="M210 272Q240 298 270 272" fill="none" stroke="#B5543C" stroke-width="7" stroke-linecap="round"/>
${hasHat ? '<path d="M160 164V112Q104 96 126 50T208 34Q240 4 274 34T354 50Q376 96 320 112V164Q240 142 160 164Z" fill="#FFFFFF" stroke="#E4E4E8" stroke-width="5"/>' : ''}
</svg>`
