/*
 * Draws whole frames through GameWorld onto recording canvases, then checks the painted area, the
 * text positions and the settings left on the context. busyWorld switches on many effects at once,
 * so one frame runs through most drawing branches. Long loops gather their faults in a list or
 * stop at a broken call, while the smaller tests build a plain world and compare a few numbers.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { loadCustomContent } from '#game/model/custom/elements.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { hasSpeedLines } from '#game/world/hero/heroPose.ts'
import { liftTo, playRun, randomPlan, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import { popupLabel } from './messages.ts'

// Runs after failed tests too. The ellipse spy sits on a prototype shared by all canvases, so it
// would disturb later tests if it stayed.
afterEach(() => {
  loadCustomContent([])
  vi.restoreAllMocks()
})

/** Creates a world at this altitude, with everything that a run can have at the same time. */
function busyWorld(altitude: number, pixel: boolean, width = 360): GameWorld {
  // The seed depends only on the altitude, so a world that fails at 500 can be built again with
  // seed 501.
  return withRandom(seededRandom(altitude + 1), () => {
    const world = new GameWorld()
    world.setWorldWidth(width)
    world.pixel = pixel
    world.trail = 'trail_fire'
    world.recordH = altitude / 4 + 5
    if (altitude > 0) liftTo(world, altitude)
    // Reads the position after the lift. Read earlier, it would place the shots, sparks and popups
    // below around the hero's old position.
    const { bx: x, by: y } = world
    const target = world.plats[0]!
    Object.assign(world, { fever: 5, seisFx: 0.4, seisX: x, seisY: y, infFlap: 0.3, novaT: 1.2, magnetT: 3 })
    Object.assign(world, { chaosT: 1, warpFx: 0.3, spin: 0.2, shake: 0.1, perfectFlash: 0.2 })
    // An immunity above 0 draws the bubble. The warning phase draws its message and, in pixel art,
    // also prepares enemy sprites although no enemy is there.
    Object.assign(world.obstacles, { immunity: 1, wavePhase: 'warning' })
    Object.assign(world.cosmic, { shield: true, boost: 2, wind: 1, banner: 2, notice: '500 m' })
    world.shots.push({ x, y: y - 50, tx: x + 9, ty: y - 90, t: 0.1, target: {} })
    world.sparks.push({ x, y: y - 20, vx: 0, vy: 0, t: 0.3 }, { x, y: y - 25, vx: 0, vy: 0, t: 0.1, hue: 40 })
    world.flying.push(
      { x, y: y - 60, vx: 0, vy: 0, t: 0 },
      { x, y: y - 70, vx: 0, vy: 0, t: 0, star: true },
      { x, y: y - 80, vx: 0, vy: 0, t: 0, gem: 'ruby' },
    )
    world.popups.push(
      { x, y: y - 50, text: '🌈 FEVER!', t: 0.8, color: 'iris' },
      { x, y: y - 70, text: 'PERFECT', t: 0.8, color: '#111111' },
    )
    world.novaParts.push({ x, y, vx: 0, vy: 0, c: '#ffffff' })
    target.carrot = { dx: 0, taken: false, n: 3, got: 1 }
    target.pu = 'gun'
    return world
  })
}

const altitudes = [
  0, 60, 200, 500, 1400, 2000, 3600, 4300, 5700, 7200, 8700, 10_200, 11_800, 13_300, 14_800, 16_300, 17_800,
  19_300, 20_800, 22_300, 23_800, 25_300, 27_000,
]

test('draws every altitude in both styles, and leaves the canvas state unchanged', () => {
  const faults: unknown[] = []
  for (const pixel of [false, true]) {
    for (const [at, altitude] of altitudes.entries()) {
      // Even positions in the list are 900 units wide and odd ones 360, while every third is at
      // night. Positions 0, 1, 2 and 3 therefore cover both widths by night and by day.
      const width = at % 2 ? 360 : 900
      const { ctx, unrestoredSettings, brokenCalls, paintedBox } = createRecordingCanvas(
        pixel ? 166 : 360,
        200,
      )
      const world = busyWorld(altitude, pixel, width)
      const night = at % 3 === 0
      world.draw(ctx, ctx.canvas.width, 200, night)
      // Measured before the backdrop goes onto the same canvas, which could otherwise fill gaps
      // that `draw` left.
      const painted = paintedBox()
      world.drawBackdrop(ctx, ctx.canvas.width, 200, 0.4, 180, 10, night)
      const found = { ...unrestoredSettings(), broken: brokenCalls() }
      // `found` always has the key `broken`, so a second key means that a setting wasn't restored.
      if (Object.keys(found).length > 1 || found.broken.length > 0) faults.push([altitude, pixel, found])
      // The box around everything painted must cover the canvas: 360 × 200 = 72,000 pixels in the
      // vector style.
      expect((painted!.right - painted!.left) * (painted!.bottom - painted!.top)).toBe(ctx.canvas.width * 200)
    }
  }
  expect(faults).toEqual([])
})

test('draws random runs without errors, and leaves the canvas state unchanged', () => {
  const { ctx, unrestoredSettings, brokenCalls } = createRecordingCanvas(180, 240)
  for (let seed = 1; seed <= 4; seed += 1) {
    let steps = 0
    playRun({ ...randomPlan(seed), seconds: 20, disturbances: true }, (world) => {
      steps += 1
      // Draws only every 40th step, to save time: step 40 in the vector style, step 80 in pixel
      // art, step 120 in vector again.
      if (steps % 40) return
      world.pixel = steps % 80 === 0
      GameWorld.prototype.draw.call(world, ctx, 180, 240, seed % 2 === 0)
      const broken = brokenCalls()
      return broken.length > 0 ? broken.join() : undefined
    })
  }
  // All four runs share one canvas, so a setting that leaked in any of them can still be found
  // here.
  expect([unrestoredSettings(), brokenCalls()]).toEqual([{}, []])
})

test('resets the global drawing state when a drawing fails', () => {
  const world = busyWorld(500, false)
  world.obstacles.immunity = 0
  const { ctx } = createRecordingCanvas(360, 400)
  // Keeps the real method before the spy replaces it. Looked up inside the mock, it would be the
  // mock itself and call itself endlessly.
  const { ellipse } = CanvasRenderingContext2D.prototype
  vi.spyOn(CanvasRenderingContext2D.prototype, 'ellipse').mockImplementation(function (
    this: CanvasRenderingContext2D,
    ...shape
  ) {
    // Fails only while the hero is drawn turned, when there is a global angle to reset.
    // `facingAngle` is a live import, so this reads its current value.
    if (facingAngle !== 0) throw new Error('No more ellipses')
    ellipse.apply(this, shape)
  })
  expect(() => world.draw(ctx, 360, 400, false)).toThrow('No more ellipses')
  expect([facingAngle, hasSpeedLines(-500)]).toEqual([0, true])
})

test('updates the visible height of the run, and positions overlays on the hero', () => {
  const world = new GameWorld()
  const { ctx } = createRecordingCanvas(720, 900)
  world.draw(ctx, 720, 900, false)
  // 720 pixels show 360 units, which makes 2 pixels per unit, so 900 pixels are 450 units high.
  expect(world.viewHeight).toBe(450)
  expect(world.zorboScreen(720, 900)).toEqual({ x: 360, y: 558, s: 2 })
})

test('hides platforms before a run, and leaves out a backdrop that has its own canvas', () => {
  const world = new GameWorld()
  const { ctx, paintedBox } = createRecordingCanvas(360, 450)
  world.draw(ctx, 360, 450, false, true)
  const withPlatforms = paintedBox()!
  world.hidePlatforms = true
  world.draw(ctx, 360, 450, false, true)
  const alone = paintedBox()!
  // The canvas has one pixel per unit here, so the platforms must reach more than 50 units above
  // the hero's upper edge.
  expect(withPlatforms.top).toBeLessThan(alone.top - 50)
  // Without platforms and backdrop, only the hero is painted. `top` is relative to the middle of the canvas, and his
  // feet are 54 units below it.
  expect(alone.top).toBeGreaterThan(-40)
  expect(alone.right - alone.left).toBeLessThan(60)
})

test.each([
  ['in the middle', 180, 180],
  ['at a wall', 10, 85],
])('popups %s never overlap, and each keeps its place as it rises', (_, x, besideX) => {
  const { ctx, calls } = createRecordingCanvas(360, 450)
  const world = new GameWorld()
  // The call list grows with each draw, so the last match belongs to the newest frame. An entry
  // holds the name, the text, x and y, which puts y at index 3. A label that was never drawn gives
  // NaN and fails the first comparison.
  const height = (label: string) =>
    Number(calls.findLast(([name, text]) => name === 'fillText' && text === label)?.[3])
  const heights = () => {
    world.draw(ctx, 360, 450, true)
    return ['PERFECT x2', '1↑'].map(height)
  }
  const color = '#9b5cff'
  world.popups.push(
    { x, y: 40, t: 1, text: 'PERFECT x2', color },
    { x: besideX, y: 56, t: 0.7, text: '1↑', color },
  )
  const [perfect, left] = heights()
  expect(left! - perfect!).toBeGreaterThanOrEqual(15)
  // Half a second less must lift both labels by the same 15 units, so the gap between them stays.
  for (const popup of world.popups) popup.t -= 0.5
  expect(heights()).toEqual([perfect! - 15, left! - 15])
  // With the upper popup gone, the lower one must not jump into the free place.
  world.popups.shift()
  expect(heights()[1]).toBe(left! - 15)
})

// Covers a variation selector after the star and two emoji linked by an invisible joiner. Neither
// may leave characters behind, and a popup of emoji alone becomes an empty string.
test('writes popups without emoji', () => {
  expect(['🌈 FEVER!', '★ +1  ⭐️', '👩‍🚀', 'PERFECT x2'].map(popupLabel)).toEqual([
    'FEVER!',
    '+1',
    '',
    'PERFECT x2',
  ])
})
