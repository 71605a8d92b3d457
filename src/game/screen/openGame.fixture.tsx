import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import type { ComponentProps } from 'react'
import { vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { markSeasonSeen, seasonCollectionsOnSale } from '#game/model/calendar/seasonCollections.ts'
import { markSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { GameScreen } from './GameScreen.tsx'

/**
 * Opens the game without the rest of the site. By default, reduced motion skips the splash and the flight into the
 * climb, and no pop-up opens by itself over the lobby.
 */
export async function openGame(
  props: Partial<ComponentProps<typeof GameScreen>> = {},
  { hasNews = false, isStill = true, hasSplash = false } = {},
) {
  if (!hasNews) markNewsSeen()
  if (isStill) {
    const real = window.matchMedia.bind(window)
    vi.spyOn(window, 'matchMedia').mockImplementation((query) =>
      real(query === '(prefers-reduced-motion: reduce)' ? 'all' : query),
    )
  } else {
    sessionStorage.setItem('zorboclimb.splash', hasSplash ? '' : '1')
  }
  // Uses a router in memory, so that leaving the game doesn't navigate the test's page.
  const routeTree = createRootRoute({ component: () => <GameScreen testDone={false} {...props} /> })
  const router = createRouter({ routeTree, history: createMemoryHistory() })
  return render(<RouterProvider router={router} />)
}

function markNewsSeen() {
  for (const season of seasonCollectionsOnSale()) markSeasonSeen(season)
  markSeasonPassSeen()
  localStorage.setItem('zorboclimb.daily.v1', JSON.stringify({ claims: 1, lastDay: '9999-12-31' }))
}

type StartTimer = (action: TimerHandler, ms?: number, ...rest: unknown[]) => number
const { setTimeout, setInterval, requestAnimationFrame } = window
const now = performance.now.bind(performance)

/**
 * Speeds up the page's clock until mocks are restored. A run without steering may then end before a slow machine has
 * checked anything: freeze it with `freezeRun`, or catch short-lived states with `waitForFirst`.
 */
export function speedUpPage(times = 4): void {
  const speedUp = (start: StartTimer): StartTimer => {
    return (action, ms = 0, ...rest) => start(action, ms / times, ...rest)
  }
  vi.spyOn(window, 'setTimeout').mockImplementation(speedUp(setTimeout) as typeof setTimeout)
  vi.spyOn(window, 'setInterval').mockImplementation(speedUp(setInterval) as typeof setInterval)
  vi.spyOn(performance, 'now').mockImplementation(() => times * now())
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((action) =>
    requestAnimationFrame((time) => action(times * time)),
  )
}

/**
 * Freezes the run while the hero is in the air, so that there is time to check it. Returns a function that resumes it.
 */
export function freezeRun(): () => void {
  const step = vi.spyOn(GameWorld.prototype, 'step').mockImplementation(() => {})
  return () => step.mockRestore()
}

/**
 * Calls `find` whenever the page changes, and resolves with its first result, even if that is only there for a moment.
 */
export function waitForFirst<T>(find: () => T | null | undefined | false): Promise<T> {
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

/** Pauses a run after one second of play. Without steering, it would soon end. */
export async function pauseAfterASecond(): Promise<void> {
  await waitForFirst(() => /:(?!00)/.test(document.querySelector('[data-number="time"]')?.textContent ?? ''))
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'p' }))
}
