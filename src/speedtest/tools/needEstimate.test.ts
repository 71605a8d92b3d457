/*
 * Checks the speed estimate by merging the answers of each case into a household that has and does
 * nothing.
 */
import { expect, test } from 'vitest'
import { estimateNeed } from './needEstimate.ts'

const empty = {
  people: 0,
  devices: 0,
  streams: 0,
  k4: false,
  games: false,
  office: false,
  calls: false,
  downloads: false,
}

// The fourth case lies just above a tier: (31 + 4 × 5 + 4) × 0.7 × 1.3 = 50.05 Mbps is reported as
// 50, yet needs the plan of 100, because tiers are compared with the unrounded value.
test.each([
  [{}, { down: 0, up: 0, plan: 50 }],
  [
    { people: 2, devices: 6, streams: 1, calls: true },
    { down: 14, up: 4, plan: 50 },
  ],
  [{ calls: true }, { down: 4, up: 3, plan: 50 }],
  [
    { people: 2, devices: 31, streams: 4, calls: true },
    { down: 50, plan: 100 },
  ],
  [
    {
      people: 12,
      devices: 40,
      streams: 8,
      k4: true,
      games: true,
      office: true,
      calls: true,
      downloads: true,
    },
    { down: 343, up: 85, plan: 500 },
  ],
])('a household with %o needs %o', (answers, estimate) => {
  expect(estimateNeed({ ...empty, ...answers })).toMatchObject(estimate)
})
