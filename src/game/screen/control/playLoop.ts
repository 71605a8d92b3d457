import { refreshRateLabel, shouldSkipFrame } from '#game/model/performance.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { writeHud } from '#game/screen/hud/writeHud.ts'
import type { Cancel, Clock } from './environment.ts'
import type { GameController } from './gameController.ts'
import type { Picture } from './picture.ts'

const stepSeconds = 1 / 60
/**
 * For this many frames at the start of a climb, the world advances by one step per frame at most. Later, it advances by
 * up to `maxFrameSeconds` per frame, even after a stall.
 */
const singleStepFrames = 10
const maxFrameSeconds = 0.1
const hudIntervalSeconds = 0.15
/** The run's music changes each time the player has climbed this many metres. */
const metresPerSong = { classic: 250, adventure: 300 }

/** Advances and draws the world frame by frame. Returns a function that stops it. */
export function startPlayLoop(
  game: GameController,
  picture: Pick<Picture, 'draw' | 'fit' | 'pixelRatioCap'>,
  clock: Clock,
  setLevel: (level: number) => void,
): Cancel {
  const { world } = game
  const quality = createQualityAdapter(game, picture)
  const meter = createFrameMeter(game)
  let last: number | null = null
  let smoothMs: number | null = null
  let owedMs = 0
  let frames = 0
  let sinceHud = 0

  function frame(now: number): void {
    cancel = clock.onFrame(frame)
    meter.countRefresh(now)
    if (last === null) {
      last = now
      picture.draw()
      return
    }
    const elapsed = now - last
    if (shouldSkipFrame(elapsed, game.view().settings.frameCap)) return
    last = now
    smoothMs = smoothMs === null ? elapsed : smoothMs + (elapsed - smoothMs) * 0.1
    // Smooths out small variations in frame times, which would make the climb look jerky.
    const evenMs = Math.abs(elapsed - smoothMs) < 0.3 * smoothMs ? smoothMs : elapsed
    // Gradually corrects for the time that smoothing adds or drops, so that the climb keeps its speed even if every
    // third frame is late.
    const usedMs = Math.max(evenMs / 2, evenMs + 0.1 * owedMs)
    const maxStep = frames < singleStepFrames ? stepSeconds : maxFrameSeconds
    const dt = Math.min(maxStep, usedMs / 1000)
    // Drops the time lost in a stall, because catching up would make the hero rush.
    owedMs = dt < maxStep ? owedMs + elapsed - usedMs : 0
    frames += 1
    quality.watch(elapsed, smoothMs, frames)

    for (let rest = dt; rest > 0.0001 && !world.over && !world.draftReady; rest -= stepSeconds) {
      world.step(Math.min(rest, stepSeconds))
    }
    if (world.over) world.tickSplash(dt)
    if (world.draftReady && !world.over && game.openDraft()) {
      cancel()
      writeHud(game)
      picture.draw()
      return
    }
    const drawnAt = clock.now()
    picture.draw()
    meter.countFrame(now, elapsed, clock.now() - drawnAt)

    sinceHud += dt
    if (sinceHud <= hudIntervalSeconds) return
    sinceHud = 0
    const { counters } = game.view().run!
    if (counters.hits === 0) counters.cleanHeight = Math.max(counters.cleanHeight, world.stats.height)
    writeHud(game)
    setLevel(world.stats.height / metresPerSong[world.adventure ? 'adventure' : 'classic'])
  }

  let cancel = clock.onFrame(frame)
  return () => cancel()
}

/** Adapts the quality to slow devices: first lowers the sharpness, then turns on the performance mode. */
function createQualityAdapter(game: GameController, picture: Pick<Picture, 'fit' | 'pixelRatioCap'>) {
  let slowMs = 0
  const isSlowFor = (elapsed: number, isSlow: boolean, timeoutMs: number) => {
    slowMs = isSlow ? slowMs + elapsed : 0
    if (slowMs <= timeoutMs) return false
    slowMs = 0
    return true
  }
  return {
    watch(elapsed: number, smoothMs: number, frames: number): void {
      const { style, resolution, frameCap, automatic, performance } = game.view().settings
      if (frames <= 30) return
      const cappedMs = frameCap ? 1.35 * (1000 / frameCap) : 0
      if (!isPixelFx(style) && resolution === 'auto' && picture.pixelRatioCap > 1.5) {
        if (!isSlowFor(elapsed, smoothMs > Math.max(21, cappedMs), 3000)) return
        picture.pixelRatioCap = 1.5
        picture.fit()
      } else if (automatic && !performance) {
        if (isSlowFor(elapsed, smoothMs > Math.max(25, cappedMs), 5000)) {
          game.settings.apply({ performance: true })
        }
      }
    },
  }
}

/** Measures frame times, and shows them if the player wants to see the frame rate. */
function createFrameMeter({ hud, view }: GameController) {
  let callbacks = 0
  let since: number | null = null
  let frames = 0
  let totalMs = 0
  let drawingMs = 0
  return {
    /** Call this for every animation frame, even if it isn't drawn, to measure the display's refresh rate. */
    countRefresh(now: number): void {
      callbacks += 1
      since ??= now
    },
    countFrame(now: number, elapsed: number, drawing: number): void {
      frames += 1
      totalMs += elapsed
      drawingMs += drawing
      if (totalMs < 500) return
      if (view().settings.showsFps) {
        const rate = (callbacks * 1000) / Math.max(1, now - (since ?? now))
        hud.write(
          'fps',
          `${Math.round((frames * 1000) / totalMs)} FPS · ${refreshRateLabel(rate)} · ${(totalMs / frames).toFixed(1)} ms · Render ${(drawingMs / frames).toFixed(1)} ms`,
        )
      }
      callbacks = frames = totalMs = drawingMs = 0
      since = now
    },
  }
}
