/** What went wrong, in words for the user. Any other error is a fault of the program, whose text no user reads. */
export class Failure extends Error {
  override name = 'Failure'

  /** Without a text the user reads that of whoever tells the failure. */
  constructor(text?: string | null) {
    super(text ?? '')
  }
}

/** A failure that has signed the user out: it is told whatever screen is in front by then. */
export class SignedOut extends Failure {}

/** Ends what nobody waits for any longer, as its user, its screen or its question is gone. Nobody is told. */
export class EndedError extends Error {
  override name = 'EndedError'
}
