/*
 * Checks how a run starts, resets, arms, pays coins, adapts to a new width and maps the hero to
 * canvas pixels. Tests that depend on a real start or on `arm` build a `GameWorld`; the others use
 * `EmptyWorld` and add just the platforms, enemies and figures they need. The relics, skin and fur
 * come from outside the world object, so they are put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setCurrentSkin } from '#game/model/catalog/skins.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { DEFAULT_POWERS } from '#game/model/powers.ts'
import { setTable } from '#game/model/sets/equipmentSets.ts'
import { activeRelics } from '#game/model/wallet/gemWallet.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { EmptyWorld } from './emptyWorld.fixture.ts'

// With `spy`, the wallet module keeps its real behaviour, but a test can choose what
// `activeRelics` returns.
vi.mock('#game/model/wallet/gemWallet.ts', { spy: true })

// Skin and fur are set through module functions, not on a world, so without this they would carry
// over into the next test.
afterEach(() => {
  vi.mocked(activeRelics).mockReset()
  setCurrentSkin(null)
  setCurrentFur(null)
})

test('a run begins with a jump off the ground, and with rows up to 1,200 units', () => {
  const world = new GameWorld()
  expect(world).toMatchObject({ bx: 180, by: 0, vy: -720, worldWidth: 360, P: DEFAULT_POWERS })
  expect(world.plats[0]).toMatchObject({ x: 0, y: 0, w: 360, ground: true })
  expect(world.topY).toBeLessThanOrEqual(-1200)
})

// The first world is played for 200 steps, about 3.3 seconds, so that it has state to lose. After
// `reset` it must match a world of the same width that has never been stepped.
test('a new run keeps the settings, but nothing from the previous run', () => {
  const world = new GameWorld()
  vi.mocked(activeRelics).mockReturnValue(['relic_amulet', 'relic_hourglass'])
  world.setWorldWidth(500)
  world.language = 'es'
  world.adventure = true
  world.arm()
  world.applyCard('spring')
  world.trailPts.push({ x: 0, y: 0, t: 0, n: 0 })
  const { trailPts } = world
  for (let i = 0; i < 200; i += 1) world.step(1 / 60)
  world.adventure = false
  world.reset()
  const fresh = new GameWorld()
  fresh.setWorldWidth(500)
  fresh.reset()
  for (const name of [
    'bx',
    't',
    'relics',
    'cards',
    'cdMul',
    'shieldN',
    'stats',
    'ach',
    'armed',
    'fever',
  ] as const) {
    expect(world[name], name).toEqual(fresh[name])
  }
  // `reset` empties this array instead of replacing it, so code that holds a reference to it keeps
  // seeing the current trail.
  expect(world.trailPts).toBe(trailPts)
  expect(trailPts).toEqual([])
  expect(world.cosmic.shield).toBe(false)
  expect(world.L('a', 'b', 'c')).toBe('c')
  // The mock still returns two relics, but `adventure` is now false, and a Classic run takes none.
  world.arm()
  expect(world.relics).toEqual([])
})

// Calling `arm` twice must give the same result as calling it once, otherwise the rerolls and
// picks would add up.
test('relics act once, when a Roguelike run is armed', () => {
  vi.mocked(activeRelics).mockReturnValue([
    'relic_dice',
    'relic_star',
    'relic_prism',
    'relic_heart',
    'relic_amulet',
  ])
  const world = new GameWorld()
  world.adventure = true
  world.reset()
  expect(world.obstacles.freq).toBe(0.6)
  world.arm()
  world.arm()
  expect(world).toMatchObject({ rerolls: 1, startPicks: 2, shieldN: 0, cdMul: 1 })
  expect(world.obstacles.hitImmunity).toBe(8)
  expect(world.cosmic.shield).toBe(true)
  expect(world.cardOrder).toHaveLength(1)
  expect(world.cards).toEqual({ [world.cardOrder[0]!]: 1 })
})

test('a complete set gives a bonus in a Classic run', () => {
  // Looks the set up by its bonus, so the test doesn't depend on a particular set's id.
  const { pieces } = setTable.find(({ bonus }) => bonus.startShield)!
  const world = new GameWorld()
  world.accessory = pieces.acc
  world.trail = pieces.trail
  setCurrentSkin(pieces.skin)
  world.arm()
  expect(world.classicBonusActive).toBe(false)
  // A run can be armed only once, so the completed set needs a new run to count. The accessory and
  // trail are settings and survive the reset.
  world.reset()
  setCurrentFur(pieces.color)
  world.arm()
  expect(world.classicBonusActive).toBe(true)
  expect(world.cosmic.shield).toBe(true)
})

// In the first row, 10 of 20 carrots worth 2 coins each are spent, which lowers their value from
// 40 to 20. Only 10 coins were asked for, so the other 10 become bonus coins: 20 + 10 = 30. In the
// fourth row, the carrot left still rounds to 1 coin, so the bonus drops to -1 and the total is 0.
test.each([
  // Columns: carrots, bonus coins, coins per carrot, wanted, paid, carrots left, coins left
  [20, 0, 2, 10, 10, 10, 30],
  [20, 0, 1, 50, 20, 0, 0],
  [5, 20, 1, 15, 15, 0, 10],
  [2, 0, 0.5, 1, 1, 1, 0],
  [20, 0, 1, 0, 0, 20, 20],
  [20, 0, 1, -5, 0, 20, 20],
])(
  '%i carrots plus %i coins, at %d coins per carrot: asked for %i, the run pays %i',
  (carrots, bonus, coinMul, wanted, paid, left, coins) => {
    const world = new EmptyWorld()
    const onSpend = vi.fn()
    world.onSpend = onSpend
    world.stats.carrots = carrots
    // Every carrot starts with 4 points, so the points left show whether spending takes a
    // proportional share.
    world.carrotPts = 4 * carrots
    world.bonusCoins = bonus
    world.P.coinMul = coinMul
    expect(world.spend(wanted)).toBe(paid)
    expect([world.stats.carrots, world.carrotPts, world.runCoins()]).toEqual([left, 4 * left, coins])
    expect(onSpend.mock.calls).toEqual(paid > 0 ? [[paid]] : [])
  },
)

test('widening keeps everything at its distance from the middle, and narrowing keeps it inside', () => {
  const world = new EmptyWorld()
  const ground = world.add('normal', { ground: true, x: 0, w: 360 })
  const plain = world.add()
  const orbit = world.add('orbit', { ox: 200, oy: 0, rx: 70 })
  const enemy = world.addEnemy({ x: 300 })
  world.seisX = 100
  world.warpS = { e: 0, x0: 100, y0: 0, x1: 180, y1: 0, t: plain, c0: 0, arrived: false }
  world.setWorldWidth(360.3)
  // A change of less than half a unit is ignored.
  expect(world.worldWidth).toBe(360)
  world.setWorldWidth(560)
  // The world grows by 200 units, so the middle and everything placed around it move right by 100.
  expect([world.bx, world.targetX, plain.x, orbit.ox, enemy.x, world.seisX]).toEqual([
    280, 280, 232, 300, 400, 200,
  ])
  expect(world.warpS).toMatchObject({ x0: 200, x1: 280 })
  expect(ground).toMatchObject({ x: 0, w: 560, coreW: 560 })
  world.bx = 550
  plain.x = 460
  orbit.ox = 380
  world.setWorldWidth(100)
  expect([world.worldWidth, world.obstacles.worldWidth]).toEqual([360, 360])
  // The world can't get narrower than 360, so the shift is -100. The hero would land at 450 and
  // stops at the wall, 360. The platform would land at 360 and stops at 360 - 96 - 6 = 258.
  expect([world.bx, plain.x]).toEqual([360, 258])
  // The orbit platform stays at least 6 units from the wall all the way around its circle.
  expect(orbit.ox).toBe(360 - 96 - 6 - 70)
})

test('narrowing removes side platforms that would overlap others, but never the target of a launch', () => {
  const world = new EmptyWorld()
  world.setWorldWidth(800)
  // After narrowing, all four platforms are pushed to x = 258. `covered` then lies on the first
  // row and `goal` on the second, but `goal` is where the sling flight ends.
  const rows = [world.add('normal', { x: 600 }), world.add('normal', { x: 640, y: world.by - 200 })]
  const covered = world.add('normal', { x: 700, branch: true })
  const goal = world.add('normal', { x: 700, y: rows[1]!.y, branch: true })
  world.slingF = { x0: 0, x1: 0, T: 1, e: 0, t: goal }
  world.setWorldWidth(360)
  expect(world.plats).not.toContain(covered)
  expect(world.plats).toEqual([...rows, goal])
})

test("returns the hero's position on the canvas", () => {
  const world = new GameWorld()
  // The canvas is twice as wide as the world, so the scale is 2 and x is 180 * 2. The feet are at
  // 62% of the height: 900 * 0.62 = 558.
  expect(world.zorboScreen(720, 900)).toEqual({ x: 360, y: 558, s: 2 })
  expect(world.zorboScreen(720, 900, { zoom: 2, hop: 10, cameraX: 5, cameraY: 20 })).toEqual({
    x: 380,
    y: 900 * 0.62 * -1 + 4 * (-10 + 20 + 450 * 0.62),
    s: 4,
  })
})

test('animations continue through the start of a run', () => {
  const world = new EmptyWorld()
  world.continuePresentation(12)
  world.step(0.02)
  expect(world.renderTime).toBeCloseTo(12.02)
})
