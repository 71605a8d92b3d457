/*
 * Checks how card levels become the powers of a run and the width of its platforms, and when a
 * carrot becomes a gem. The rows for powers list only the fields that differ from
 * `DEFAULT_POWERS`. The rest are compared with the defaults, so an unexpected side effect of a
 * card fails too.
 */
import { expect, test } from 'vitest'
import { DEFAULT_POWERS } from '#game/model/powers.ts'
import { rollPreciousCarrot } from './preciousCarrots.ts'
import { platformWidthMul, powersFromCards } from './runPowers.ts'

test.each([
  [{}, {}],
  [
    { spring: 3, legs: 3, time: 2 },
    {
      jumpMul: 1.15,
      springMul: 1.4,
      airMul: 1.0522,
      fallMul: 0.66 * 1.05,
      perfectMul: 1.3,
      recoilMul: 1.331,
    },
  ],
  [{ damper: 2 }, { recoilMul: 0.3 }],
  [{ damper: 3 }, { recoilMul: 1 }],
  [
    { magnet: 1, stars: 2 },
    { magnet: 12, starMul: 2.125 },
  ],
  [
    { slingshot: 2, siphon: 1, emp: 2, harvest: 2, rocket: 1 },
    {
      springMul: 1.35,
      perfectMul: 1.3,
      starMul: 0.75,
      enemySlow: 0.7225,
      carrotMul: 3,
      coinMul: 3,
      revive: true,
    },
  ],
])('%o gives the run its powers', (levels, changed) => {
  const powers = powersFromCards(levels)
  for (const [field, value] of Object.entries({ ...DEFAULT_POWERS, ...changed })) {
    const actual = powers[field as keyof typeof powers]
    if (typeof value === 'number') expect(actual, field).toBeCloseTo(value, 4)
    else expect(actual, field).toBe(value)
  }
})

test('gem sense and wings narrow the platforms', () => {
  expect(platformWidthMul({})).toBe(1)
  expect(platformWidthMul({ gemfinder: 2, wings: 2 })).toBeCloseTo(0.81225)
  // Levels above 3 count as 3, so level 5 doesn't narrow the platforms further.
  expect(platformWidthMul({ wings: 5 })).toBe(0.8)
})

// At 2200 a diamond needs a number below 0.024, so 0.03 misses and 0.04 is tried for the emerald
// (0.045). At 4000 the limit is 0.035 and 0.03 is enough. A multiplier of 2.4 raises 0.024 to
// 0.0576, above 0.05.
test.each([
  // Columns: altitude, random numbers, multiplier, resulting gem, count of random numbers used
  [199, [0], 1, undefined, 0],
  [200, [0.07], 1, 'ruby', 1],
  [200, [0.09], 1, undefined, 1],
  [1000, [0.05, 0.07], 1, 'ruby', 2],
  [2200, [0.03, 0.04], 1, 'emerald', 2],
  [4000, [0.03], 1, 'diamond', 1],
  [2200, [0.05], 2.4, 'diamond', 1],
] as const)(
  'at altitude %i, the random numbers %o and the multiplier %f give %s',
  (altitude, numbers, multiplier, gem, drawn) => {
    const left = [...numbers]
    expect(rollPreciousCarrot(altitude, () => left.shift()!, multiplier)).toBe(gem)
    // A kind that doesn't appear at this altitude must not use up a random number.
    expect(numbers.length - left.length).toBe(drawn)
  },
)
