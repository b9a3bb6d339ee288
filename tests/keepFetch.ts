/** React Native's Jest setup takes the place of Node's own network calls; tests over real HTTP want them back. */
Object.assign(globalThis, { nodeNetwork: { fetch, AbortController, FormData } })
