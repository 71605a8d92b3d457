/*
 * Guards how the pages load: the weight of their scripts, syntax that a browser might refuse,
 * layout shifts, and presses that come before the scripts. The tests start from a blank page, so
 * that listeners, routes and init scripts are in place before the first real request. Where timing
 * matters, a route holds back fonts or scripts on a promise that the test resolves itself.
 */
import { globSync, readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openSite, type Site } from './support/site.ts'

/**
 * Maximum size of the scripts in kilobytes, compressed with gzip. On a slow phone, every additional 10 KB takes another
 * tenth of a second.
 */
const maxScriptKilobytes = 180

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test(`the first page loads at most ${maxScriptKilobytes} KB of script before the visitor does anything`, async () => {
  const page = await site.visit('about:blank')
  // Holds promises, because the listener can't wait for a body. The name is taken as soon as the
  // response arrives, so a second response for the same file isn't counted twice.
  const sizes = new Map<string, Promise<number>>()
  page.on('response', (response) => {
    const name = response.url().split('/').at(-1)!
    if (!name.endsWith('.js') || name === 'sw.js' || sizes.has(name)) return
    sizes.set(
      name,
      response.body().then((body) => gzipSync(body).length / 1000),
    )
  })
  await page.goto('/')
  await page.waitForLoadState('networkidle')
  const files = await Promise.all([...sizes].map(async ([name, size]) => ({ name, size: await size })))
  const total = files.reduce((sum, { size }) => sum + size, 0)
  const largest = files.sort((a, b) => b.size - a.size).map(({ name, size }) => `${name} ${size.toFixed(1)}`)
  expect(total, largest.join(', ')).toBeLessThanOrEqual(maxScriptKilobytes)
  // A listener that missed the scripts would give a total of 0 and pass the upper limit. This
  // lower limit catches that.
  expect(total).toBeGreaterThan(50)
})

test('no regular expression uses lookbehind: Safari before 16.4 would refuse the whole script', () => {
  const scripts = globSync('dist/client/assets/*.js')
  expect(scripts).not.toEqual([])
  // Matches `(?<=` and `(?<!`, but not a named group such as `(?<year>`.
  expect(scripts.filter((file) => /\(\?<[=!]/.test(readFileSync(file, 'utf8')))).toEqual([])
})

test.each(['/', '/calculadora-mbps', '/meu-ip'])(
  '%s loads without noticeable layout shifts',
  async (path) => {
    const page = await site.visit('about:blank', { viewport: { width: 360, height: 640 } })
    await page.addInitScript(`
      window.moved = 0
      const add = (shifts) => shifts.getEntries().forEach(({ value }) => { window.moved += value })
      new PerformanceObserver(add).observe({ type: 'layout-shift' })
    `)
    // Delays the fonts until the texts are visible, as on a slow connection.
    const painted = Promise.withResolvers<void>()
    await page.route('**/*.woff2', async (route) => {
      await painted.promise
      await route.continue()
    })
    // Waits just for the response to begin, because the load event could wait for fonts that are
    // still held back.
    await page.goto(path, { waitUntil: 'commit' })
    await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length > 0)
    painted.resolve()
    await page.waitForLoadState('networkidle')
    await page.evaluate(async () => {
      await document.fonts.ready
      // A callback runs before its frame is drawn. The second one therefore runs after a frame
      // with the final fonts, whose shift then counts.
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
    })
    // Larger layout shifts are noticeable.
    expect(await page.evaluate('moved')).toBeLessThan(0.1)
    await page.context().close()
  },
)

test('a language and the menu can be chosen before the page’s scripts have loaded', async () => {
  const visitor = { locale: 'en-US', viewport: { width: 360, height: 640 } }
  const page = await site.visit('about:blank', visitor)
  const scripts = Promise.withResolvers<void>()
  await page.route('**/*.js', async (route) => {
    await scripts.promise
    await route.continue()
  })
  await page.goto('/en/faq', { waitUntil: 'commit' })
  await page.getByRole('link', { name: 'Português' }).click()
  await page.getByRole('heading', { name: 'Perguntas frequentes' }).waitFor()
  await page.getByRole('button', { name: 'Menu' }).click()
  scripts.resolve()
  // The menu was pressed while its scripts were held back, so the press may take effect late but
  // must not be lost.
  await page.getByRole('navigation', { name: 'Menu móvel' }).waitFor()
  await page.waitForLoadState('networkidle')
  // Once the scripts run, they must not send this English browser back to `/en/faq`, since the
  // visitor chose Portuguese.
  expect(new URL(page.url()).pathname).toBe('/faq')
})
