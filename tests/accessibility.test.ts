import { afterAll, beforeAll, expect, test } from 'vitest'
import { richPlayer } from '../src/game/model/richPlayer.fixture.ts'
import { accessibilityFaults } from './support/accessibility.ts'
import { publicPaths } from './support/publicPaths.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

const scrollsSideways = () => document.documentElement.scrollWidth > document.documentElement.clientWidth

test.each(publicPaths)(
  '%s can be used by everybody, in both themes, on the narrowest phone',
  async (path) => {
    const page = await site.visit(path, {
      viewport: { width: 360, height: 740 },
    })
    await page.waitForLoadState('networkidle')
    expect(await accessibilityFaults(page)).toEqual([])
    expect(await page.evaluate(scrollsSideways)).toBe(false)
    await page.context().close()
  },
)

test.each([
  ['/teste-ping', 'INICIAR TESTE DE PING', 'MEDIR DE NOVO'],
  ['/radar', 'Iniciar radar', 'Medir de novo'],
])('so can the figures of %s', async (path, start, again) => {
  const page = await site.visit(path, { viewport: { width: 360, height: 740 } })
  // The services of the radar answer slowly, which is told in the longest words.
  await page.route(/^https:/, (route) => setTimeout(() => route.fulfill(), 200))
  await page.getByRole('button', { name: start }).click()
  await page.getByRole('button', { name: again }).waitFor()
  expect(await accessibilityFaults(page)).toEqual([])
  expect(await page.evaluate(scrollsSideways)).toBe(false)
})

test('so can whatever opens in the lobby of the game', async () => {
  const page = await site.visit('/faq', {
    viewport: { width: 360, height: 740 },
    reducedMotion: 'reduce',
  })
  const progress = Object.entries(richPlayer()).map(([key, value]) => [key, JSON.stringify(value)])
  await page.evaluate((entries) => Object.assign(localStorage, Object.fromEntries(entries)), progress)
  await page.goto('/jogo')

  const dialog = page.getByRole('dialog')
  const faults: string[] = []
  async function lookAndClose(): Promise<string | null> {
    const name = await dialog.getAttribute('aria-label')
    const found = await accessibilityFaults(page, '[role="dialog"]')
    faults.push(...found.map((fault) => `${name}: ${fault}`))
    await page.keyboard.press('Escape')
    await page.getByRole('dialog', { name: name! }).waitFor({ state: 'hidden' })
    return name
  }
  // These open by themselves, the rewards of the day as the last ones.
  while ((await lookAndClose()) !== 'Prêmios diários');
  faults.push(...(await accessibilityFaults(page)))
  for (const panel of [/^Temporada/, /^Metas/, /^Loja/, /^Conquistas/, /^Visual/, /^Ranking/]) {
    await page.getByRole('button', { name: panel }).click()
    await lookAndClose()
  }
  await page.getByRole('button', { name: 'Configurações de som e visual' }).click()
  await dialog.getByRole('tab', { name: 'Conta' }).click()
  await lookAndClose()
  expect(faults).toEqual([])
}, 240_000)
