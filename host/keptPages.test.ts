/*
 * Tests `keepPages` with a maker that ends each page with the number of requests it has received
 * so far. A repeated number therefore proves that a kept copy was sent, and a new one that the
 * maker was asked again. Each test starts with an empty cache and a count of zero.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Answer } from './answers.ts'
import { keepPages } from './keptPages.ts'

const asked: Request[] = []
let answerPage: Answer
beforeEach(() => {
  asked.length = 0
  answerPage = keepPages(async (request) => {
    asked.push(request)
    const { pathname, search } = new URL(request.url)
    if (pathname === '/moved') return new Response(null, { status: 301, headers: { Location: `/${search}` } })
    return new Response(`${pathname} ${asked.length}`, { status: pathname === '/nowhere' ? 404 : 200 })
  })
})

const ask = (path: string, headers: Record<string, string> = {}, host = 'zorbotest.com') =>
  answerPage(new Request(`https://${host}${path}`, { headers }))

test('a page is made once, and whoever wants it first leaves nothing in it', async () => {
  const visitors: Record<string, string>[] = [
    { Cookie: 'a=b', 'X-Forwarded-For': '203.0.113.7', 'Accept-Encoding': 'deflate, gzip;q=1, *;q=0.5' },
    { 'Accept-Encoding': 'gzip', Range: 'bytes=0-1' },
  ]
  // Both requests start together and share a key, since it holds the chosen encoding but not the
  // query. The second one waits for the first, so its `Range` header never reaches the maker.
  const pages = await Promise.all(visitors.map((headers, index) => ask(`/faq?utm_source=${index}`, headers)))
  expect(await Promise.all(pages.map((page) => page.text()))).toEqual(['/faq 1', '/faq 1'])
  expect(asked.map(({ url, headers }) => [url, ...headers])).toEqual([
    ['https://zorbotest.com/faq', ['accept-encoding', 'gzip'], ['host', 'zorbotest.com']],
  ])

  const etag = pages[0]!.headers.get('etag')!
  expect(await ask('/faq', { 'Accept-Encoding': 'gzip', 'If-None-Match': etag })).toMatchObject({
    status: 304,
  })
  // The origin is part of the key, so the same path on another host is made anew.
  expect(await (await ask('/faq', { 'Accept-Encoding': 'gzip' }, 'adm.zorbotest.com')).text()).toBe('/faq 2')
})

test('a moved page takes the query along, and a file that may change is kept for a moment only', async () => {
  expect((await ask('/moved?a=1')).headers.get('location')).toBe('/?a=1')
  expect((await ask('/moved?a=2')).headers.get('location')).toBe('/?a=2')
  const texts = []
  // Only the clock is faked, because expiry compares dates. Real timers and promises go on
  // working.
  vi.useFakeTimers({ toFake: ['Date'] })
  for (const path of ['/nowhere', '/sw.js', '/assets/a.js']) {
    // Each path is asked for after 0, 900 and 1100 ms in all, just before and after the limit of
    // 1000 ms.
    for (const ms of [0, 900, 200]) {
      vi.advanceTimersByTime(ms)
      texts.push(await (await ask(path)).text())
    }
  }
  vi.useRealTimers()
  // Counting starts at 5 because each of the two moved pages took two requests: one without the
  // query, and one with it. The 404 is never kept, `/sw.js` expires before its third request, and
  // the asset stays.
  expect(texts).toEqual([
    ...['/nowhere 5', '/nowhere 6', '/nowhere 7'],
    ...['/sw.js 8', '/sw.js 8', '/sw.js 9'],
    ...['/assets/a.js 10', '/assets/a.js 10', '/assets/a.js 10'],
  ])
  expect((await answerPage(new Request('https://zorbotest.com/', { method: 'POST' }))).status).toBe(405)
})
