import { originOf, ports } from '../sandbox/settings'
import { runWithSandbox } from './runWithSandbox'

await runWithSandbox(
  'start',
  `${originOf(ports.app)}  (the first opening takes a while: the app is built then)
                Escape is the phone's back button`,
)
