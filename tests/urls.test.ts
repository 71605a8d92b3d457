/*
 * Requests pages from the host without a browser, and so checks what the server itself sends:
 * status, redirects, language, metadata and headings. `ask` fetches a path and picks these details
 * out of the HTML, while `fetchAs` does the same for another host name but returns only status and
 * location. The test about storing pages bypasses the host and calls the built server in `dist`
 * directly, so a build must exist.
 */
import { pathToFileURL } from 'node:url'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { startTestHost, type TestHost } from '../host/testHost.fixture.ts'
import { publicPaths } from './support/publicPaths.ts'

let host: TestHost
beforeAll(async () => {
  host = await startTestHost()
})
afterAll(() => host.close())

async function ask(path: string, headers: Record<string, string> = {}) {
  // Redirects aren't followed, so that the tests see the 301 or 302 itself. Details missing from
  // the HTML become undefined and fail the comparison.
  const response = await fetch(host.url + path, { redirect: 'manual', headers })
  const html = await response.text()
  const one = (pattern: RegExp) => pattern.exec(html)?.[1]
  return {
    status: response.status,
    location: response.headers.get('location'),
    lang: one(/<html lang="([^"]+)"/),
    title: one(/<title>([^<]+)/),
    canonical: one(/rel="canonical" href="([^"]+)"/),
    alternates: html.match(/rel="alternate"/g)?.length,
    html,
  }
}

test.each(publicPaths)('%s is complete in three languages before any script has run', async (path) => {
  // The translated home pages are `/en` and `/es`, without a trailing slash.
  const tail = path === '/' ? '' : path
  const pages = await Promise.all([ask(path), ask(`/en${tail}`), ask(`/es${tail}`)])
  expect(pages.map(({ status }) => status)).toEqual([200, 200, 200])
  expect(pages.map(({ lang }) => lang)).toEqual(['pt-BR', 'en', 'es'])
  expect(pages.map(({ canonical }) => canonical)).toEqual([path, `/en${tail}`, `/es${tail}`])
  expect(pages.map(({ alternates }) => alternates)).toEqual([4, 4, 4])
  // Two languages may share a title, but not all three.
  expect(new Set(pages.map(({ title }) => title)).size).toBeGreaterThan(1)
  if (path !== '/jogo') expect(pages.map(({ html }) => /<h1/.test(html))).toEqual([true, true, true])
})

// Queries must survive as text. Parsed as numbers, the long `gclid` would be rounded to
// 12345678901234567000 and `1.0` would become `1`.
test.each([
  ['/comparar-servidores', 301, '/servidores'],
  ['/en/comparar-servidores', 301, '/en/servidores'],
  ['/teste-velocidade', 301, '/'],
  ['/es/teste-velocidade', 301, '/es'],
  ['/teste-velocidade?gclid=12345678901234567890&utm_id=1.0', 301, '/?gclid=12345678901234567890&utm_id=1.0'],
  ['/jogo/', 301, '/jogo'],
  ['/en/guias/?utm_source=news', 301, '/en/guias?utm_source=news'],
])('%s redirects permanently (%i) to %s', async (path, status, location) => {
  expect(await ask(path)).toMatchObject({ status, location })
})

test('a campaign may add anything to the query', async () => {
  expect(await ask('/faq?gclid=12345678901234567890&utm_id=1.0&a=1&a=2')).toMatchObject({ status: 200 })
})

test('the panel has separate pages, and its host name redirects to them', async () => {
  // A language prefix is accepted, but the panel stays Portuguese.
  for (const path of ['/adm', '/adm/entrar', '/adm/nova-senha', '/en/adm', '/es/adm/entrar']) {
    const { status, lang, html } = await ask(path)
    expect([status, lang]).toEqual([200, 'pt-BR'])
    expect(html).toContain('content="noindex, nofollow"')
    expect(html).toContain('href="/adm.webmanifest"')
    expect(html).not.toContain('<footer')
  }
  const onPanelHost = await fetchAs('adm.zorbotest.com', '/')
  // Only the root redirects, and temporarily. Other paths are served under this host name as well.
  expect(onPanelHost).toEqual([302, '/adm'])
  expect(await fetchAs('adm.zorbotest.com', '/teste-ping')).toEqual([200, null])
})

test('pages can be stored as files, since they are the same on any day', async () => {
  const { default: site } = await import(pathToFileURL('dist/server/server.js').href)
  const render = async (path: string, day: string) => {
    vi.setSystemTime(day)
    const page: Response = await site.fetch(new Request(`http://localhost${path}`))
    // Removes the timestamp of the rendering, the only part of a page that may differ from day to day.
    return (await page.text()).replace(/\bu:\d{13}/g, '')
  }
  // Only `Date` is faked. With faked timers, rendering that waits for one would never finish.
  vi.useFakeTimers({ toFake: ['Date'] })
  try {
    for (const path of [...publicPaths, '/adm', '/adm/entrar']) {
      const page = await render(path, '2027-01-01T12:00')
      // Compares to a boolean, so a failure names the path instead of printing two whole pages.
      expect(page === (await render(path, '2028-06-24T12:00')), path).toBe(true)
    }
  } finally {
    vi.useRealTimers()
  }
})

test('unknown URLs show a 404 page within the site', async () => {
  // Covers an extra segment, a slug in the wrong case, and a path that merely begins like the
  // panel's. The footer shows that the public site answers.
  for (const path of ['/en/nada', '/jogo/extra', '/guias/O-QUE-E-PING', '/administrador']) {
    const { status, html } = await ask(path)
    expect([path, status]).toEqual([path, 404])
    expect(html).toContain('404')
    expect(html).toContain('<footer')
  }
})

/** Requests a path under another host name, which `fetch` doesn't allow. */
async function fetchAs(hostName: string, path: string): Promise<[number, string | null]> {
  const { get } = await import('node:http')
  return new Promise((resolve, reject) => {
    get(host.url + path, { headers: { Host: hostName } }, (response) => {
      // Discards the body, because an unread response would keep its connection occupied.
      response.resume()
      resolve([response.statusCode ?? 0, response.headers.location ?? null])
    }).on('error', reject)
  })
}
