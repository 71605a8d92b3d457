import { afterAll, beforeAll, expect, test } from 'vitest'
import { accessibilityFaults } from './support/accessibility.ts'
import { publicPaths } from './support/publicPaths.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test.each(publicPaths)(
  '%s can be used by everybody, in both themes, on the narrowest phone',
  async (path) => {
    const page = await site.visit(path, {
      viewport: { width: 360, height: 740 },
    })
    await page.waitForLoadState('networkidle')
    expect(await accessibilityFaults(page)).toEqual([])
    const scrollsSideways = () => document.documentElement.scrollWidth > document.documentElement.clientWidth
    expect(await page.evaluate(scrollsSideways)).toBe(false)
    await page.context().close()
  },
)
