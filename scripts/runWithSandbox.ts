/*
 * Checks that the sandbox's ports are free, starts its servers and then Expo's process, prints a
 * banner for whoever signs in, and ties the two lives together. The order counts: the ports are
 * probed before anything runs, and the banner reads accounts that exist only once the sandbox has
 * started. From then on a signal or the end of Expo leads to the same shutdown.
 */
import { createServer } from 'node:net'
import { createInterface } from 'node:readline'

import { applicants } from '../sandbox/accounts/samples'
import { startSandbox } from '../sandbox/sandbox'
import { originOf, ports, sandboxSettings } from '../sandbox/settings'
import { runExpo } from './expo'

/**
 * The return type `never` tells the compiler that nothing after a call of it runs.
 */
export function giveUp(reason: string): never {
  console.error(reason)
  process.exit(1)
}

/**
 * Finds out by listening there for a moment. Only EADDRINUSE counts as taken: a machine without
 * IPv6 fails on `::1` with another code, and the port passes as free.
 */
const isTakenAt = (port: number, host: string) =>
  new Promise<boolean>((resolve) => {
    const server = createServer()
    server.once('error', ({ code }: NodeJS.ErrnoException) => resolve(code === 'EADDRINUSE'))
    // The answer waits for the close, so that the probe itself no longer holds the port when the
    // real server asks for it.
    server.listen(port, host, () => server.close(() => resolve(false)))
  })

/** Runs a command of Expo beside the stand-in servers, until either is ended. `aboutTheApp` opens the banner; `isNews` chooses what Expo may say below it. */
export async function runWithSandbox(command: string[], aboutTheApp: string, isNews?: (line: string) => boolean) {
  for (const port of Object.values(ports)) {
    // Both loopback addresses are tried, since a program may listen on one of them alone.
    if ((await isTakenAt(port, '127.0.0.1')) || (await isTakenAt(port, '::1')))
      giveUp(`Port ${port} is taken: end what listens there, perhaps an earlier start.`)
  }
  const sandbox = await startSandbox(ports)
  sandbox.world.onCode = ({ mobile, code }) => console.log(`SMS to ${mobile}: ${code}`)
  const app = runExpo(sandboxSettings, [...command, '--port', String(ports.app)], isNews && ['inherit', 'pipe', 'inherit'])
  if (app.stdout) createInterface(app.stdout).on('line', (line) => isNews?.(line) && console.log(line))

  // The applicants at the end are many, and there to be let in.
  const people = sandbox.world.accounts
    .slice(0, -applicants.length)
    .map(({ username, mobile, memberships }) =>
      [username.padEnd(8), mobile.padEnd(11), memberships.map(({ roleName }) => roleName).join('、')].join('  '),
    )

  console.log(`
  The app:      ${aboutTheApp}
  Its servers:  ${originOf(ports.business)}/control/requests  shows what they were asked
  Sign in as:   ${people.join('\n                ')}
  Password:     ${sandbox.world.accounts[0]!.password}
  SMS codes:    appear here, in this terminal
  Ctrl-C ends all of it.
`)

  // Ends Expo first, and leaves this process only when the sandbox has stopped too.
  const stop = (status: number) => {
    app.kill()
    void sandbox.stop().then(() => process.exit(status))
  }
  process.on('SIGINT', () => stop(0))
  process.on('SIGTERM', () => stop(0))
  // The status is null when a signal ended Expo; that counts as 0.
  app.once('exit', (status) => stop(status ?? 0))
}
