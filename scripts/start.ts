import { applicants } from '../sandbox/people'
import { startSandbox } from '../sandbox/sandbox'
import { originOf, ports, sandboxSettings } from '../sandbox/settings'
import { runExpo } from './expo'

const sandbox = await startSandbox(ports)
sandbox.world.onCode = ({ mobile, code }) => console.log(`SMS to ${mobile}: ${code}`)
const app = runExpo(sandboxSettings, 'start', '--port', String(ports.app))

// The applicants at the end are many, and there to be let in.
const people = sandbox.world.accounts
  .slice(0, -applicants.length)
  .map(({ username, mobile, memberships }) =>
    [username.padEnd(8), mobile.padEnd(11), memberships.map(({ roleName }) => roleName).join('、')].join('  '),
  )

console.log(`
  The app:      ${originOf(ports.app)}  (the first opening takes a while: the app is built then)
  Its servers:  ${originOf(ports.business)}/control/requests  shows what they were asked
  Sign in as:   ${people.join('\n                ')}
  Password:     ${sandbox.world.accounts[0]!.password}
  Ctrl-C ends all of it.
`)

const stop = () => {
  app.kill()
  void sandbox.stop().then(() => process.exit())
}
process.on('SIGINT', stop)
process.on('SIGTERM', stop)
app.once('exit', stop)
