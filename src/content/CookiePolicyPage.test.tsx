import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { CookiePolicyPage } from './CookiePolicyPage.tsx'

test('choices are shown as stored and change only when saved', async () => {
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
  expect(stored()).toEqual([null, 'true', '1'])

  await page.getByRole('button', { name: 'Salvar preferências' }).click()
  expect(stored()).toEqual(['1', '1', '0'])

  await analytics.click()
  await page.getByRole('button', { name: 'Preferências salvas' }).click()
  expect(stored()).toEqual(['1', '0', '0'])
})

const stored = () =>
  ['qx:consent', 'qx:consent:analytics', 'qx:consent:ads'].map((key) => localStorage.getItem(key))
