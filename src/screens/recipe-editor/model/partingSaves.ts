let running: Promise<unknown> = Promise.resolve()

/** Notes the saves that an editor still runs when it is left. */
export function notePartingSaves(saves: Promise<unknown>) {
  running = Promise.allSettled([running, saves]).then(() => {})
}

/** Reads a recipe once those saves have ended, so that the answer holds them. */
export const afterPartingSaves = <T>(read: () => Promise<T>): Promise<T> => running.then(read)
