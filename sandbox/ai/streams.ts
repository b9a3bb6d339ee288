/*
 * Plays the AI host that writes a dish as server-sent events. A request picks a dish by prompt or
 * photo, and piecesOf cuts its text into small events and sends them at the pace and with the
 * ending that world.aiStream sets. Pieces deliberately don't line up with events or characters, so
 * a client has to join bytes before it decodes them.
 */
import { setTimeout } from 'node:timers/promises'

import type { Prompt } from '@/services/recipes/aiRecipe'

import { type Call, type Handlers, HangUp, Reply, serves } from '../frame/answers'
import { recipeForPhoto, recipeForPrompt } from './suggestions'

/** How the AI host writes. */
export type StreamManner = {
  /** Milliseconds between two events. */
  pause: number
  /** A stream that is "stalled" or "broken" gets halfway, and then stays silent or loses its connection. */
  outcome: 'whole' | 'empty' | 'stalled' | 'broken'
  /** In place of a dish. */
  text?: string
}

const LETTERS_PER_EVENT = 5

/**
 * Each line of the text needs a data field of its own, and an empty line closes the event: 'a\nb'
 * becomes 'data: a\ndata: b\n\n'.
 */
const eventOf = (data: string) =>
  Buffer.from(
    `${data
      .split('\n')
      .map((line) => `data: ${line}\n`)
      .join('')}\n`,
  )

/** Each piece ends one byte into the first character of the next event. */
async function* piecesOf(dish: string, { pause, outcome, text = dish }: StreamManner) {
  // The s flag lets a piece hold line breaks, and the u flag keeps it from splitting a surrogate
  // pair.
  const events = (text.match(new RegExp(`.{1,${LETTERS_PER_EVENT}}`, 'gsu')) ?? []).map(eventOf)
  // Half of an odd number is a fraction, which slice cuts off: 7 events send 3.
  const sent = { whole: events.length, empty: 0, stalled: events.length / 2, broken: events.length / 2 }[outcome]
  // Seven bytes; a Chinese character takes three in UTF-8, so the cut falls inside it.
  const cut = 'data: '.length + 1
  // With ref: false a pending pause doesn't keep the process alive.
  const wait = () => setTimeout(pause, undefined, { ref: false })
  let held = Buffer.from(': ready\n\n')
  for (const event of events.slice(0, sent)) {
    yield Buffer.concat([held, event.subarray(0, cut)])
    held = event.subarray(cut)
    await wait()
  }
  // The rest of the last event is still held back at this point.
  yield held
  await wait()
  if (outcome === 'broken') throw new HangUp()
  // Repeats comment lines, which carry no data, until the reader goes away, so [DONE] isn't
  // reached.
  while (outcome === 'stalled') yield await wait().then(() => ': thinking\n\n')
  yield eventOf('[DONE]')
}

function stream({ account, world }: Call, dish: string): Reply {
  if (!account) return new Reply(401, { message: 'token expired' })
  // The copy fixes the manner at the start, so a later control call doesn't affect a running
  // stream.
  return new Reply(200, piecesOf(dish, { ...world.aiStream }), { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' })
}

export const streams: Handlers = {
  'POST /recipe-ai/image/identify/stream': serves<Buffer<ArrayBuffer>>(async (call) => {
    // Response parses the multipart body, for which it needs the boundary from the content type.
    const form = await new Response(call.body, { headers: { 'Content-Type': call.headers['content-type'] ?? '' } }).formData()
    const { file, msg } = Object.fromEntries(form as unknown as Iterable<[string, string | Blob]>)
    if (!(file instanceof Blob) || !msg) return new Reply(400, { message: 'the parts must be file and msg' })
    return stream(call as Call, recipeForPhoto(file.size))
  }),
  'POST /recipe-ai/recipe/recommend/stream': serves<Prompt>((call) => stream(call as Call, recipeForPrompt(call.body.chatContent))),
}
