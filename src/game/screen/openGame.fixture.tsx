import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from '@tanstack/react-router'
import type { ComponentProps } from 'react'
import { expect, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { GameScreen } from './GameScreen.tsx'

/** Opens the game on a page of its own. Without motion there is neither a splash nor a flight into the climb. */
export async function openGame(props: Partial<ComponentProps<typeof GameScreen>> = {}) {
  const real = window.matchMedia.bind(window)
  vi.spyOn(window, 'matchMedia').mockImplementation((query) =>
    real(query === '(prefers-reduced-motion: reduce)' ? 'all' : query),
  )
  const routeTree = createRootRoute({ component: () => <GameScreen testDone={false} {...props} /> })
  const router = createRouter({ routeTree, history: createMemoryHistory() })
  return render(<RouterProvider router={router} />)
}

/** Of the run's own time: on a busy machine that takes longer. */
export async function playASecond() {
  const time = () => document.querySelector('[data-number="time"]')?.textContent
  await expect.poll(time, { timeout: 30_000 }).toMatch(/:(?!00)/)
}
