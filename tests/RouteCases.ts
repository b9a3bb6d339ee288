import type { ParamsOf } from '@/core/navigation'
import type { RouteName } from '@/core/routes'

import type { Sandbox } from '../sandbox/sandbox'

/** What a case may pick its samples from; the user is signed in by then, so service functions answer too. */
export type Samples = Pick<Sandbox, 'world' | 'control'>

type Given<T> = T | ((samples: Samples) => T | Promise<T>)

export type RouteCase<N extends RouteName = RouteName> = {
  /** A text, placeholder or label that only the loaded screen has. */
  shows: Given<string | RegExp>
  /** The username of who opens it; "noodle" unless told. */
  as?: string
  /** The account's first space unless told. */
  spaceId?: string
} & (undefined extends ParamsOf<N> ? { params?: Given<ParamsOf<N>> } : { params: Given<ParamsOf<N>> })

/** How the routes of one subsystem are opened in the phone's variant. */
export type RouteCases = { [N in RouteName]?: RouteCase<N> | RouteCase<N>[] }
