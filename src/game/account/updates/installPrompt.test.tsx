/*
 * Tests the install prompt with a fake of the browser's install event in `window.__bip`. The fake
 * can be used for one prompt, and its outcome decides whether the component goes away or turns to
 * written instructions.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { InstallPrompt } from './InstallPrompt.tsx'

beforeEach(() => sessionStorage.clear())

const install = page.getByRole('button', { name: 'Instalar' })

test('shows the browser’s install prompt once, and then explains how to install by hand', async () => {
  // The outcome is always in `userChoice`; `resultSource` decides whether `prompt()` returns it as
  // well.
  const offer = (resultSource: 'prompt' | 'userChoice', outcome: 'accepted' | 'dismissed') => {
    const prompt = async () => (resultSource === 'prompt' ? { outcome } : undefined)
    window.__bip = Object.assign(new Event('offer'), { prompt, userChoice: Promise.resolve({ outcome }) })
  }
  await render(<InstallPrompt />)
  offer('userChoice', 'dismissed')
  await install.click()
  // The first click used up the event, so this one leads to the instructions.
  await install.click()
  await expect.element(page.getByText(/^Abra o menu do navegador/)).toBeVisible()
  for (const resultSource of ['userChoice', 'prompt'] as const) {
    const { container } = await render(<InstallPrompt />)
    offer(resultSource, 'accepted')
    // Earlier renders of this test are still on the page, so the search is limited to this
    // container.
    await page.elementLocator(container).getByRole('button').click()
    await expect.poll(() => container.childElementCount).toBe(0)
  }
})

test('offers no installation in the game store', async () => {
  sessionStorage.setItem('zq:channel', 'itch')
  const { container } = await render(<InstallPrompt />)
  expect(container.childElementCount).toBe(0)
})
