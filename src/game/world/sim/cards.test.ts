/*
 * Applies cards to an `EmptyWorld` and compares the resulting state with figures worked out by
 * hand. The first tests cover what taking a card does at once: levels, rewards, shields, and
 * changes to platforms that already exist. Others read values derived from that state, such as
 * cooldown rings and enemy waves. Many expected numbers depend on the card figures, so changing
 * the balance of a card means updating them here too.
 */
import { expect, test, vi } from 'vitest'
import { EmptyWorld } from './emptyWorld.fixture.ts'

test('taking a card raises its level, changes the powers and puts the hero above a safe platform', () => {
  const world = new EmptyWorld()
  world.adventure = true
  world.vy = 400
  world.targetX = 20
  world.draftReady = true
  for (const card of ['spring', 'emp', 'spring', 'dice', 'dice', 'dice']) world.applyCard(card)
  expect(world.cards).toEqual({ spring: 2, emp: 1, dice: 2 })
  expect(world.cardOrder).toEqual(['spring', 'emp', 'dice'])
  expect(world.P.jumpMul).toBeCloseTo(1.1)
  expect(world.obstacles.speed).toBeCloseTo(0.85)
  // The third `dice` still adds a reroll although the card's level has stopped at its maximum of
  // 2, because immediate effects run on every pick. The falling hero (`vy` 400) is sent upwards.
  expect(world).toMatchObject({ vy: -200, targetX: world.bx, draftReady: false, rerolls: 3 })
  expect(world.plats.at(-1)).toMatchObject({ y: world.by + 60, w: 140, alt: 0 })
})

test('a pact immediately pays coins and makes enemies faster', () => {
  const world = new EmptyWorld({ adventure: true })
  const onReward = vi.fn()
  world.onReward = onReward
  world.applyCard('pact')
  world.applyCard('pact')
  expect(onReward).toHaveBeenCalledWith({ orange: 10, ruby: 0, emerald: 0, diamond: 0 })
  expect([world.bonusCoins, world.starPts]).toEqual([20, 4000])
  // Speed depends on the number of pacts, `pactN`, and not on the card's level: two pacts add 0.1
  // in total.
  expect(world.obstacles.speed).toBeCloseTo(1.1)
  world.applyCard('vault')
  expect(world.gems).toEqual({ ruby: 4, emerald: 6, diamond: 2 })
})

test('a shield card adds to an active shield, up to the limit that the thorns card sets', () => {
  const world = new EmptyWorld({ adventure: true })
  world.cosmic.shield = true
  world.applyCard('shield')
  world.applyCard('shield')
  // The active shield counts as one even before `shieldN` does, so the two cards raise the count
  // from 1 to 2 and then to 3, the limit without thorns.
  expect(world.shieldN).toBe(3)
  expect(world.canOffer('shield')).toBe(false)
  world.applyCard('thorns')
  // Taking thorns lowers the limit and cuts the surplus shields at once: 3 becomes 2 here, and 1
  // by the third level.
  expect(world.shieldN).toBe(2)
  world.applyCard('thorns')
  world.applyCard('thorns')
  expect(world.shieldN).toBe(1)
  // The third level of thorns adds a shield if there is none.
  const bare = new EmptyWorld({ cards: { thorns: 2 } })
  bare.thornsAt = 50
  bare.applyCard('thorns')
  expect([bare.cosmic.shield, bare.shieldN, bare.thornsAt]).toEqual([true, 1, 0])
  // At level 3 of thorns the shield card is refused whatever the number of shields.
  expect(bare.canOffer('shield')).toBe(false)
})

test.each(['rocket', 'supernova', 'grimoire'])('%s is offered again only after it has been used', (card) => {
  const world = new EmptyWorld({ adventure: true })
  expect(world.canOffer(card)).toBe(true)
  world.applyCard(card)
  expect(world.canOffer(card)).toBe(false)
  // Marks all three cards as used, whichever is being tested. The card's level stays at 1, so
  // these flags alone make it available again.
  Object.assign(world, { revived: true, novaUsed: true, grimoire: false })
  expect(world.canOffer(card)).toBe(true)
})

test('the feet card widens every platform but keeps it inside the world, and orbiting platforms keep their circle', () => {
  const world = new EmptyWorld({ adventure: true })
  const plain = world.add()
  const edge = world.add('normal', { x: 6 })
  const orbit = world.add('orbit', { ox: 150, oy: world.by })
  world.applyCard('feet')
  // The platform grows by 10 units, 5 on each side, while `coreW` stays at the old width of 96.
  expect(plain).toMatchObject({ x: 127, ox: 127, w: 106, coreW: 96 })
  // Growing to the left would put this platform at 1, so it is pushed back to 6, away from the
  // wall.
  expect(edge).toMatchObject({ x: 6, w: 106 })
  // The centre of the circle moves by the same 5 units as the platform, from 150 to 145. Setting
  // `ox` to `x` would shift the whole circle.
  expect(orbit).toMatchObject({ x: 127, ox: 145, w: 106 })
  expect(world.mk(0, -50, 106, 'normal').coreW).toBe(96)
})

test('cards with a recharge start ready, and no recharge is shorter than 15 seconds', () => {
  const world = new EmptyWorld({ relics: ['relic_hourglass'] })
  world.cdMul = 0.75
  world.t = 10
  for (const card of ['wings', 'blaster', 'blaster', 'charge', 'charge', 'seismic', 'bastion'])
    world.applyCard(card)
  world.blastAmmo = 2
  const rings = () => world.cooldowns().map(({ id, k, n }) => [id, k, n])
  expect(rings()).toEqual([
    ['wings', 1, undefined],
    ['seismic', 1, undefined],
    ['blaster', 1, 2],
    ['charge', 1, undefined],
    ['bastion', 1, undefined],
    ['relic_hourglass', 1, undefined],
  ])
  world.cjMark = 10
  world.wingsMark = 10
  world.t = 19
  // Both recharges began 9 seconds ago. The relic shortens that of the wings from 36 to 27
  // seconds, whereas that of `charge` would fall below the minimum and therefore takes 15.
  expect(rings().filter(([id]) => id === 'charge' || id === 'wings')).toEqual([
    ['wings', 9 / 27, undefined],
    ['charge', 9 / 15, undefined],
  ])
})

test('lists the cooldown rings of a Classic run', () => {
  const world = new EmptyWorld({ adventure: false })
  expect(world.classicCooldowns()).toEqual([])
  Object.assign(world.P, { viking: true, revive: true })
  Object.assign(world, { magnetT: 9, chaosT: 5, gunAmmo: 4, lifeline: true, cyberLeft: true, t: 15 })
  world.cosmic.boost = 1.75
  world.cosmic.shield = true
  // The viking guard takes 30 seconds to recharge, so it is half full at 15. The shield ring shows
  // 1 because an active shield counts as at least one.
  expect(world.classicCooldowns()).toEqual([
    { id: 'rocket', k: 0.5 },
    { id: 'magnet', k: 0.5 },
    { id: 'chaos', k: 0.5 },
    { id: 'gun', k: 0.4, n: 4 },
    { id: 'shield', k: 1, n: 1 },
    { id: 'life', k: 1 },
    { id: 'viking', k: 0.5 },
    { id: 'revive', k: 1 },
    { id: 'cyber', k: 1 },
  ])
})

test('applies the effects of cards to the enemy waves', () => {
  const world = new EmptyWorld({
    cards: { cloak: 2, damper: 3, vortex: 1, phase: 2, harvest: 2, anomaly: 1 },
  })
  world.refreshEnemies()
  expect(world.obstacles).toMatchObject({ hitImmunity: 0.05, extraCap: 3 })
  // The increases of the different cards are added up, not multiplied, which gives 1.48.
  expect(world.obstacles.speed).toBeCloseTo(1 + 0.2 + 0.18 + 0.1)
  expect(world.enemyFreq()).toBeCloseTo(0.6 * 1.8)
  world.adventure = false
  // Outside an adventure run, cards count as level 0 even though `world.cards` still holds them.
  expect([world.enemyBoost(), world.enemyFreq(), world.lv('cloak')]).toEqual([1, 1, 0])
})

test('the gravity card shortens jumps, and lowers the rows that they would no longer reach', () => {
  const world = new EmptyWorld({ cards: { gravity: 2 } })
  const { by } = world
  const rows = [50, -106, -262, -400].map((y) => world.add('normal', { y: by + y }))
  const orbit = world.add('orbit', { y: by - 520, oy: by - 530 })
  // A branch platform is not measured as a row of its own. It comes last in the list, so it moves
  // by the full drop that has built up by then.
  const twin = world.add('normal', { y: by - 262, branch: true })
  world.topY = by - 550
  world.applyCard('gravity')
  // How much the card narrows each of the two gaps of 156 units, which are too high for the weaker jumps. Everything
  // above a gap moves down by as much.
  const drop = 156 - (173 * 0.95 ** 2 - 12)
  const heights = [...rows, orbit, twin, { y: orbit.oy! }, { y: world.topY }].map(({ y }) => y - by)
  const drops = [0, 1, 2, 2, 2, 2, 2, 2].map((times) => times * drop)
  const before = [50, -106, -262, -400, -520, -262, -530, -550]
  // The longest safe gap is about 144.1 units, so each gap of 156 closes by about 11.9. The gaps
  // of 138 and 130 above them are short enough, so everything from the third row up moves by the
  // same two drops.
  expect(heights.map((height, i) => height - before[i]! - drops[i]!)).toEqual(
    before.map(() => expect.closeTo(0)),
  )
})
