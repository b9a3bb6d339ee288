/** The Wi-Fi networks and the Bluetooth devices in reach of the played phone, which has joined the first network. */

const networks = [
  { name: '后厨', gigahertz: 2.4, password: '12345678' },
  { name: '后厨-5G', gigahertz: 5, password: '12345678' },
  { name: '前厅', gigahertz: 2.4, password: 'huanying888' },
  { name: 'TeaHouse Guest', gigahertz: 2.4, password: 'longjing2024' },
]

/** What a scan hears: a network from each of its access points and bands, and one that hides its name. */
export const accessPoints = [
  { name: '后厨', level: -48 },
  { name: '', level: -52 },
  { name: 'TeaHouse Guest', level: -81 },
  { name: '后厨-5G', level: -55 },
  { name: '前厅', level: -67 },
  { name: '后厨', level: -71 },
  { name: '前厅', level: -60 },
]

export type PlayedDevice = {
  address: string
  name: string
  /** The 16-bit id of the service that it advertises. */
  service: string
  /** Its maker's mark, a byte of its own, and its kind. */
  mark: number[]
  /** What it notifies after a write, and how many milliseconds later. */
  answer?: (frame: number[]) => { bytes: number[]; after: number } | undefined
}

const bytesOf = (text: string) => [...new TextEncoder().encode(text)]
const hexBytes = (text: string) => text.match(/\w\w/g)!.map((pair) => parseInt(pair, 16))

/** Flags, service, manufacturer data and name, filled up with zeros as Android hands them over. */
export function advertisingRecordOf({ address, name, service, mark }: PlayedDevice): number[] {
  const structures = [
    [0x01, 0x06],
    [0x03, ...hexBytes(service).reverse()],
    [0xff, ...mark, ...hexBytes(address)],
    [0x09, ...bytesOf(name)],
  ]
  const record = structures.flatMap((structure) => [structure.length, ...structure])
  return [...record, ...Array<number>(62 - record.length).fill(0)]
}

/** A stove's firmware. It ignores a frame that isn't whole. */
const firmware =
  (cgid: string): PlayedDevice['answer'] =>
  (frame) => {
    const [head, command, messageId = 0, length = 0, ...rest] = frame
    if (head !== 0xaa || rest.length !== length + 1) return undefined
    const reply = (outcome: number, item: number[], after: number) => {
      const content = [outcome, 0, item.length, 0, 0, 0, ...item]
      return { bytes: [0xaa, command!, messageId, content.length, ...content, 0], after }
    }
    if (command === 1) return reply(0, bytesOf(cgid), 150)

    const [nameLength = 0, passwordLength = 0, ...texts] = rest
    if (command !== 2 || nameLength + passwordLength + 2 !== length) return undefined
    const text = (from: number, count: number) => new TextDecoder().decode(Uint8Array.from(texts.slice(from, from + count)))
    const network = networks.find(({ name }) => name === text(0, nameLength))
    const hasJoined = network?.gigahertz === 2.4 && network.password === text(nameLength, passwordLength)
    return reply(hasJoined ? 0 : 1, [], 1500)
  }

const stove = { service: 'F001', mark: [0x56, 0x53, 0x01, 0xb0, 0x21] }
const wok = { service: 'F001', mark: [0x56, 0x53, 0x01, 0xb0, 0x11] }

export const playedDevices: PlayedDevice[] = [
  { ...stove, address: 'C4:7F:51:0A:00:01', name: 'Q1-0A0001', answer: firmware('CG1001000006') },
  { ...stove, address: 'C4:7F:51:0B:00:01', name: 'Q1-0B0001', answer: firmware('CG00Q1000001') },
  { ...wok, address: 'D8:3A:DD:1B:00:01', name: 'POT-0001' },
  { ...stove, address: 'C4:7F:51:0B:00:02', name: 'Q1-0B0002', answer: firmware('CG00Q1000002') },
  { address: '5C:31:3E:77:20:9F', name: 'Fridge Probe', service: '1809', mark: [0xff, 0xff, 0x01, 0x00, 0x07] },
  // It can be connected, but never answers.
  { ...stove, address: 'C4:7F:51:0B:00:03', name: 'Q1-0B0003' },
  { ...wok, address: 'D8:3A:DD:1B:00:02', name: 'POT-0002' },
]
