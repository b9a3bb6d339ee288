/*
 * Answers each request with a file streamed from the folder, or with 404, and hands back the port
 * in use and a way to stop.
 */
import { createReadStream, existsSync, statSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join, normalize } from 'node:path'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
}

/** Serves a folder as any plain web server would. */
export async function serveFolder(folder: string, port = 0) {
  const server = createServer((request, response) => {
    // The base is there only because `URL` can't parse a bare path; the query is dropped.
    const path = normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://site').pathname))
    // `/` becomes `/index.html`.
    const file = join(folder, path.endsWith('/') ? `${path}index.html` : path)
    if (!existsSync(file) || !statSync(file).isFile()) return void response.writeHead(404).end()
    response.writeHead(200, { 'Content-Type': types[extname(file)] ?? 'application/octet-stream' })
    createReadStream(file).pipe(response)
  })
  // With port 0 the system picks a free one, which `address()` can tell only after listening has
  // begun.
  await new Promise<void>((resolve) => server.listen(port, resolve))
  return {
    port: (server.address() as AddressInfo).port,
    stop: () => {
      server.close()
      // `close` alone refuses new connections but lets those in use go on.
      server.closeAllConnections()
    },
  }
}
