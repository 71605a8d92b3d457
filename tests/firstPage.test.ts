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
  const page = await site.visit('about:blank')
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
  expect(total, largest.join(', ')).toBeLessThanOrEqual(mostScript)
  expect(total).toBeGreaterThan(50)
})
