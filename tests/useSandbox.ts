import { client } from '@/services/transport'

import { type Sandbox, startSandbox } from '../sandbox/sandbox'
import { originOf, ports } from '../sandbox/settings'

/** Runs the stand-in servers beside a test file, with a fresh world for each test. */
export function useSandbox(): () => Sandbox {
  let sandbox: Sandbox
  beforeAll(async () => {
    sandbox = await startSandbox()
    // The settings name the usual ports; these servers took free ones.
    client.interceptors.request.use((config) => {
      for (const origin of ['business', 'auth', 'storage'] as const) {
        config.baseURL = config.baseURL?.replace(originOf(ports[origin]), originOf(sandbox.ports[origin]))
      }
      return config
    })
  })
  beforeEach(() => sandbox.renew())
  afterAll(() => sandbox.stop())
  return () => sandbox
}
