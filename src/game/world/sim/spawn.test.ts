/*
 * Checks the rows that the world generates: the gaps between them, the altitudes at which platform
 * kinds and power-ups start, and the layout of carrots. `climbTo` drives the generator without
 * playing, by moving the altitude up behind the top row and passing each new row to a check
 * together with the row before it. Randomness is seeded before each test, so that a failure can be
 * repeated.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { seededRandom } from '#game/model/seededRandom.ts'
import { carrotRowLayout } from './carrotLayout.ts'
import type { Platform } from './types.ts'
import { WorldSim } from './worldSim.ts'

beforeEach(() => {
  vi.spyOn(Math, 'random').mockImplementation(seededRandom(1))
})
afterEach(() => vi.restoreAllMocks())

const isSwinging = ({ kind }: Platform) => kind === 'moving' || kind === 'orbit'
const middle = ({ x, w }: Platform) => x + w / 2

/** Adds rows up to an altitude, and calls `check` with each new row and the one before it. */
function climbTo(altitude: number, world: WorldSim, check: (row: Platform, previous: Platform) => void) {
  // Ten world units make one unit of altitude, and up is negative: altitude 4000 is at y -40000.
  while (world.topY > -10 * altitude) {
    // Branches are skipped, so that each row is compared with the main platform below it.
    const previous = world.plats.findLast(({ branch }) => !branch)!
    const known = new Set(world.plats)
    // Keeps the altitude 90 units behind the top row, as if a hero were following. With the top
    // row at y -5000, it is 410.
    world.alt = Math.max(0, Math.floor(-world.topY / 10) - 90)
    world.spawn()
    check(world.plats.find((platform) => !known.has(platform))!, previous)
    // Drops the oldest platforms, so that the list stays short over a long climb.
    if (world.plats.length > 40) world.plats.splice(0, 10)
  }
}

test.each([360, 700])('every row of a world %i units wide can be reached from the one before', (width) => {
  const kinds = new Map<string, number>()
  for (let run = 0; run < 20; run++) {
    const world = new WorldSim()
    world.setWorldWidth(width)
    world.reset()
    expect(world.plats.find(({ ground }) => !ground)!.y).toBeGreaterThanOrEqual(-152)
    climbTo(8000, world, (row, previous) => {
      // Measures from the highest position of the previous platform to the lowest one of the row.
      // If the row's `oy` is -1150 and its `ry` is 40, it dips to -1110, which is 110 above a
      // still platform at -1000.
      const rise = (previous.oy ?? previous.y) - (previous.ry ?? 0) - (row.oy ?? row.y) - (row.ry ?? 0)
      const across = Math.abs((row.kind === 'orbit' ? row.ox + row.w / 2 : middle(row)) - middle(previous))
      const calm = !isSwinging(previous)
      expect(rise).toBeLessThanOrEqual(
        row.kind === 'orbit' ? 112.01 : isSwinging(row) || !calm ? 118.01 : 156.01,
      )
      // From a still platform the limit is 200, or 270 in the wider world; from a swinging one it
      // is 125 in both. The 0.01 allows for rounding.
      expect(across).toBeLessThanOrEqual((calm ? 200 : 125) + (calm && width > 360 ? 70 : 0) + 0.01)
      if (row.kind === 'orbit') {
        expect(previous).toMatchObject({ kind: expect.not.stringMatching('normal') })
        expect(world.plats.filter(({ kind }) => kind === 'orbit')).toHaveLength(1)
      }
      // Keeps the lowest altitude at which each kind was seen, over all runs.
      kinds.set(row.kind, Math.min(kinds.get(row.kind) ?? Infinity, -row.y / 10))
    })
  }
  // Returns the lowest altitude at which this kind appeared. That is above the kind's minimum altitude, never exactly
  // at it, because the rules check the altitude of the row below.
  const from = (kind: string) => kinds.get(kind) ?? Infinity
  expect(from('moving')).toBeGreaterThan(150)
  expect(from('double')).toBeGreaterThan(250)
  expect(from('orbit')).toBeGreaterThan(350)
  expect(Math.min(from('sling'), from('warp'))).toBeGreaterThan(1200)
  // Equal sets mean that every listed kind appeared as a row, and no other kind did.
  expect(new Set(kinds.keys())).toEqual(
    new Set(['normal', 'moving', 'boost', 'double', 'orbit', 'sling', 'warp']),
  )
})

test('power-ups of one kind keep their distance, and never share a platform with carrots', () => {
  const heights: Record<string, number[]> = { life: [], chaos: [], magnet: [], gun: [] }
  for (let run = 0; run < 60; run++) {
    const world = new WorldSim()
    const found: Record<string, number> = {}
    climbTo(4000, world, (row, previous) => {
      if (!row.pu) return
      expect(row.carrot).toBeNull()
      heights[row.pu]!.push(-previous.y)
      // Heights are in world units here. The fallback of -2400 lets the first one pass at any
      // height; after one at 3000, the next must be above 5300.
      if (row.pu === 'life') expect(-previous.y - (found.life ?? -2400)).toBeGreaterThan(2300)
      if (row.pu === 'chaos') expect(-previous.y - (found.chaos ?? -1600)).toBeGreaterThan(1500)
      found[row.pu] = -previous.y
    })
  }
  expect(Math.min(...heights.life!)).toBeGreaterThan(1100)
  expect(Math.min(...heights.chaos!)).toBeGreaterThan(500)
  // Magnets are the most likely power-up, so there must be more of them than guns.
  expect(heights.magnet!.length).toBeGreaterThan(heights.gun!.length)
})

test('the next row ignores platforms that were put under the hero', () => {
  const world = new WorldSim()
  const top = world.plats.findLast(({ branch }) => !branch)!
  world.by = world.topY - 60
  // Puts the hero well to the side of the top row, so that a row measured from the platform under
  // him could end up too far from the real one.
  world.bx = top.x < 150 ? 340 : 20
  world.pad(60)
  world.spawn()
  const row = world.plats.findLast(({ branch }) => !branch)!
  expect(Math.abs(row.x + row.w / 2 - top.x - top.w / 2)).toBeLessThanOrEqual(150)
})

// Carrots stand 14 apart, centred on the platform, and a second layer sits 13 higher in the gaps
// of the first. On a width of 40 only two fit side by side, so five carrots are cut to three.
test.each([
  [1, 96, [[0, 0]]],
  [
    3,
    96,
    [
      [-7, 0],
      [7, 0],
      [0, -13],
    ],
  ],
  [
    4,
    96,
    [
      [-14, 0],
      [0, 0],
      [14, 0],
      [-7, -13],
    ],
  ],
  [
    5,
    96,
    [
      [-14, 0],
      [0, 0],
      [14, 0],
      [-7, -13],
      [7, -13],
    ],
  ],
  [
    5,
    40,
    [
      [-7, 0],
      [7, 0],
      [0, -13],
    ],
  ],
])('arranges %i carrots on a platform %i wide', (count, width, places) => {
  expect(carrotRowLayout(count, width).map(({ dx, dy }) => [dx, dy])).toEqual(places)
})
