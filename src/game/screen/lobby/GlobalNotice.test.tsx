/*
 * Checks with a fake clock that a notice leaves the page shortly after its end time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { GlobalNotice } from './GlobalNotice.tsx'

afterEach(() => vi.useRealTimers())

test('disappears when its time is over', async () => {
  vi.useFakeTimers({ now: 0 })
  const notice = page.getByRole('status')
  const until = new Date(600_000).toISOString()
  await render(<GlobalNotice notice={{ on: true, text: { pt: 'Festa às 20h' }, until }} />)
  expect(notice.element().textContent).toBe('Festa às 20h')
  vi.advanceTimersByTime(600_000)
  expect(notice.elements()).toHaveLength(1)
  // Passes the 50 ms that the notice waits beyond its end.
  vi.advanceTimersByTime(60)
  // Polling needs real timers again.
  vi.useRealTimers()
  await expect.poll(() => notice.elements()).toHaveLength(0)
})
