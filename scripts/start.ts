import { startSandbox } from '../sandbox/sandbox'
import { originOf, ports, sandboxSettings } from '../sandbox/settings'
import { runExpo } from './expo'

const sandbox = await startSandbox(ports)
const app = runExpo(sandboxSettings, 'start', '--port', String(ports.app))

console.log(`
  The app:      ${originOf(ports.app)}  (the first opening takes a while: the app is built then)
  Its servers:  ${originOf(ports.business)}/control/requests  shows what they were asked
  Sign in as:   ${sandbox.world.accounts.map(({ username, mobile, name }) => `${username} (${mobile}, ${name})`).join('\n                ')}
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
