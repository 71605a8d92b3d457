/*
 * Checks in a browser how the site behaves while a visitor moves between its pages, with blocked
 * storage, a keyboard, a phone or a double click. One site is opened before the first test and
 * shared by the rest, while each test opens its own page through `site.visit`. Where the outcome
 * depends on the site's scripts, a test first waits for them or for a quiet network. Titles and
 * focus change some time after a click, so they are polled rather than read once.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { phone } from './support/fingers.ts'
import { expectInView } from './support/inView.ts'
import { openSite, type Site, waitForScripts } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

// The second column is an origin without its port, where an empty string means the site's usual
// address. The third is a function that runs inside the page before the page's own scripts.
test.each([
  ['with everything', '', () => {}],
  // The test browser treats the site's own host names as secure even without HTTPS, but not this one.
  ['without https', 'http://plain.zorbotest.com', () => {}],
  ['without storage', '', refuseStorage],
])('a browser %s opens pages, and switches language and theme, without errors', async (_, name, prepare) => {
  // The blank page gives time to attach the listeners and the init script. An init script only
  // affects later navigations, and errors of the first real page would otherwise be missed.
  const page = await site.visit('about:blank')
  const errors: string[] = []
  page.on('pageerror', ({ message }) => errors.push(message))
  page.on('console', (entry) => entry.type() === 'error' && errors.push(entry.text()))
  await page.addInitScript(prepare)
  await page.goto(name ? `${name}:${site.host.port}/faq` : '/faq')
  await waitForScripts(page)
  await page.getByRole('link', { name: 'English' }).click()
  await page.getByRole('button', { name: 'Switch to dark mode' }).click()
  await page.getByRole('link', { name: 'Guides' }).first().click()
  await expect.poll(() => page.title()).toBe('Guides to understand your internet | ZorboTest')
  // The dark theme was chosen on the previous page, so this also checks that it survives following
  // a link.
  expect(await page.locator('html.dark').count()).toBe(1)
  expect(errors).toEqual([])
})

/**
 * Runs in the browser, so it can't use anything else from this module. Merely reading
 * `window.localStorage` throws, which also catches code that only tests whether storage exists.
 */
function refuseStorage() {
  for (const name of ['localStorage', 'sessionStorage', 'indexedDB', 'caches']) {
    Object.defineProperty(window, name, {
      get() {
        throw new DOMException('Refused', 'SecurityError')
      },
    })
  }
}

test('URLs below a guide’s show a 404 page, even once scripts run', async () => {
  const page = await site.visit('/guias/o-que-e-ping/mais')
  await page.waitForLoadState('networkidle')
  await page.getByRole('link', { name: 'English' }).click()
  await page.getByRole('heading', { name: 'Page not found' }).waitFor()
})

test('the install prompt is announced once, however many pages were opened before', async () => {
  const page = await site.visit('/faq')
  // Opens two more pages after the first. If each opened page added its own announcement, the
  // count below would be 3 instead of 1.
  for (const [name, title] of [
    ['Guias', /^Guias/],
    ['Ferramentas', /^Ferramentas/],
  ] as const) {
    await page.getByRole('link', { name }).first().click()
    await expect.poll(() => page.title()).toMatch(title)
  }
  const announced = await page.evaluate(() => {
    let times = 0
    addEventListener('bip-ready', () => times++)
    // Listeners run synchronously within `dispatchEvent`, so `times` is read after they have
    // finished. An announcement made later would not be counted.
    dispatchEvent(new Event('beforeinstallprompt'))
    return times
  })
  expect(announced).toBe(1)
})

test('the phone menu works with a keyboard', async () => {
  const page = await site.visit('/faq', { viewport: { width: 360, height: 740 } })
  const button = page.getByRole('button', { name: 'Menu' })
  const menu = page.getByRole('navigation', { name: 'Menu móvel' })
  await page.waitForLoadState('networkidle')
  await button.press('Enter')
  await menu.waitFor()
  // Moves the focus off the button. Without this step, the last check would pass even if closing
  // the menu didn't return the focus.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Escape')
  await menu.waitFor({ state: 'detached' })
  expect(await button.evaluate((element) => element === document.activeElement)).toBe(true)

  await button.press('Enter')
  await page.keyboard.press('Tab')
  await menu.getByRole('link', { name: 'Guias' }).press('Enter')
  await page.waitForURL('**/guias')
  await menu.waitFor({ state: 'detached' })
})

test('following a link by keyboard moves the focus to the heading of the new page', async () => {
  const page = await site.visit('/guias')
  await waitForScripts(page)
  const focused = () => page.evaluate(() => document.activeElement?.textContent)
  await page.getByRole('link', { name: 'O que é jitter' }).press('Enter')
  await expect.poll(focused).toBe('O que é jitter e por que ele estraga chamadas?')
  await page.keyboard.press('Tab')
  expect(await focused()).toContain('princípios')

  // Header and footer stay on the page, so the focus has to move from the pressed link to the new heading.
  for (const [frame, name, heading] of [
    ['banner', 'Ferramentas', 'Tudo para entender sua conexão'],
    ['contentinfo', 'Contato', 'Contato'],
  ] as const) {
    await page.getByRole(frame).getByRole('link', { name }).press('Enter')
    // The selector only matches a focused `h1`, so the list stays empty until the focus arrives,
    // and a wrong heading fails too.
    await expect.poll(() => page.locator('h1:focus').allTextContents()).toEqual([heading])
  }
  await page.getByRole('link', { name: 'English' }).press('Enter')
  await page.getByRole('heading', { name: 'Contact', exact: true }).waitFor()
  // Switching the language is the exception: the focus stays on the pressed link instead of moving
  // to the heading.
  expect(await focused()).toContain('English')
  await page.context().close()
})

test('a double click on a link presses nothing on the next page', async () => {
  const page = await site.visit('/guias')
  await waitForScripts(page)
  // The handle keeps the array alive in the page, so clicks made after this call are still
  // recorded. It would be lost if the link caused a full page load.
  const presses = await page.evaluateHandle(() => {
    const counts: number[] = []
    document.addEventListener('click', ({ detail }) => counts.push(detail))
    return counts
  })
  await page.getByRole('link', { name: 'O que é jitter' }).dblclick()
  await page.getByRole('heading', { name: 'O que é jitter e por que' }).waitFor()
  // `detail` is the click's position in a series, so a complete double click would give [1, 2].
  // Only the first press may reach the document.
  expect(await presses.jsonValue()).toEqual([1])
  await page.context().close()
})

test('rotating a phone keeps the same text in view', async () => {
  const page = await site.visit('/guias/o-que-e-jitter', { ...phone(360, 740), reducedMotion: 'reduce' })
  // `nth` counts from zero, so this is the seventh heading. The text above it wraps differently at
  // 740 pixels than at 360, which shifts the heading's position.
  const heading = page.locator('main h2').nth(6)
  await heading.evaluate((element) => element.scrollIntoView())
  for (const [width, height] of [
    [740, 360],
    [360, 740],
  ] as const) {
    await page.setViewportSize({ width, height })
    await expectInView(heading)
  }
  await page.context().close()
})
