import { runInNewContext } from 'node:vm'
import { afterEach, expect, test, vi } from 'vitest'
import { Busy, Refusal } from '../responses.ts'
import { openServer } from '../server.ts'
import { startTestHost } from '../testHost.fixture.ts'
import { returnPage } from './returnPages.ts'
import { recoverPage } from './signInPages.ts'

afterEach(() => vi.restoreAllMocks())

test.each([
  [new Refusal(403, {}), 403, 'Sign in here'],
  [new Refusal(429, {}), 429, 'Too many attempts'],
  [new Busy(), 503, 'very busy'],
  [new Refusal(507, {}), 507, 'has a problem'],
  [new Error('a fault'), 500, 'has a problem'],
])(
  'if the host refuses a request with %j, people who are signing in see a page, and others get JSON',
  async (error, status, text) => {
    vi.spyOn(console, 'error').mockReturnValue()
    const server = await openServer({}, () => Promise.reject(error))
    const headers = { 'Accept-Language': 'es' }
    // The player began to sign in on an English page, and comes back from Google.
    const state = Buffer.from('redirect_uri=/en/jogo').toString('base64url')
    const page = await fetch(`${server.url}/~oauth/google?code=x&state=${state}`, { headers })
    const html = await page.text()
    expect([page.status, html]).toEqual([status, expect.stringContaining(text)])
    expect(html).toContain(`href="/~oauth/google?code=x&amp;state=${state}"`)
    const response = await fetch(`${server.url}/auth/v1/user`)
    expect([response.status, await response.json()]).toEqual([status, expect.anything()])
    // A page for a long query would take so much time that it delays everybody's pings.
    const long = await fetch(`${server.url}/~oauth/initiate?${'a&'.repeat(4000)}`)
    expect([long.status, await long.json()]).toEqual([status, expect.anything()])
    server.close()
  },
)

test('players whose browser stores nothing, and those with an old link, find a sign-in page that says so', async () => {
  const [, script] = /<body><script>(.*)<\/script>/s.exec(await returnPage('/en/jogo', {}).text())!
  let path = ''
  runInNewContext(script!, { location: { replace: (opened: string) => (path = opened) } })
  const host = await startTestHost()
  // Like the site, these pages are in English for people who prefer a language that it doesn't have.
  const read = async (path: string) =>
    (await fetch(host.url + path, { headers: { 'Accept-Language': 'fr, pt;q=0.9' } })).text()
  expect(await read(path)).toMatch(/<a href="\/en">.*Allow cookies.*Password/s)
  expect(await read('/~oauth/google?code=x')).toMatch(/wasn’t completed.*Password/s)
  expect(await read('/~oauth/recover')).toMatch(/no longer works.*Password/s)
  expect(await read('/~oauth/other')).toMatch(/no longer works.*Password/s)
  await host.close()
})

test.each([
  ['before', undefined, [false, true, false]],
  ['after', 'sent', [true, true, false]],
] as const)(
  'a double press on “Enviar link” sends one e-mail, also if its second half comes %s the response',
  async (_, message, ignored) => {
    const html = await recoverPage(new Request('https://zorbo.example/~oauth/recover'), message).text()
    const [, script] = /<script>(.*?)<\/script>/s.exec(html)!
    const page = { onsubmit(_press: object) {} }
    runInNewContext(script!, page)
    const isIgnored = (timeStamp: number) => {
      const preventDefault = vi.fn()
      page.onsubmit({ timeStamp, preventDefault })
      return preventDefault.mock.calls.length > 0
    }
    expect([300, 900, 2000].map(isIgnored)).toEqual(ignored)
  },
)
