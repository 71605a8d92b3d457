import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'

/** A page, or a frame that shows the game. */
type Game = Pick<Page, 'getByRole' | 'locator'>

/** Closes dialogs that open by themselves over the lobby. */
export async function closeUninvitedDialogs(page: Page, game: Game = page): Promise<void> {
  // Focuses the dialog first: in a frame, the key would otherwise go to the page around it.
  const putOff = (layer: Locator) =>
    layer
      .locator('.zorbo-dialog')
      .press('Escape', { timeout: 1000 })
      .catch(() => {})
  await page.addLocatorHandler(game.locator('.zorbo-uninvited').first(), putOff, { noWaitAfter: true })
}

/** Opens the account's settings, and waits until `shown` is visible. */
export async function openAccount(game: Game, shown: Locator): Promise<void> {
  const tab = game.getByRole('tab', { name: 'Conta' })
  const settings = game.getByRole('button', { name: 'Configurações de som e visual' })
  await expect
    .poll(async () => {
      // Opens the settings again if `closeUninvitedDialogs` has closed them by pressing Escape.
      const next = (await tab.isVisible()) ? tab : settings
      await next.click({ timeout: 1000 }).catch(() => {})
      return shown.isVisible()
    })
    .toBe(true)
}

export const signInButton = (game: Game) => game.getByRole('button', { name: 'Salvar progresso com Google' })
