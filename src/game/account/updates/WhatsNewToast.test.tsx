/*
 * Checks in a real browser that the sign-out note holds back pop-ups before it is visible,
 * disappears by itself and doesn't return.
 */
import { StrictMode } from 'react'
import { flushSync } from 'react-dom'
import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { leftAccountKey } from '#game/account/cloud/cloudSync.ts'
import { longToastCount } from '#game/kit/Toast.tsx'
import { WhatsNewToast } from './WhatsNewToast.tsx'

afterEach(() => void vi.useRealTimers())

test('after a sign-out, a note appears once, and pop-ups wait for it from the start', async () => {
  // Replaces just the timeouts, which leaves the other timing functions real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  sessionStorage.setItem(leftAccountKey, 'saved')
  // As in the app: during development, React then runs each effect twice.
  const open = () => render(<WhatsNewToast />, { wrapper: StrictMode })
  // `flushSync` makes React render the timers' state changes before the next assertion.
  const wait = (ms: number) => flushSync(() => void vi.advanceTimersByTime(ms))
  const { container, unmount } = await open()
  expect(longToastCount.view()).toBe(1)
  // Matches the toast's delay; the 15 seconds below match its display time.
  wait(1200)
  expect(container.textContent).toContain('O seu progresso está salvo na conta')
  wait(15_000)
  expect(container.textContent).toBe('')
  expect(longToastCount.view()).toBe(0)
  await unmount()
  // The first opening removed the stored key, so this one has nothing to announce.
  await open()
  expect(longToastCount.view()).toBe(0)
})
