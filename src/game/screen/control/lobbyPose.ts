import { clamp } from '#game/model/numbers.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import { browserClock } from './browserClock.ts'
import type { Cancel, Clock, GameAudio } from './environment.ts'

/** Length of the first flight into a climb. Later ones are shorter. */
export const INTRO_MS = 2800
/** How long the lobby's camera takes to settle after the splash screen. */
export const INTRO_CAMERA_MS = 4200

/** The camera reaches the playing view after this fraction of the intro. */
const zoomPhase = 0.8
/** The hero lands from a hop after this fraction of the intro. */
const hopPhase = 0.7
const closeUpZoom = 2.6
const hopHeight = 36
const hopMs = 720

export function smootherstep(x: number): number {
  return x ** 3 * (x * (6 * x - 15) + 10)
}

/**
 * Moves a camera value towards its target, by 12% of the distance per 1/60 s. Ends exactly at the target, so that the
 * lobby knows when the camera has stopped.
 */
export function easeTowards(target: number, now: number, passedMs: number): number {
  const next = target + (now - target) * 0.88 ** (passedMs / (1000 / 60))
  return Math.abs(target - next) < 0.002 ? target : next
}

/** Returns how far the camera, controls, dock and wordmark have moved into place, each from 0 to 1. */
export function introWeights(msSinceSplash: number, reducedMotion: boolean) {
  if (reducedMotion) return { camera: 1, controls: 1, dock: 1, logo: 1 }
  const controls = smootherstep(clamp((msSinceSplash - 2400) / 1800, 0, 1))
  return {
    camera: smootherstep(clamp(msSinceSplash / INTRO_CAMERA_MS, 0, 1)),
    controls,
    dock: controls,
    logo: clamp(msSinceSplash / 300, 0, 1),
  }
}

/**
 * Returns the pose of camera and hero during the flight from the lobby into the climb. The flight begins with `start`,
 * the pose in which the player left the lobby. At 0 ms and without `start`, this is the lobby's pose.
 */
export function introPose(
  elapsedMs: number,
  lengthMs: number,
  viewHeight: number,
  seconds: number,
  msSinceLookChange: number,
  reducedMotion: boolean,
  relics: readonly string[],
  start: PresentationPose | null,
): Required<Omit<PresentationPose, 'squash'>> & { squash?: number } {
  const done = clamp(elapsedMs / Math.max(1, lengthMs), 0, 1)
  const zoomDone = Math.min(1, done / zoomPhase)
  const left = 1 - smootherstep(zoomDone)
  const pose = { zoom: 1, cameraX: 0, cameraY: 0, hop: 0, time: seconds, progress: 1 - left, relics }
  if (reducedMotion) return pose

  pose.zoom = 1 + ((start?.zoom ?? closeUpZoom) - 1) * left
  pose.cameraX = (start?.cameraX ?? 0) * left
  if (done < zoomPhase) {
    const from = start?.cameraY ?? (viewHeight * -0.2) / closeUpZoom
    pose.cameraY = from * left + (12 * Math.sin(Math.PI * zoomDone) ** 2) / pose.zoom
  }
  const hop = start
    ? (start.hop ?? 0) * (1 - smootherstep(Math.min(1, done / hopPhase)))
    : Math.sin(Math.PI * clamp(msSinceLookChange / hopMs, 0, 1)) * hopHeight * left
  if (hop >= 0.5) pose.hop = hop
  const squash = Math.sin(((done - hopPhase) / 0.3) * (Math.PI / 2)) * 0.45
  return done > hopPhase ? { ...pose, squash } : pose
}

/**
 * Plays the lobby's theme, after an opening cue if there is a splash. Returns a function that cancels the theme if it
 * hasn't started yet.
 */
export function startLobbyMusic(
  audio: Pick<GameAudio, 'playTheme' | 'openingCue'>,
  skipsSplash: boolean,
  delayMs = 2400,
  clock: Pick<Clock, 'after'> = browserClock,
): Cancel {
  if (skipsSplash) {
    audio.playTheme('menu')
    return () => {}
  }
  audio.openingCue()
  return clock.after(delayMs, () => audio.playTheme('menu'))
}
