import type { Locator } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { accessibilityFaults } from './support/accessibility.ts'
import { phone } from './support/fingers.ts'
import { publicPaths } from './support/publicPaths.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

const scrollsSideways = () => document.documentElement.scrollWidth > document.documentElement.clientWidth

test.concurrent.each(publicPaths)('%s is accessible in both themes, on the narrowest phone', async (path) => {
  const page = await site.visit(path, phone(360, 740))
  await page.waitForLoadState('networkidle')
  expect(await accessibilityFaults(page)).toEqual([])
  expect(await page.evaluate(scrollsSideways)).toBe(false)
  await page.context().close()
})

test.each([
  ['/teste-ping', 'INICIAR TESTE DE PING', 'MEDIR DE NOVO'],
  ['/radar', 'Iniciar radar', 'Medir de novo'],
])('the figures that %s measures are accessible too', async (path, start, again) => {
  const page = await site.visit(path, phone(360, 740))
  // Delays the services that the radar measures, because slow responses have the longest descriptions.
  await page.route(/^https:/, (route) => setTimeout(() => route.fulfill(), 200))
  await page.getByRole('button', { name: start }).dblclick()
  await page.getByRole('button', { name: again }).waitFor()
  expect(await page.getByText(/^\d+\sms$/).count()).toBeGreaterThan(0)
  expect(await accessibilityFaults(page)).toEqual([])
  expect(await page.evaluate(scrollsSideways)).toBe(false)
})

test('a contrast theme also shows the main button, what is selected and what is switched on', async () => {
  const blackTheme = { forcedColors: 'active', colorScheme: 'dark' } as const
  const page = await site.visit('/teste-estabilidade', { ...blackTheme, reducedMotion: 'reduce' })
  await page.waitForLoadState('networkidle')
  const backgroundOf = (element: Locator) =>
    element.evaluate((shown) => getComputedStyle(shown).backgroundColor)
  const black = await backgroundOf(page.locator('body'))
  expect(await backgroundOf(page.getByRole('button', { name: 'INICIAR' }))).not.toBe(black)
  expect(await backgroundOf(page.getByRole('link', { name: 'Iniciar teste gratuito' }))).not.toBe(black)

  async function expectToShow(press: Locator) {
    await press.hover()
    const before = await press.screenshot()
    await press.click()
    expect(before.equals(await press.screenshot()), String(press)).toBe(false)
  }
  await expectToShow(page.getByText('3 minutos', { exact: true }))
  await page.goto('/jogo')
  // Closes the dialogs that open by themselves over the lobby.
  const close = page.locator('.zorbo-uninvited').getByRole('button', { name: /^(Agora não|Fechar)$/ })
  await page.addLocatorHandler(close.first(), () => close.first().click(), { noWaitAfter: true })
  await page.getByRole('button', { name: 'Configurações de som e visual' }).click()
  await expectToShow(page.getByRole('switch'))
  await page.context().close()
})
