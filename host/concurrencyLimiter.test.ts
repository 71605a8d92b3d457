/*
 * Plays through one visitor's queue on simulated time, with one slot and three waiting places, and
 * compares the order in which tasks enter or fail.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ConcurrencyLimiter } from './concurrencyLimiter.ts'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('tasks that wait too long are refused, abandoned ones are dropped, and no slot is lost or used twice', async () => {
  const limiter = new ConcurrencyLimiter({ concurrent: 1, waiting: 3, refuse: () => new Error('busy') })
  const told: string[] = []
  const enter = (name: string, signal?: AbortSignal) =>
    limiter.enter('school', signal).then(
      (leave) => {
        told.push(`${name} entered`)
        return leave
      },
      (error: Error) => void told.push(`${name}: ${error.message}`),
    )
  const leaving = new AbortController()
  const leaveFirst = await enter('first')
  enter('patient')
  enter('gone', leaving.signal)
  await vi.advanceTimersByTimeAsync(15_000)
  const late = enter('late')
  // `patient`, `gone` and `late` fill the three places, so this one fails at once.
  await enter('beyond')
  leaving.abort(new Error('left'))
  await enter('gone', leaving.signal)
  enter('later')
  // Now 21 seconds have passed: `patient` has exceeded the default limit of 20, but `late` has
  // only waited for 6.
  await vi.advanceTimersByTimeAsync(6_000)
  expect(told.splice(0)).toEqual([
    'first entered',
    'beyond: busy',
    'gone: left',
    'gone: left',
    'patient: busy',
  ])

  leaveFirst!()
  // Without the guard against second calls, this would start `later` while `late` is still
  // running.
  leaveFirst!()
  const leaveLate = await late
  await vi.advanceTimersByTimeAsync(60_000)
  expect(told.splice(0)).toEqual(['late entered', 'later: busy'])
  leaveLate!()
  await enter('last')
  expect(told).toEqual(['last entered'])
})
