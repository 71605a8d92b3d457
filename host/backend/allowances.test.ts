import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Allowances } from './allowances.ts'

const minute = 60_000
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['performance', 'Date'] })
})
afterEach(() => {
  vi.useRealTimers()
})

test('a school of 200 players can play for two hours without reaching a limit', () => {
  const mayStore = new Allowances().of('school')
  const refused = new Set<string>()
  const store = (...what: Parameters<typeof mayStore>) => mayStore(...what) || refused.add(what[0])
  for (let player = 0; player < 200; player += 1) store('devices')
  for (let passed = 0; passed < 120; passed += 1) {
    for (let player = 0; player < 200; player += 1) {
      for (let request = 0; request < 14; request += 1) store('requests', request * 300)
      for (let save = 0; save < 3; save += 1) store('saves', 30_000)
      if (passed % 60 === player % 60) store('backups', 100_000)
    }
    if (passed % 30 === 0) for (let player = 0; player < 50; player += 1) store('tickets')
    for (let result = 0; result < 35; result += 1) store('results')
    vi.advanceTimersByTime(minute)
  }
  expect([...refused]).toEqual([])
})

test('nobody can store more than their allowance, and setting the clock back does not delay the next one', () => {
  const allowances = new Allowances()
  const countStored = (visitor: string) => {
    let stored = 0
    while (allowances.of(visitor)('requests', 100)) stored += 1
    return stored
  }
  const inTenMinutes = countStored('a')
  expect(inTenMinutes).toBeLessThan(60_000)
  expect(countStored('b')).toBe(inTenMinutes)
  vi.setSystemTime(0)
  let inADay = inTenMinutes
  for (let turn = 0; turn < 143; turn += 1) {
    vi.advanceTimersByTime(10 * minute)
    inADay += countStored('a')
  }
  expect(inADay).toBeLessThan(700_000)
  vi.advanceTimersByTime(10 * minute)
  expect(countStored('a')).toBe(inTenMinutes)
})
