/*
 * Checks that the channel lasts from page to page within a session. The steps depend on their
 * order, because each starts with the session storage that the one before left.
 */
import { expect, test } from 'vitest'

test('the channel in the URL is kept for the browser session', async () => {
  sessionStorage.clear()
  expect(await channelOnPage('?canal=itch')).toBe('itch')
  expect(await channelOnPage('')).toBe('itch')
  expect(await channelOnPage('?canal=')).toBe('itch')
  expect(await channelOnPage('?canal=ITCH')).toBe('web')
  expect(await channelOnPage('')).toBe('web')
})

let pages = 0

/** Loads the module again, as each new page does. */
async function channelOnPage(query: string) {
  // Modules are cached by URL, so a new number makes the module run again.
  pages += 1
  history.replaceState(null, '', location.pathname + query)
  const page: typeof import('./channel.ts') = await import(/* @vite-ignore */ `./channel.ts?page=${pages}`)
  return page.channel()
}
