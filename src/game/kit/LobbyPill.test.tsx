/*
 * Steps a fake clock through presses of different lengths and pointer types, to pin down when
 * `LobbyPill` calls `onClick` and how long its caption stays open.
 */
import { flushSync } from 'react-dom'
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { LobbyPill } from './LobbyPill.tsx'

test('holding a finger on a pill shows its caption; taps and mouse clicks press it', async () => {
  vi.useFakeTimers()
  const onClick = vi.fn()
  const { container, unmount } = await render(
    <LobbyPill label="Metas" detail="2 prontas" badge="2/5" available onClick={onClick}>
      <i />
    </LobbyPill>,
  )
  const pill = container.querySelector('button')!
  // The timers set state, so `flushSync` makes React render before the next check reads
  // `data-open`.
  const wait = (ms: number) => flushSync(() => vi.advanceTimersByTime(ms))
  const press = (pointerType: string, ms: number) => {
    pill.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType }))
    wait(ms)
    pill.dispatchEvent(new PointerEvent('pointerup', { bubbles: true, pointerType }))
    pill.click()
  }
  const isOpen = () => pill.dataset.open === 'true'

  press('touch', 300)
  press('mouse', 900)
  expect([onClick.mock.calls.length, isOpen()]).toEqual([2, false])
  press('touch', 400)
  expect([onClick.mock.calls.length, isOpen()]).toEqual([2, true])
  wait(4000)
  // This second hold restarts the 5000 ms countdown, which is at 4050 ms in the next check, long
  // after the first one would have ended.
  press('pen', 400)
  wait(4000)
  expect(isOpen()).toBe(true)
  wait(1000)
  expect(isOpen()).toBe(false)
  pill.click()
  expect(onClick).toHaveBeenCalledTimes(3)
  await unmount()
  vi.useRealTimers()
})
