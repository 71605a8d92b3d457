import { clamp } from '#game/model/numbers.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'
import { browserClock } from './browserClock.ts'
import type { Cancel, Clock, GameAudio } from './surroundings.ts'

/** The first flight into a climb; later ones are short. */
export const INTRO_MS = 2800
/** The lobby's camera settles in this time after the splash. */
export const INTRO_CAMERA_MS = 4200

/** The share of the intro after which the playing view is reached, and that after which a hop has died out. */
const zoomPhase = 0.8
const hopPhase = 0.7
const closeUp = 2.6
const hopHeight = 36
const hopMs = 720

export function smootherstep(x: number): number {
  return x ** 3 * (x * (6 * x - 15) + 10)
}

/** An eighth of the way in each sixtieth of a second. It arrives, so that what it shows can be painted once. */
export function cameraTowards(target: number, now: number, passedMs: number): number {
  const next = target + (now - target) * 0.88 ** (passedMs / (1000 / 60))
  return Math.abs(target - next) < 0.002 ? target : next
}

/** How far camera, controls, dock and wordmark have come, each from 0 to 1. */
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
 * Where camera and hero are in the flight from the lobby into the climb. The flight begins with the pose in which the
 * lobby was left. With no time elapsed it is the pose of the lobby itself.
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

  pose.zoom = 1 + ((start?.zoom ?? closeUp) - 1) * left
  pose.cameraX = (start?.cameraX ?? 0) * left
  if (done < zoomPhase) {
    const from = start?.cameraY ?? (viewHeight * -0.2) / closeUp
    pose.cameraY = from * left + (12 * Math.sin(Math.PI * zoomDone) ** 2) / pose.zoom
  }
  const hop = start
    ? (start.hop ?? 0) * (1 - smootherstep(Math.min(1, done / hopPhase)))
    : Math.sin(Math.PI * clamp(msSinceLookChange / hopMs, 0, 1)) * hopHeight * left
  if (hop >= 0.5) pose.hop = hop
  const squash = Math.sin(((done - hopPhase) / 0.3) * (Math.PI / 2)) * 0.45
  return done > hopPhase ? { ...pose, squash } : pose
}

/** Plays the lobby's theme, after a cue when there is a splash. Answers how to call the theme off. */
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
