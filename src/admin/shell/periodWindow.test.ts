import { expect, test } from 'vitest'
import { type PeriodKey, periodWindow } from './periodWindow.ts'

const now = new Date(2026, 2, 2, 15, 30)
const midnight = (month: number, day: number) => new Date(2026, month, day)

test.each<[PeriodKey, Date, Date | undefined, Date, number]>([
  [1, midnight(2, 2), undefined, midnight(2, 2), 1],
  [0, midnight(2, 1), midnight(2, 2), midnight(2, 1), 1],
  [7, midnight(1, 24), undefined, midnight(2, 2), 7],
  [30, midnight(1, 1), undefined, midnight(2, 2), 30],
  [365, new Date(2025, 2, 3), undefined, midnight(2, 2), 30],
])('the period %i begins and ends at local midnights', (period, since, until, end, n) => {
  const window = periodWindow(period, now)
  expect(window).toEqual({
    since: since.toISOString(),
    ...(until && { until: until.toISOString() }),
    end,
    n,
  })
})
