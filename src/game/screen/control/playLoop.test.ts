/*
 * Drives the play loop with a simulated clock and checks how much world time, drawing and quality
 * change come out of given frame times. Each test gets its own loop from `climb`, sets `frameMs`
 * and advances the clock, then reads the recorded step lengths, the draw count or the settings.
 * The first frame only draws, and the next ten advance by one step at most, so tests of later
 * behaviour run past them first.
 */
import { expect, test } from 'vitest'
import { newRunCounters } from '#game/model/achievements/finishedRun.ts'
import { HudTexts } from '#game/screen/hud/hudTexts.ts'
import { loadScreenSettings, type ScreenSettings, withChoice } from '#game/screen/settings/screenSettings.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import type { GameController } from './gameController.ts'
import { SimulatedClock } from './gameHistories.fixture.ts'
import { initialGameState } from './gameState.ts'
import { startPlayLoop } from './playLoop.ts'

/** Starts a climb whose world only records its steps. */
function climb(choice: Partial<ScreenSettings> = {}) {
  const clock = new SimulatedClock()
  clock.frameMs = 1000 / 60
  const world = new GameWorld()
  const steps: number[] = []
  world.step = (dt) => void steps.push(dt)
  const state = initialGameState(withChoice(loadScreenSettings(), choice))
  const game = {
    world,
    hud: new HudTexts(),
    // Each call copies the state but shares its `settings` object, so the loop sees what `apply`
    // changes.
    view: () => ({ ...state, run: { counters: newRunCounters() } }),
    openDraft: () => true,
    settings: { apply: (choice: Partial<ScreenSettings>) => Object.assign(state.settings, choice) },
  }
  const picture = { pixelRatioCap: 2, drawn: 0, draw: () => void picture.drawn++, fit() {} }
  const stop = startPlayLoop(game as unknown as GameController, picture, clock, () => {})
  // Empties the list, so each call sums only the steps since the previous one.
  const stepped = () => steps.splice(0).reduce((sum, dt) => sum + dt, 0)
  return { clock, world, steps, stepped, picture, game, settings: state.settings, stop }
}

test('advances the world by the elapsed time, in small steps', () => {
  const { clock, stepped, steps, picture } = climb()
  clock.advance(17)
  expect([stepped(), picture.drawn]).toEqual([0, 1])
  clock.advance(1000)
  expect(stepped()).toBeCloseTo(1, 1)
  // Simulates a stall, during which the hero must not fall through platforms.
  clock.frameMs = 300
  clock.advance(300)
  // Must come before `stepped()`, which would leave no steps to check.
  expect(steps.every((dt) => dt <= 1 / 60 + 1e-9)).toBe(true)
  expect(stepped()).toBeCloseTo(0.1)
})

test('keeps time when every third frame is late, but does not make up for a stall', () => {
  const { clock, stepped } = climb()
  const pass = (frameMs: number) => {
    clock.frameMs = frameMs
    clock.advance(frameMs)
  }
  clock.advance(1000)
  stepped()
  for (let picture = 1; picture <= 900; picture++) pass(picture % 3 ? 1000 / 60 : 2000 / 60)
  // 300 groups of 16.7 + 16.7 + 33.3 ms make 20 seconds.
  expect(stepped() / 20).toBeCloseTo(1, 2)

  pass(3000)
  pass(400)
  // Both stalls are cut to 0.1 s each.
  expect(stepped()).toBeCloseTo(0.2)
  for (let picture = 1; picture <= 60; picture++) pass(1000 / 60)
  expect(stepped()).toBeCloseTo(1, 1)
})

test('advances by at most 1/60 s in each of the first ten frames', () => {
  const { clock, stepped } = climb()
  clock.frameMs = 100
  clock.advance(100)
  clock.advance(1000)
  expect(stepped()).toBeCloseTo(10 / 60)
  clock.advance(100)
  expect(stepped()).toBeCloseTo(0.1)
})

test('stops between two steps for a card offer', () => {
  const { clock, world, steps } = climb()
  clock.frameMs = 100
  clock.advance(1200)
  steps.length = 0
  world.step = (dt) => {
    steps.push(dt)
    world.draftReady = steps.length === 3
  }
  clock.advance(500)
  // A 100 ms frame would take six steps. The offer ends it after three, and `openDraft` returning
  // true stops the loop for the remaining frames.
  expect(steps).toHaveLength(3)
})

test('skips frames for a frame cap, and shows the refresh rate', () => {
  const { clock, picture, game } = climb({ frameCap: 30, showsFps: true })
  const line: { textContent: string } = { textContent: '' }
  game.hud.refs.fps(line as HTMLElement)
  clock.advance(2000)
  expect(picture.drawn).toBeCloseTo(60, -1)
  // Skipped frames still count towards the refresh rate, hence 60 Hz beside 30 FPS.
  expect(line.textContent).toMatch(/^30 FPS · Tela 60 Hz · 33\.3 ms · Render 0\.0 ms$/)
})

test('on a slow device, lowers the resolution first, then the effects', () => {
  const { clock, picture, settings } = climb()
  clock.frameMs = 30
  clock.advance(3500)
  // Slowness counts only after 30 frames, about 0.9 s here, and must then last over 3 s, so the
  // resolution drops at about 4 s.
  expect([picture.pixelRatioCap, settings.performance]).toEqual([2, false])
  clock.advance(1000)
  expect([picture.pixelRatioCap, settings.performance]).toEqual([1.5, false])
  clock.advance(5200)
  // The count restarts after the first reduction and needs over 5 s more, which ends at about 9 s
  // of the 9.7 s.
  expect(settings.performance).toBe(true)
})
