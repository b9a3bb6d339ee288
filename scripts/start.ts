import { originOf, ports } from '../sandbox/settings'
import { runWithSandbox } from './runWithSandbox'

await runWithSandbox(
  // Else the whole network could read the source.
  ['start', '--localhost'],
  `${originOf(ports.app)}  (the first opening takes a while: the app is built then)
                Escape is the phone's back button`,
)
