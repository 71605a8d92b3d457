/*
 * Checks how pages choose, keep and switch their language: redirects by the browser's locale,
 * links in the header, the history, the panel, and translation by the browser itself. Portuguese
 * pages have no prefix in their path, while English and Spanish ones begin with `/en` and `/es`.
 * The tests share one site and its database, so page views add up from one test to the next, and
 * the order of the tests matters.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { openSite, type Site, waitForScripts } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test('a first visitor with an English browser is redirected to the English page, once', async () => {
  const page = await site.visit('/faq?x=1#a', { locale: 'en-US' })
  await page.waitForURL('**/en/faq?x=1#a')
  await expect.poll(() => page.title()).toBe('Internet test FAQ | ZorboTest')
  // The history contains only the new tab's blank page and this one.
  expect(await page.evaluate(() => history.length)).toBe(2)

  // The redirect has happened once, so asking for the Portuguese address now must stay there, even
  // with an English browser.
  await page.goto('/faq')
  await page.waitForLoadState('networkidle')
  expect(new URL(page.url()).pathname).toBe('/faq')
})

test('switching the language keeps a result on screen and counts no new page view', async () => {
  const page = await site.visit('/teste-ping')
  await page.getByRole('button', { name: 'INICIAR TESTE DE PING' }).click()
  await page.getByText('Ping (mínimo)').waitFor()
  const ping = page.getByText(/^\d+ ms$/).first()
  const shown = await ping.textContent()

  await page.getByRole('link', { name: 'Español' }).click()
  await page.getByRole('heading', { name: '¿Cuánto tarda tu internet en responder?' }).waitFor()
  expect(new URL(page.url()).pathname).toBe('/es/teste-ping')
  // The measured time would hardly be identical after a new test, so the same text shows that the
  // result was kept.
  expect(await ping.textContent()).toBe(shown)
  expect(await page.locator('link[rel=canonical]').getAttribute('href')).toBe('/es/teste-ping')
  expect(await page.locator('html').getAttribute('lang')).toBe('es')
  expect(await page.getByRole('link', { name: 'Herramientas' }).first().getAttribute('href')).toBe(
    '/es/ferramentas',
  )
  // The first test left two views of `/faq`: one from the redirected visit, one from the later
  // one. Paths are stored without the language, and this test adds a single `/teste-ping`,
  // although two languages were shown. Run alone, it would not find the first two.
  await expect.poll(pageViews).toEqual(['/faq', '/faq', '/teste-ping'])
})

test('Back leads to the same place, even if visitors changed the language there', async () => {
  const page = await site.visit('/guias')
  await waitForScripts(page)
  // Sends the event directly, because a real click would first scroll to the link and lose the
  // position of 600 px.
  const press = (name: string) => page.getByRole('link', { name }).first().dispatchEvent('click')
  const heading = (name: string) => page.getByRole('heading', { name }).waitFor()
  await page.evaluate(() => scrollTo({ top: 600, behavior: 'instant' }))
  await press('English')
  await heading('Understand your internet, no complications')
  await press('My IP')
  await heading('Your public IP address')
  await page.goBack()
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(600)
})

test('after a redirect to another language, every link stays in it, also on a slow device', async () => {
  const page = await site.visit('about:blank', { locale: 'es-AR' })
  const browser = await page.context().newCDPSession(page)
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 6 })
  await page.goto('/')
  await page.waitForURL('**/es')
  await browser.detach()
  const links = page.locator('main a[href^="/"]')
  // Without this, the check below would pass on a page that has no links yet.
  await expect.poll(() => links.count()).toBeGreaterThan(10)
  const urls = await links.evaluateAll((all) => all.map((link) => link.getAttribute('href')!))
  expect(urls.filter((url) => !url.startsWith('/es/'))).toEqual([])
})

test('the panel is in Portuguese under any URL, and doesn’t change the site’s language', async () => {
  const page = await site.visit('/adm', { locale: 'en-US' })
  await page.waitForURL('**/en/adm')
  const lang = () => page.locator('html').getAttribute('lang')
  const back = page.getByRole('link', { name: 'Voltar ao início' })
  await back.waitFor()
  expect(await lang()).toBe('pt-BR')
  await back.click()
  await page.waitForURL('**/en')
  await expect.poll(lang).toBe('en')
  await page.goBack()
  await expect.poll(lang).toBe('pt-BR')
})

test('a page keeps working while the browser translates it', async () => {
  const page = await site.visit('/')
  await page.evaluate(() => {
    const translate = () => {
      const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
      // Collects the texts before moving any, since the loop below changes the tree that the
      // walker goes through.
      const found: Text[] = []
      while (texts.nextNode()) found.push(texts.currentNode as Text)
      for (const text of found) {
        const { parentElement } = text
        // Firefox ignores `translate=no` on the `html` element.
        if (!parentElement || parentElement.closest('[translate=no]:not(html), font, script, style')) continue
        const translated = document.createElement('font')
        // The `font` element takes the text's place, and the same text node then moves into it.
        // React still holds that node, but its parent is no longer the one React expects.
        text.replaceWith(translated)
        translated.append(text)
      }
    }
    translate()
    // The observer also reports the `font` elements that `translate` inserts. The run that follows
    // finds those texts already inside a `font` and skips them, so the cycle ends.
    new MutationObserver(translate).observe(document.body, { childList: true, subtree: true })
  })
  // The first click anywhere on the page loads the hero's drawings. React then has to insert a drawing before a text
  // that the translation has moved.
  await page.getByRole('heading', { level: 1 }).click()
  await page.getByRole('button', { name: 'Jogar Zorbo Climb' }).locator('canvas').waitFor()

  await page.getByRole('button', { name: 'INICIAR TESTE' }).click()
  await page.getByRole('status').filter({ hasText: 'Testando download' }).waitFor()
  await page.getByRole('button', { name: 'Cancelar' }).click()
  await page.getByText('Teste cancelado. Nenhum resultado foi salvo.').waitFor()
})

/**
 * Reads straight from the site's database, oldest first. Recording may lag behind the page, which
 * is why the caller polls.
 */
async function pageViews(): Promise<string[]> {
  const { rows } = await site.host.database.admin.query<{ path: string }>(
    `select path from site_events where event = 'page_view' order by created_at`,
  )
  return rows.map(({ path }) => path)
}
