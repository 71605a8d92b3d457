/*
 * Checks on a phone-sized touch screen that long horizontal swipes inside the game don't leave it
 * through the browser's history. The visit to `/faq` comes first, so that there is a page to go
 * back to. The swipes then start near the left edge, and the path `/jogo` at the end shows that
 * none of them navigated.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { fingersOn, phone } from './support/fingers.ts'
import { openSite, type Site } from './support/site.ts'

let site: Site
beforeAll(async () => {
  site = await openSite()
})
afterAll(() => site.close())

test('a long swipe in the game switches tabs instead of going back to the previous page', async () => {
  const page = await site.visit('/faq', { ...phone(390, 740), reducedMotion: 'reduce' })
  await page.goto('/jogo')
  const greeting = page.locator('.zorbo-uninvited')
  const close = async () => {
    await page.keyboard.press('Escape')
    return greeting.isVisible()
  }
  // Closes dialogs that open by themselves, without waiting for each to disappear: the next one may already be open.
  await page.addLocatorHandler(greeting, () => expect.poll(close).toBe(false), { noWaitAfter: true })
  const fingers = await fingersOn(page)
  const tab = (name: string) => page.getByRole('tab', { name, exact: true })
  const button = (name: string) => page.getByRole('button', { name, exact: true })

  await button('Loja').tap()
  await tab('Itens').tap()
  const { y, height } = (await tab('Itens').boundingBox())!
  // Swipes 300 px to the right, 100 px above the tab and 100 px below it. The next swipe runs
  // through the middle of the tab's own height and must select "Cor".
  for (const place of [y - 100, y + height + 100]) await fingers.swipe(40, place, 340, place)
  await fingers.swipe(40, y + height / 2, 340, y + height / 2)
  await expect.poll(() => tab('Cor').getAttribute('aria-selected')).toBe('true')
  await button('Conquistas').tap()
  const categories = (await page.getByRole('group', { name: 'Categorias' }).boundingBox())!
  // The string has two letters, so this swipes twice.
  for (const _ of 'ab') await fingers.swipe(40, categories.y + 20, 340, categories.y + 20)
  await button('Jogar').tap()
  expect(new URL(page.url()).pathname).toBe('/jogo')
})
