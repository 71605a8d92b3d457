import { afterAll, beforeAll, expect, test } from 'vitest'
import { richPlayer } from '#game/model/richPlayer.fixture.ts'
import { accessibilityFaults } from './support/accessibility.ts'
import { phone } from './support/fingers.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test('everything that opens in the game’s lobby is accessible', async () => {
  const page = await site.visit('/faq', {
    ...phone(360, 740),
    reducedMotion: 'reduce',
  })
  const progress = Object.entries(richPlayer()).map(([key, value]) => [key, JSON.stringify(value)])
  await page.evaluate((entries) => Object.assign(localStorage, Object.fromEntries(entries)), progress)
  await page.goto('/jogo')

  const dialog = page.getByRole('dialog')
  const faults: string[] = []
  async function checkAndCloseDialog(): Promise<string | null> {
    const name = await dialog.getAttribute('aria-label')
    const found = await accessibilityFaults(page, '[role="dialog"]')
    faults.push(...found.map((fault) => `${name}: ${fault}`))
    const isOpen = () => page.getByRole('dialog', { name: name! }).isVisible()
    // Called repeatedly, because dialogs that open by themselves ignore keys for a moment.
    const close = async () => {
      if (await isOpen()) await page.keyboard.press('Escape')
      return isOpen()
    }
    await expect.poll(close, { interval: 400 }).toBe(false)
    return name
  }
  // Closes the dialogs that open by themselves. The daily rewards come last.
  while ((await checkAndCloseDialog()) !== 'Prêmios diários');
  faults.push(...(await accessibilityFaults(page)))
  for (const panel of [/^Temporada/, /^Metas/, /^Loja/, /^Conquistas/, /^Visual/, /^Ranking/]) {
    await page.getByRole('button', { name: panel }).tap()
    await checkAndCloseDialog()
  }
  await page.getByRole('button', { name: 'Configurações de som e visual' }).tap()
  await dialog.getByRole('tab', { name: 'Conta' }).tap()
  await checkAndCloseDialog()
  expect(faults).toEqual([])
}, 240_000)
