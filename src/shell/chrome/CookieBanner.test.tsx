import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { readConsent } from '#shell/consent.ts'
import { CookieBanner } from './CookieBanner.tsx'

test('a touch made before the banner opened doesn’t decide about cookies', async () => {
  const takesPresses = new Promise((resolve) => {
    new MutationObserver(() => {
      const button = document.querySelector('[role=dialog] button')
      if (!button) return
      const { left, top } = button.getBoundingClientRect()
      resolve(button.contains(document.elementFromPoint(left + 20, top + 20)))
    }).observe(document, { childList: true, subtree: true })
  })
  const routeTree = createRootRoute({ component: CookieBanner })
  await render(<RouterProvider router={createRouter({ routeTree, history: createMemoryHistory() })} />)
  expect(await takesPresses).toBe(false)
  await page.getByRole('button', { name: 'Só analytics' }).click()
  expect(readConsent()).toEqual({ analytics: true, ads: false })
})
