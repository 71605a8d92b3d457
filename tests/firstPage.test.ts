import { gzipSync } from 'node:zlib'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openSite, type Site } from './support/site.ts'

/** In thousands of bytes, compressed as most hosts do. On a slow phone each ten more cost a tenth of a second. */
const mostScript = 180

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test(`the first page loads at most ${mostScript} KB of script until its visitor acts`, async () => {
  const files = (await firstScripts()).map(({ name, body }) => ({ name, size: gzipSync(body).length / 1000 }))
  const total = files.reduce((sum, { size }) => sum + size, 0)
  const largest = files.sort((a, b) => b.size - a.size).map(({ name, size }) => `${name} ${size.toFixed(1)}`)
  expect(total, largest.join(', ')).toBeLessThanOrEqual(mostScript)
  expect(total).toBeGreaterThan(50)
})

test('no script of the first page looks behind in a pattern: Safari before 16.4 refuses such a file whole', async () => {
  const scripts = (await firstScripts()).map(({ body }) => body.toString())
  expect(scripts.flatMap((script) => script.match(/.{0,30}\(\?<[=!].{0,30}/g) ?? [])).toEqual([])
})

/** What the first page loads until its visitor acts. */
async function firstScripts(): Promise<{ name: string; body: Buffer }[]> {
  const page = await site.visit('about:blank')
  const bodies = new Map<string, Promise<Buffer>>()
  page.on('response', (response) => {
    const name = response.url().split('/').at(-1)!
    if (name.endsWith('.js') && name !== 'sw.js' && !bodies.has(name)) bodies.set(name, response.body())
  })
  await page.goto('/')
  await page.waitForLoadState('networkidle')
  const scripts = await Promise.all([...bodies].map(async ([name, body]) => ({ name, body: await body })))
  await page.context().close()
  return scripts
}

test.each(['/', '/calculadora-mbps', '/meu-ip'])(
  '%s keeps its texts in place while it loads',
  async (path) => {
    const page = await site.visit('about:blank', { viewport: { width: 360, height: 640 } })
    await page.addInitScript(`
      window.moved = 0
      const add = (shifts) => shifts.getEntries().forEach(({ value }) => { window.moved += value })
      new PerformanceObserver(add).observe({ type: 'layout-shift' })
    `)
    // Texts are read before the fonts are there.
    const painted = Promise.withResolvers<void>()
    await page.route('**/*.woff2', async (route) => {
      await painted.promise
      await route.continue()
    })
    await page.goto(path, { waitUntil: 'commit' })
    await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length > 0)
    painted.resolve()
    await page.waitForLoadState('networkidle')
    await page.evaluate(async () => {
      await document.fonts.ready
      await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
    })
    // People notice more than that.
    expect(await page.evaluate('moved')).toBeLessThan(0.1)
    await page.context().close()
  },
)
