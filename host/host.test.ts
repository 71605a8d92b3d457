import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { brotliCompressSync, gzipSync } from 'node:zlib'
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { startTestHost, type TestHost } from './testHost.fixture.ts'

let host: TestHost
const buildFolder = mkdtempSync(join(tmpdir(), 'zorbo-build-'))

const page = `<p>${'Zorbo '.repeat(500)}</p>`
const build: Record<string, string | Buffer> = {
  'client/index.html': page,
  'client/index.html.br': brotliCompressSync(page),
  'client/index.html.gz': gzipSync(page),
  'client/404.html': 'Não há nada aqui',
  'client/en/404.html': 'Nothing is here',
  'client/en/faq.html': page,
  'client/en/jogo.html': page,
  'client/jogo.html': page,
  'client/adm.html': page,
  'client/en/adm/entrar.html': page,
  'client/assets/page-a1b2c3d4.js': 'let a',
  'earlier/assets/page-01234567.js': 'let a',
  'client/site.webmanifest': '{}',
  'client/sw.js': 'let b',
  'client/icon.png': '',
  'client/logo.svg': '',
  'client/sitemap.xml': '',
  'client/game.apk': Buffer.alloc(9_000_000, 'Zorbo'),
}

beforeAll(async () => {
  for (const [path, content] of Object.entries(build)) {
    const file = join(buildFolder, path)
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, content)
  }
  host = await startTestHost({ buildFolder })
})

afterEach(() => {
  host.faults = undefined
})

afterAll(async () => {
  await host.close()
  rmSync(buildFolder, { recursive: true })
})

test.each([
  ['/', 200, 'text/html', 'no-cache'],
  ['/en/faq', 200, 'text/html', 'no-cache'],
  ['/nowhere', 404, 'text/html', 'no-cache'],
  ['/index', 404, 'text/html', 'no-cache'],
  ['/en/404', 404, 'text/html', 'no-cache'],
  ['/jogo.html', 200, 'text/html', 'no-cache'],
  ['/adm.html', 404, 'text/plain', 'no-cache'],
  ['/assets/page-a1b2c3d4.js', 200, 'text/javascript', 'max-age=31536000, immutable'],
  ['/assets/page-01234567.js', 200, 'text/javascript', 'max-age=31536000, immutable'],
  ['/sw.js', 200, 'text/javascript', 'no-cache'],
  ['/icon.png', 200, 'image/png', 'public, max-age=604800'],
  ['/logo.svg', 200, 'image/svg+xml', 'no-cache'],
  ['/sitemap.xml', 200, 'application/xml', 'no-cache'],
  ['/site.webmanifest', 200, 'application/manifest+json', 'no-cache'],
  ['/assets/page-00000000.js', 404, 'text/plain', 'no-cache'],
  ['/nowhere.png', 404, 'text/plain', 'no-cache'],
  ['/downloads/game.apk', 404, 'text/plain', 'no-cache'],
  ['/cdn-cgi/trace', 404, 'text/plain', 'no-cache'],
  ['/api/test/pong', 404, 'text/plain', 'no-cache'],
  ['/api/test/ping', 200, 'text/plain', 'no-store, no-transform'],
])('%s responds with status %i and type %s', async (path, status, type, caching) => {
  const response = await fetch(host.url + path)
  expect(response.status).toBe(status)
  expect(response.headers.get('content-type')).toContain(type)
  expect(response.headers.get('cache-control')).toBe(caching)
  if (type !== 'text/html') expect(await response.text()).not.toContain('Zorbo')
})

test('pages accept a long query, but the speed test refuses one', async () => {
  const query = `?utm_campaign=${'a'.repeat(2000)}`
  const paths = ['/en/faq', '/api/test/ping', '/api/lookup', '/cdn-cgi/trace']
  const responses = await Promise.all(paths.map((path) => fetch(host.url + path + query)))
  expect(responses.map(({ status }) => status)).toEqual([200, 414, 414, 414])
})

test('a browser that revalidates a file may cache it for as long as before', async () => {
  const icon = await fetch(`${host.url}/icon.png`)
  const again = await fetch(`${host.url}/icon.png`, {
    headers: { 'If-None-Match': icon.headers.get('etag')!, 'Cache-Control': 'max-age=0' },
  })
  expect([again.status, again.headers.get('cache-control')]).toEqual([304, 'public, max-age=604800'])
})

test('an unknown URL returns the 404 page in its language, with status 404 even if the browser has cached it', async () => {
  for (const [path, text] of [
    ['/en/a/b', 'Nothing is here'],
    ['/guias/a', 'Não há nada aqui'],
  ]) {
    const response = await fetch(host.url + path)
    expect([response.status, await response.text()]).toEqual([404, text])
    const again = await fetch(host.url + path, {
      headers: { 'If-None-Match': response.headers.get('etag')! },
    })
    expect(again.status).toBe(404)
  }
})

test('an interrupted download of a large file can be resumed', async () => {
  const whole = await fetch(`${host.url}/game.apk`)
  await whole.body?.cancel()
  const rest = await fetch(`${host.url}/game.apk`, {
    headers: { Range: 'bytes=8999998-', 'If-Range': whole.headers.get('last-modified')! },
  })
  expect([rest.status, await rest.text()]).toEqual([206, 'bo'])
})

test('other sites may show the game in a frame, but no other page', async () => {
  const paths = ['/jogo', '/en/jogo', '/adm', '/en/adm/entrar', '/']
  const rules = await Promise.all(
    paths.map(async (path) => (await fetch(host.url + path)).headers.get('content-security-policy')),
  )
  const own = "frame-ancestors 'self'"
  expect(rules).toEqual([null, null, own, own, own])
})

test('a page is sent compressed and arrives complete', async () => {
  for (const encoding of ['br', 'gzip']) {
    const page = await fetch(host.url, { headers: { 'Accept-Encoding': encoding } })
    expect(page.headers.get('content-encoding')).toBe(encoding)
    expect(await page.text()).toHaveLength(3007)
  }
})

test('a download has the requested length, up to a limit, and nothing on the way can compress it', async () => {
  const response = await fetch(`${host.url}/api/test/download?bytes=1000001&r=x`)
  const body = Buffer.from(await response.arrayBuffer())
  expect(body).toHaveLength(1_000_001)
  expect(gzipSync(body).length).toBeGreaterThan(1_000_000)
  const endless = await fetch(`${host.url}/api/test/download?bytes=1e15`)
  expect(endless.headers.get('content-length')).toBe('100000000')
  await endless.body?.cancel()
  for (const wrong of ['', '?bytes=-1', '?bytes=some']) {
    expect((await fetch(`${host.url}/api/test/download${wrong}`)).status).toBe(400)
  }
})

test('an upload of any size is counted, even from a page of another site', async () => {
  const preflight = await fetch(`${host.url}/api/test/upload`, { method: 'OPTIONS' })
  expect(preflight.ok).toBe(true)
  expect(preflight.headers.get('access-control-allow-headers')).toBe('Content-Type')
  const response = await fetch(`${host.url}/api/test/upload`, {
    method: 'POST',
    body: Buffer.alloc(12_000_000),
  })
  expect(await response.json()).toEqual({ bytes: 12_000_000 })
  expect(response.headers.get('access-control-allow-origin')).toBe('*')
  expect(response.headers.get('timing-allow-origin')).toBe('*')
})

test('visitors see no IP address that they have sent, nor the proxy’s, and operators get a warning', async () => {
  const warning = vi.spyOn(console, 'warn').mockReturnValue()
  const response = await fetch(`${host.url}/api/ip`, {
    headers: { 'X-Forwarded-For': '8.8.8.8', 'CF-IPCountry': 'BR' },
  })
  const unknown = { asn: null, provider: null, country: null, region: null, city: null }
  expect(await response.json()).toEqual({ ip: null, version: null, ...unknown })
  // Without a proxy, a browser on the host's own machine has a public address that the host doesn't know.
  const lookup = await fetch(`${host.url}/api/lookup?fields=success,ip,type`)
  expect(await lookup.json()).toEqual({ success: false, ip: null, type: null })
  expect(warning.mock.calls).toEqual([[expect.stringContaining('TRUST_PROXY=1')]])
  warning.mockRestore()
})

test('behind a proxy, only the address that the proxy has added counts', async () => {
  const proxied = await startTestHost({ buildFolder, trustProxy: true })
  const ask = async (forwarded: string) =>
    (await fetch(`${proxied.url}/api/ip`, { headers: { 'X-Forwarded-For': forwarded } })).json()
  expect(await ask('8.8.8.8, 203.0.113.7')).toMatchObject({ ip: '203.0.113.7', version: 'IPv4' })
  expect(await ask('2001:db8::1')).toMatchObject({ ip: '2001:db8::1', version: 'IPv6' })
  await proxied.close()
})

test('a test can make any request go wrong', async () => {
  host.faults = (path) => (path === '/api/ip' ? 503 : path === '/api/test/ping' ? 'cut' : 'stall')
  expect((await fetch(`${host.url}/api/ip`)).status).toBe(503)
  await expect(fetch(`${host.url}/api/test/ping`)).rejects.toThrow()
  await expect(fetch(host.url, { signal: AbortSignal.timeout(100) })).rejects.toThrow('timeout')
})
