/*
 * Compares the cookie choices on the page with what `localStorage` holds, in a real browser. The
 * tests follow a choice through its three ways in: the visitor's own clicks, a change made
 * elsewhere, and a press that comes before React has taken over the server's markup.
 */
import { hydrateRoot } from 'react-dom/client'
import { renderToString } from 'react-dom/server'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { writeConsent } from '#shell/consent.ts'
import { earlyClickScript, useEarlyInput } from '#shell/earlyInput.ts'
import { CookiePolicyPage } from './CookiePolicyPage.tsx'

test('choices are shown as stored and change only when saved', async () => {
  // Only '1' counts as consent. This 'true' must therefore show as unchecked, although a value is
  // stored.
  localStorage.setItem('qx:consent:analytics', 'true')
  localStorage.setItem('qx:consent:ads', '1')
  await render(<CookiePolicyPage />)

  const needed = page.getByRole('checkbox', { name: 'Necessários' })
  const analytics = page.getByRole('checkbox', { name: 'Analytics' })
  const ads = page.getByRole('checkbox', { name: 'Publicidade' })
  await expect.element(ads).toBeChecked()
  await expect.element(analytics).not.toBeChecked()
  await expect.element(needed).toBeChecked()
  await expect.element(needed).toBeDisabled()

  await analytics.click()
  await ads.click()
  // The clicks have flipped both boxes, but storage still holds the old values, with `null` for
  // the key never written.
  expect(stored()).toEqual([null, 'true', '1'])

  await page.getByRole('button', { name: 'Salvar preferências' }).click()
  // Saving writes all three keys at once, which also replaces the odd 'true' with '1'.
  expect(stored()).toEqual(['1', '1', '0'])

  await analytics.click()
  await page.getByRole('button', { name: 'Preferências salvas' }).click()
  expect(stored()).toEqual(['1', '0', '0'])
})

test('a choice in the banner or in another tab replaces unsaved changes', async () => {
  await render(<CookiePolicyPage />)
  const analytics = page.getByRole('checkbox', { name: 'Analytics' })
  const ads = page.getByRole('checkbox', { name: 'Publicidade' })
  await analytics.click()
  // Writes as the banner would, without touching this page's boxes. They must follow, and drop the
  // unsaved click on analytics.
  writeConsent({ analytics: false, ads: true })
  await expect.element(ads).toBeChecked()
  await expect.element(analytics).not.toBeChecked()

  // Browsers send `storage` events only to other tabs, so the test has to dispatch one itself.
  localStorage.setItem('qx:consent:ads', '0')
  window.dispatchEvent(new StorageEvent('storage', { key: 'qx:consent:ads' }))
  await expect.element(ads).not.toBeChecked()
})

function Page() {
  useEarlyInput()
  return <CookiePolicyPage />
}

test('a press on the save button before hydration keeps the stored choices', async () => {
  for (const key of ['qx:consent', 'qx:consent:analytics', 'qx:consent:ads']) localStorage.setItem(key, '1')
  const main = document.createElement('main')
  main.innerHTML = renderToString(<Page />)
  document.body.append(main)
  // Runs the script before the press, while the markup has no React handlers yet.
  new Function(earlyClickScript)()
  main.querySelector('button')!.click()

  const root = hydrateRoot(main, <Page />)
  await expect.element(page.getByRole('button', { name: 'Preferências salvas' })).toBeVisible()
  // All three were '1' before. A '0' here would mean that the press had stored the initial choices
  // instead of the visitor's.
  expect(stored()).toEqual(['1', '1', '1'])
  root.unmount()
  main.remove()
})

const stored = () =>
  ['qx:consent', 'qx:consent:analytics', 'qx:consent:ads'].map((key) => localStorage.getItem(key))
