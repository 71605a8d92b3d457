import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import type { ComponentProps } from 'react'
import { vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { markSeasonSeen, openSeasonCollections } from '#game/model/calendar/seasonCollections.ts'
import { markSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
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
  // Whoever leaves the game goes to another page of the site, not of the test.
  const routeTree = createRootRoute({ component: () => <GameScreen testDone={false} {...props} /> })
  const router = createRouter({ routeTree, history: createMemoryHistory() })
  return render(<RouterProvider router={router} />)
}

function hearNews() {
  for (const season of openSeasonCollections()) markSeasonSeen(season)
  markSeasonPassSeen()
  localStorage.setItem('zorboclimb.daily.v1', JSON.stringify({ claims: 1, lastDay: '9999-12-31' }))
}

type StartTimer = (action: TimerHandler, ms?: number, ...rest: unknown[]) => number
const { setTimeout, setInterval, requestAnimationFrame } = window
const now = performance.now.bind(performance)

/**
 * Lets the page's time pass several times as fast, until mocks are restored. A run that nobody steers is then over before
 * a busy machine has looked: hold it, or wait for its moments by `firstSight`.
 */
export function hurryPage(times = 4): void {
  const sooner = (start: StartTimer): StartTimer => {
    return (action, ms = 0, ...rest) => start(action, ms / times, ...rest)
  }
  vi.spyOn(window, 'setTimeout').mockImplementation(sooner(setTimeout) as typeof setTimeout)
  vi.spyOn(window, 'setInterval').mockImplementation(sooner(setInterval) as typeof setInterval)
  vi.spyOn(performance, 'now').mockImplementation(() => times * now())
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((action) =>
    requestAnimationFrame((time) => action(times * time)),
  )
}

/** Lets the hero stand still in the air until what it answers is called, so that there is time to look. */
export function holdRun(): () => void {
  const step = vi.spyOn(GameWorld.prototype, 'step').mockImplementation(() => {})
  return () => step.mockRestore()
}

/** What is found as the page changes, however soon it is gone again. */
export function firstSight<T>(find: () => T | null | undefined | false): Promise<T> {
  return new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      const found = find()
      if (!found) return
      observer.disconnect()
      resolve(found)
    })
    observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true })
  })
}

/** Pauses a run once it has lasted for a second of its own time. Nobody steers it, so it would soon be over. */
export async function pauseAfterASecond(): Promise<void> {
  await firstSight(() => /:(?!00)/.test(document.querySelector('[data-number="time"]')?.textContent ?? ''))
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'p' }))
}
