/*
 * Runs `CustomSpawner` with a fixed random number and scripted steps, so that each position and
 * moment can be calculated. The tests vary the shared state `far`, and `step` passes it on as
 * positional arguments. `time` and `dt` are set separately: the first decides when elements
 * appear, the second moves and ages those already there. A test therefore starts an element's
 * timer with one step and makes it appear with a later one. The last test calls
 * `customMotionOffset` directly.
 */
import { expect, test } from 'vitest'
import { type BuilderElement, type ContentKind, newContentEntry } from './elements.ts'
import { CustomSpawner, customMotionOffset } from './spawner.ts'

const element = (changes: Partial<BuilderElement> & { kind?: ContentKind } = {}) => ({
  ...newContentEntry(changes.kind ?? 'enemy', changes.id ?? 'one'),
  ...changes,
})
// The view spans y from -620 to 380. With a random number of 0.5, elements appear at x = 200.
const far = {
  dt: 0,
  time: 0,
  altitude: 0,
  heroX: -1000,
  heroY: 0,
  cameraY: 0,
  viewHeight: 1000,
  worldWidth: 400,
}
const spawner = () => new CustomSpawner(() => 0.5)

function step(spawner: CustomSpawner, now: typeof far, elements: BuilderElement[]) {
  const { dt, time, altitude, heroX, heroY, cameraY, viewHeight, worldWidth } = now
  return spawner.step(dt, time, altitude, heroX, heroY, cameraY, viewHeight, worldWidth, elements)
}

test('spawns an element only within its altitude range, soon after the hero enters it', () => {
  const world = spawner()
  const elements = [element({ minAltitude: 100, maxAltitude: 200 })]
  const liveAt = (altitude: number, time: number) => {
    step(world, { ...far, altitude, time }, elements)
    return world.live.length
  }
  // The hero's altitude is in quarter metres, so the range of 100 to 200 metres is 400 to 800
  // here. The hero enters at time 10, and the element appears 1.5 seconds later.
  expect([liveAt(399, 0), liveAt(400, 10), liveAt(400, 11.4), liveAt(400, 11.5)]).toEqual([0, 0, 0, 1])
  // Leaving the element's altitude range resets the timer.
  expect([liveAt(801, 15.5), liveAt(800, 20), liveAt(800, 21.5)]).toEqual([1, 1, 2])
})

test('shows at most six at the same time, and the next one as soon as one is gone', () => {
  const world = spawner()
  const elements = Array.from({ length: 7 }, (_, i) => element({ id: `e${i}`, interval: 100, speed: 0 }))
  const live = () => world.live.map((object) => object.element.id)
  step(world, far, elements)
  step(world, { ...far, time: 2 }, elements)
  expect(live()).toEqual(['e0', 'e1', 'e2', 'e3', 'e4', 'e5'])
  // With speed 0 nothing falls out of view, so it is the 30.1 seconds in `dt` that end the six
  // objects. The seventh element appears in the following step, not in this one.
  step(world, { ...far, time: 32.1, dt: 30.1 }, elements)
  expect(live()).toEqual([])
  step(world, { ...far, time: 32.2 }, elements)
  expect(live()).toEqual(['e6'])
})

test.each([
  // kind, template, initial position, position after half a second
  ['enemy', 'fall', [200, -660], [200, -630]],
  ['enemy', 'patrol', [200, -500], [200 + 40 * Math.sin(0.5), -500]],
  ['collectible', 'carrot', [200, -620 + 215], [200, -620 + 215 + 4 * Math.sin(1)]],
] as const)('an %s that does "%s" appears at %o', (kind, template, start, later) => {
  const world = spawner()
  // The short interval brings the first appearance forward to 0.5 seconds, earlier than the usual
  // 1.5.
  const elements = [element({ kind, template, interval: 0.5 })]
  step(world, far, elements)
  step(world, { ...far, time: 0.5 }, elements)
  const at = () => {
    const { x, y } = world.pos(world.live[0]!, 0)
    return [x, y]
  }
  expect(at()).toEqual(start)
  // The motion follows `dt`, not the 0.4 seconds by which `time` advances. The falling enemy moves
  // 60 × 0.5 = 30 units, from -660 to -630. Stopping at 0.9 also avoids a second appearance at
  // 1.0.
  step(world, { ...far, time: 0.9, dt: 0.5 }, elements)
  expect(at()).toEqual(later)
})

test('reports each touch once, within the reach of its width', () => {
  // The element appears at (200, -405); the hero's centre is 20 units above his feet.
  const touch = (width: number, dx: number, dy: number) => {
    const world = spawner()
    const elements = [element({ kind: 'collectible', width, value: 7, interval: 50 })]
    step(world, far, elements)
    // Puts the hero's centre at (200 + dx, -405 + dy), so `dx` and `dy` are the distances between
    // the two centres.
    const near = { ...far, time: 2, heroX: 200 + dx, heroY: -385 + dy }
    // The element appears and is touched within this same step. The long interval keeps a second
    // one from appearing at time 3.
    const touches = step(world, near, elements)
    expect(step(world, { ...near, time: 3 }, elements)).toEqual([])
    expect(world.used).toBe(touches.length > 0)
    world.reset()
    expect(world.used).toBe(false)
    return touches
  }
  // Sideways, the reach is half the width but at least 10: 10 units for a width of 10, and 75 for
  // 150. Vertically it is larger, 20 units for a width of 10.
  expect(touch(10, 9.9, 19.9)).toEqual([{ kind: 'collectible', value: 7, x: 200, y: -405 }])
  expect([touch(10, 10.1, 0), touch(10, 0, 20.1), touch(150, 75.1, 0)]).toEqual([[], [], []])
  expect(touch(150, 74.9, 84.9)).toHaveLength(1)
})

test('removes objects that fell out of view', () => {
  const world = spawner()
  const elements = [element({ speed: 500, interval: 60 })]
  step(world, far, elements)
  step(world, { ...far, time: 2 }, elements)
  // Starting at -660, the element falls 500 × 2.3 = 1150 units. That is 110 below the view's lower
  // edge at 380, yet it is still kept; 160 below is too far.
  step(world, { ...far, time: 4.3, dt: 2.3 }, elements) // the element is at y = 490
  expect(world.live).toHaveLength(1)
  step(world, { ...far, time: 4.4, dt: 0.1 }, elements) // the element is at y = 540
  expect(world.live).toHaveLength(0)
})

test('a follower drifts into the hero’s column while it falls 300 units', () => {
  // At 100 units per second the fall of 300 takes 3 seconds. Halfway, at 1.5, `x` is midway
  // between 50 and 350; after 3 seconds it stays at 350 while `y` goes on growing.
  const at = (t: number) => customMotionOffset({ template: 'follow', speed: 100, amplitude: 0 }, t, 50, 350)
  expect([at(0), at(1.5), at(3), at(4)]).toEqual([
    { x: 50, y: 0 },
    { x: 200, y: 150 },
    { x: 350, y: 300 },
    { x: 350, y: 400 },
  ])
})
