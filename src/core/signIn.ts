/** One stay of one user in one space: signing in, signing out and changing space each begin a new one. */
export type SignIn = { readonly begun: number }

let current: SignIn = { begun: 0 }

export const currentSignIn = (): SignIn => current

export function beginSignIn() {
  current = { begun: current.begun + 1 }
}

/** Fails what belongs to a stay that is over; nobody is told. */
export class EndedError extends Error {
  override name = 'EndedError'
}
