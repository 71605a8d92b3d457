import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import type { ComponentProps } from 'react'
import { expect, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { markSeasonSeen, openSeasonCollections } from '#game/model/calendar/seasonCollections.ts'
import { markSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import { GameScreen } from './GameScreen.tsx'

/**
 * Opens the game on a page of its own. Without motion there is neither a splash nor a flight into the climb, and
 * without news nothing opens by itself over the lobby.
 */
export async function openGame(
  props: Partial<ComponentProps<typeof GameScreen>> = {},
  { hasNews = false, isStill = true, hasSplash = false } = {},
) {
  if (!hasNews) hearNews()
  if (isStill) {
    const real = window.matchMedia.bind(window)
    vi.spyOn(window, 'matchMedia').mockImplementation((query) =>
      real(query === '(prefers-reduced-motion: reduce)' ? 'all' : query),
    )
  } else {
    sessionStorage.setItem('zorboclimb.splash', hasSplash ? '' : '1')
  }
  const routeTree = createRootRoute({ component: () => <GameScreen testDone={false} {...props} /> })
  const router = createRouter({ routeTree, history: createMemoryHistory() })
  return render(<RouterProvider router={router} />)
}

function hearNews() {
  for (const season of openSeasonCollections()) markSeasonSeen(season)
  markSeasonPassSeen()
  localStorage.setItem('zorboclimb.daily.v1', JSON.stringify({ claims: 1, lastDay: '9999-12-31' }))
}

/**
 * Plays for a second of the run's own time, which takes longer on a busy machine, and presses the key that pauses. The
 * key comes at once: nobody steers, so the run is over a second later.
 */
export async function playASecondAndPause() {
  const pauseWhenDue = () => {
    const isDue = /:(?!00)/.test(document.querySelector('[data-number="time"]')?.textContent ?? '')
    if (isDue) window.dispatchEvent(new KeyboardEvent('keydown', { key: 'p' }))
    return isDue
  }
  await expect.poll(pauseWhenDue).toBe(true)
}
