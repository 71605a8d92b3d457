/*
 * Drives `ObstacleWaves` without a world, in steps of 1/60 second. Some tests let it create its
 * own waves and watch the phases and enemies after each step; others put enemies into `items`
 * directly to check a single rule.
 */
import { expect, test } from 'vitest'
import {
  type Enemy,
  type EnemyKind,
  ObstacleWaves,
  waveActiveCap,
  waveRestTime,
  waveSize,
} from './obstacleWaves.ts'

const dt = 1 / 60

function enemy(changes: Partial<Enemy> & { kind: EnemyKind }): Enemy {
  // The hero's centre is 15 units above his feet, so this height is level with him in `play`.
  const still = { x: 100, y: -1015, vx: 0, vy: 0, age: 1, phase: 0 }
  return { orbital: false, hit: false, repel: 0, seek: null, fuse: 0, ...still, ...changes }
}

/** Runs the waves for this many seconds in a tall view, while the hero stands still at (100, -1000). */
function play(
  waves: ObstacleWaves,
  seconds: number,
  { alt = 0, isProtected = false, afterStep = () => {} } = {},
) {
  let impulse = 0
  // Starting half a step in keeps rounding errors from changing the number of steps, so
  // `play(waves, dt)` makes exactly one.
  for (let time = dt / 2; time < seconds; time += dt) {
    // After the first knockback, `||=` no longer calls `step`, so the waves stand still for the
    // remaining time. Reduced motion is on, so enemies are tested at their plain `y`.
    impulse ||= waves.step(dt, alt, 100, -1000, -1000, 700, true, isProtected)
    afterStep()
  }
  return impulse
}

// Each row from 2000 up is the lowest altitude of its band. Below that there are no enemies, but
// the rest is still 26 seconds, because the size counts as at least 6.
test.each([
  [1999, 0, 0, 26],
  [2000, 1, 6, 26],
  [4000, 2, 9, 29],
  [6000, 3, 12, 32],
  [10000, 4, 16, 36],
  [14000, 5, 20, 40],
])(
  'a wave that begins at %i has at most %i enemies at the same time, %i in all, and %i s of rest',
  (alt, ...row) => {
    expect([waveActiveCap(alt), waveSize(alt), waveRestTime(alt)]).toEqual(row)
  },
)

test('a wave is announced, keeps to its limit of enemies, and is followed by a rest', () => {
  const waves = new ObstacleWaves()
  play(waves, 10, { alt: 1999 })
  expect(waves.wavePhase).toBe('waiting')
  const phases: [phase: string, steps: number][] = []
  const seen = new Set<Enemy>()
  let most = 0
  // Protection keeps `step` returning 0, so `play` runs for the full time.
  play(waves, 120, {
    alt: 7000,
    isProtected: true,
    afterStep() {
      if (phases.at(-1)?.[0] !== waves.wavePhase) phases.push([waves.wavePhase, 0])
      phases.at(-1)![1]++
      for (const item of waves.items) seen.add(item)
      most = Math.max(most, waves.items.length)
    },
  })
  expect(phases.map(([phase]) => phase).slice(0, 5)).toEqual([
    'warning',
    'wave',
    'clearing',
    'rest',
    'warning',
  ])
  expect(phases[0]![1] * dt).toBeCloseTo(3.5, 1)
  // 20 seconds plus one for each of the 12 enemies of a wave at this altitude.
  expect(phases[3]![1] * dt).toBeCloseTo(32, 1)
  expect(most).toBeLessThanOrEqual(3)
  expect(seen.size).toBeGreaterThan(6)
  expect([...seen][0]).toMatchObject({ kind: 'sniffer', orbital: true })
})

test('an enemy pushes the hero away once, and then no other can hit him for a while', () => {
  const waves = new ObstacleWaves()
  waves.items = [enemy({ kind: 'packet', x: 90 }), enemy({ kind: 'packet', x: 110 })]
  expect(play(waves, dt)).toBe(290)
  expect(waves).toMatchObject({ immunity: 1.5, lastKind: 'packet' })
  expect(waves.items.map(({ hit }) => hit)).toEqual([true, false])
  // The second enemy touches the hero all along, but the 1.5 seconds of immunity end only during
  // the next call. It is to his right, so it then pushes him left.
  expect(play(waves, 1.4)).toBe(0)
  expect(play(waves, 0.2)).toBe(-290)
})

// The columns are the name, the options for `play`, the changes to the enemy, and the expected
// immunity. Only the protected hero is really hit, which starts the immunity without a push.
test.each([
  ['protected', { isProtected: true }, {}, 8],
  ['a harmless enemy', {}, { hit: true }, 0],
  ['a thrown enemy', {}, { seek: enemy({ kind: 'noise' }) }, 0],
  ['a repelled enemy', {}, { repel: 1 }, 0],
])('no push: %s', (_, options, changes, immunity) => {
  const waves = new ObstacleWaves()
  waves.hitImmunity = 8
  waves.items = [enemy({ kind: 'packet', ...changes })]
  expect(play(waves, dt, options)).toBe(0)
  expect(waves.immunity).toBe(immunity)
})

test.each([0.3, 1, 1.6])('a noise at speed %f turns every 0.8 seconds', (speed) => {
  const waves = new ObstacleWaves()
  waves.speed = speed
  // Starts well inside the world, because bouncing off an edge would also reverse `vx` and count
  // as a turn.
  const noise = enemy({ kind: 'noise', x: 180, y: -1200, vx: 80, age: 0 })
  waves.items = [noise]
  const turns: number[] = []
  let vx = noise.vx
  play(waves, 3, {
    afterStep() {
      if (noise.vx !== vx) turns.push(noise.age)
      vx = noise.vx
    },
  })
  expect(turns).toHaveLength(3)
  turns.forEach((age, i) => {
    expect(Math.abs(age - 0.8 * (i + 1))).toBeLessThan(2 * dt)
  })
})

test("every new enemy stays for a while, regardless of the view's height and the platforms above", () => {
  const platforms = Array.from({ length: 20 }, (_, i) => ({ x: 20, y: -2000 - 60 * i, w: 90, gone: false }))
  for (const viewHeight of [300, 450, 1200]) {
    const waves = new ObstacleWaves()
    // Maps each enemy to its age when it was removed, or to 0 while it is still alive. The zeros
    // are filtered out at the end.
    const fresh = new Map<Enemy, number>()
    for (let step = 0; step < 60_000; step++) {
      const before = new Set(waves.items)
      // The hero jumps up and down.
      waves.step(dt, 15000, 100, -2000 - 150 * Math.sin(step / 30), -2000, viewHeight, true, true, platforms)
      for (const item of waves.items) if (!before.has(item)) fresh.set(item, 0)
      for (const item of before) if (!waves.items.includes(item)) fresh.set(item, item.age)
    }
    expect(fresh.size).toBeGreaterThan(50)
    expect(Math.min(...[...fresh.values()].filter((age) => age > 0))).toBeGreaterThan(0.5)
  }
})
