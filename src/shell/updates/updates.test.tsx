/*
 * Tests how a page's files are found and crawled, and the update engine that builds on both. The
 * finding and crawling tests use plain strings and a callback, while the engine runs against a
 * replaced `fetch` that answers from `files` and `versions`. A test changes these entries midway
 * to imitate a host whose files change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { crawlAssets } from './crawlAssets.ts'
import { buildTagOf, crawlSeeds, listPageAssets, scanAssetUrls } from './pageAssets.ts'

const page = (...names: string[]) =>
  names.map((name) => `<script type="module" async="" src="/assets/${name}.js"></script>`).join('')
const files = new Map<string, string | number>()
let versions: unknown
let pages = 0

beforeEach(() => {
  vi.restoreAllMocks()
  files.clear()
  localStorage.clear()
  versions = { panel: '1.0.1', game: '9.9' }
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (target) => {
    const { pathname, search } = new URL(String(target), location.origin)
    if (pathname === '/api/public/version') return Response.json(versions)
    // An address with a query, such as the engine's `?probe=1`, gets the entry `page`, whatever
    // path the tests run under. An empty string passes `??` and becomes an empty file with status
    // 200, so only a missing entry gives 404.
    const file = files.get(search ? 'page' : pathname) ?? 404
    return typeof file === 'number' ? new Response('', { status: file }) : new Response(file)
  })
})

/** Loads the update engine as on a newly opened page. */
async function loadFreshEngine() {
  // The engine keeps its phase and the pending page in module variables. A new query makes the
  // browser evaluate the module again, so no test inherits another's finished download.
  pages += 1
  const engine: typeof import('./updateEngine.ts') = await import(
    /* @vite-ignore */ `./updateEngine.ts?page=${pages}`
  )
  const { result } = await renderHook(engine.useUpdateState)
  return { ...engine, state: () => result.current }
}

test('finds the files that a page and its files refer to', () => {
  const html = `${page('b-12345678', 'a-12345678')}<link href="/assets/x.css" rel="stylesheet"><link rel="modulepreload" href="/assets/c.js"><SCRIPT src="/assets/old.js"></SCRIPT>`
  expect(listPageAssets(html)).toEqual(['/assets/a-12345678.js', '/assets/b-12345678.js', '/assets/x.css'])
  expect(crawlSeeds(html)).toHaveLength(5)
  // The tag starts after the first hyphen that is followed by at least six word characters or
  // hyphens up to `.js`. That is why `arrow-up-Oy2EwIov` gives `up-Oy2`.
  expect(
    ['index-Ba4V4r4m', 'guias._slug-C-cGisz4', 'arrow-up-Oy2EwIov', 'plain'].map((name) =>
      buildTagOf([`/assets/${name}.js`]),
    ),
  ).toEqual(['Ba4V4r', 'C-cGis', 'up-Oy2', null])
  const text = `import"./b-1.js";const m=["assets/c-12345678.css",'d-12345678.png'];url(/assets/e.woff2) "./self.js" "/api/x.js"`
  expect(scanAssetUrls('/assets/self.js', text)).toEqual([
    '/assets/b-1.js',
    '/assets/c-12345678.css',
    '/assets/d-12345678.png',
    '/assets/e.woff2',
  ])
})

test('also fetches the files that it finds in others, and never reports less progress than before', async () => {
  const reports: number[] = []
  const texts = new Map([['/assets/a.js', 'import "./c.js"']])
  const fetchAsset = async (path: string) => texts.get(path)
  expect(await crawlAssets(['/assets/a.js', '/assets/b.js'], fetchAsset, (p) => reports.push(p))).toBe(3)
  // `c.js` becomes known before `a.js` is counted, so the steps are 1/3, 2/3 and 3/3. The last is
  // held at 99 until the crawl is over.
  expect(reports).toEqual([33, 66, 99, 100])
})

test('finds a newer build, downloads all of it and offers to switch to it', async () => {
  const engine = await loadFreshEngine()
  files.set('page', page('index-newnew1'))
  files.set('/assets/index-newnew1.js', 'import("./part.js");import("./gone.js")')
  // Status 500 fails the whole download, whereas the 404 for `gone.js` is only noted. The second
  // attempt therefore succeeds with that file still absent.
  files.set('/assets/part.js', 500)
  await engine.checkForUpdate()
  expect(engine.state()).toMatchObject({ phase: 'available', next: { panel: '1.0.1', game: null } })
  await engine.downloadUpdate()
  expect(engine.state()).toMatchObject({ phase: 'error', pct: null })
  files.set('/assets/part.js', '')
  engine.handleUpdateButtonPress()
  await expect.poll(() => engine.state()).toMatchObject({ phase: 'ready', pct: 100 })
  expect(localStorage.getItem('zq-app-saved')).toBe('newnew')
  // Make the next check find no newer build. It must not discard the finished download.
  files.set('page', '')
  await engine.checkForUpdate()
  expect(engine.state().phase).toBe('ready')
})

test.each([
  ['is up to date', '', 'current'],
  ['cannot be fetched', 503, 'error'],
] as const)('makes one request for two simultaneous checks of a page that %s', async (_, file, phase) => {
  const engine = await loadFreshEngine()
  files.set('page', file)
  await Promise.all([engine.checkForUpdate(), engine.checkForUpdate()])
  expect(engine.state().phase).toBe(phase)
  // The second call gets the promise of the first, and versions are requested only when a newer
  // build is found.
  expect(vi.mocked(fetch)).toHaveBeenCalledTimes(1)
  expect(engine.hasPendingUpdate()).toBe(false)
})
