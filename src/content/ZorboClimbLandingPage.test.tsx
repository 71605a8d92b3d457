/*
 * Checks that the landing page stays useful when something can't be loaded: the hero's code in the
 * first test, the Android package in the second.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { ZorboClimbLandingPage } from './ZorboClimbLandingPage.tsx'

// Makes the import of the avatar's module fail, as it would without a network. It holds for both
// tests.
vi.mock('#game/world/ZorboAvatar.tsx', () => {
  throw new Error('offline')
})

test('if the hero’s code fails to load, the page still links to the game and to its Android package', async () => {
  const caughtErrors = vi.spyOn(console, 'error').mockReturnValue()
  await render(<ZorboClimbLandingPage />)
  // Waits until the failure has been logged, so that the checks below see the page after it.
  await expect.poll(() => caughtErrors).toHaveBeenCalled()
  await expect.element(page.getByRole('figure').first()).toHaveTextContent('Vetor')

  const hrefOf = (name: string) => page.getByRole('link', { name }).element().getAttribute('href')
  expect(['Aceitar o desafio', 'Jogar agora', 'Abrir e instalar'].map(hrefOf)).toEqual(Array(3).fill('/jogo'))
  const download = page.getByRole('link', { name: 'Baixar APK' })
  await expect.element(download).toHaveAttribute('href', '/downloads/ZorboClimb-Web.apk')
  await expect.element(download).toHaveAttribute('download')
})

test('the Android app is offered only if the site has its package, also after an offline start', async () => {
  const ask = vi.spyOn(window, 'fetch')
  // The first request fails like one made offline, and only later ones get the 404. The link must
  // vanish because of the 404.
  ask.mockRejectedValueOnce(new TypeError('offline'))
  ask.mockResolvedValue(new Response(null, { status: 404 }))
  await render(<ZorboClimbLandingPage />)
  // The page asks for the package only once this section is near.
  page.getByText('Escolha como jogar').element().scrollIntoView()
  await expect.element(page.getByRole('link', { name: 'Baixar APK' })).not.toBeInTheDocument()
  await expect.element(page.getByRole('link', { name: 'Jogar agora' })).toBeVisible()
})
