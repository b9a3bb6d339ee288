import { type Sandbox, startSandbox } from '../sandbox/sandbox'
import { loopback, originOf, origins, ports } from '../sandbox/settings'

/** Runs the stand-in servers beside a test file, with a fresh world for each test unless it is kept. */
export function useSandbox({ keepWorld = false } = {}): () => Sandbox {
  const { nodeNetwork } = globalThis as never as { nodeNetwork: Pick<typeof globalThis, 'fetch' | 'AbortController' | 'FormData'> }
  let sandbox: Sandbox
  beforeAll(async () => {
    sandbox = await startSandbox()
    // The settings name the usual ports; these servers took free ones.
    Object.assign(globalThis, nodeNetwork)
    globalThis.fetch = (address, init) => {
      const origin = origins.find((name) => String(address).startsWith(originOf(ports[name])))
      return nodeNetwork.fetch(
        origin ? String(address).replace(originOf(ports[origin]), `http://${loopback}:${sandbox.ports[origin]}`) : address,
        init,
      )
    }
  })
  if (!keepWorld) beforeEach(() => sandbox.renew())
  afterAll(() => sandbox.stop())
  return () => sandbox
}
