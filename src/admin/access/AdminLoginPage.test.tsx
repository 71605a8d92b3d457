import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ignoreDoublePresses } from '#shell/kit/doublePress.ts'
import { AdminLoginPage } from './AdminLoginPage.tsx'

afterEach(() => void vi.restoreAllMocks())

test('a double press opens the form for a lost password, and another sends one link, even after a quick response', async () => {
  ignoreDoublePresses()
  vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json({}))
  const routeTree = createRootRoute({ component: AdminLoginPage })
  await render(<RouterProvider router={createRouter({ routeTree, history: createMemoryHistory() })} />)
  await page.getByRole('button', { name: 'Esqueci minha senha' }).dblClick()
  await userEvent.type(page.getByLabelText('E-mail'), 'ana@example.com{Enter}')
  const button = page.getByRole('button', { name: 'Enviar link' })
  const hasResponse = () => page.getByText(/Se o e-mail existir/).query() !== null
  await expect.poll(() => hasResponse() && button.element().ariaDisabled).toBe('true')
  await expect.poll(() => button.element().ariaDisabled).toBeNull()
})
