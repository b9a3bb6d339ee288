import type { Page } from '@playwright/test'

import type { Phone } from '../../journeys/phone'
import type { Sandbox } from '../../sandbox/sandbox'
import type { BuildName } from '../expo'

/** One line of the bench's table; without a limit the figure is only told. */
export type Row = { what: string; figure: number; unit?: string; atMost?: number; atLeast?: number }

/** What a file in `scripts/bench` gets: a sandbox and a browser of its own. A new page has a fresh profile, and closes the one before. */
export type Bench = {
  sandbox: Sandbox
  /** The app on its first tab, with the processor slowed down from then on. */
  signedIn(username?: string, spaceId?: string): Promise<Phone>
  /** A piece of the kit's page, with the processor slowed down. */
  openPiece(piece: string): Promise<Page>
  /** A phone on which nothing is open yet, at full speed. */
  newPhone(build?: BuildName): Promise<Phone & { address: string }>
  /** Where a build lies; it is made when first asked for. */
  folderOf(build: BuildName): Promise<string>
}

export type Measure = (bench: Bench) => Promise<Row[]>
