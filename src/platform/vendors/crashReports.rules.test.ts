/*
 * Checks that tagged cleans the breadcrumbs an event already carries.
 */
import { tagged } from './crashReports.rules'

test("a report holds no password, though the phone's own client has noted the whole address", () => {
  const [url, query] = ['https://auth.example/uaa/oauth/login', 'username=chef&password=Geheim123']
  const request = { method: 'POST', status_code: 200 }
  const breadcrumbs = [
    { category: 'http', data: { ...request, url: `${url}?${query}`, 'http.query': query } },
    { category: 'console', message: query },
  ]
  // The console note is dropped whole. The request keeps its method, status and bare address,
  // while http.query goes because only those three fields are copied.
  expect(tagged({ type: undefined, breadcrumbs }).breadcrumbs).toEqual([{ category: 'http', data: { ...request, url } }])
})
