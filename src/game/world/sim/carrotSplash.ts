import { clamp } from '#game/model/numbers.ts'

/** A carrot, or a piece of one, in the splash at the end of a run. */
export interface SplashParticle {
  x: number
  y: number
  vx: number
  vy: number
  /** The rotation in radians. `vr` is its speed in radians per second. */
  rot: number
  vr: number
  /** 0 for a whole carrot, 1 for a round slice, 2 for a small piece. */
  kind: 0 | 1 | 2
  /** A size factor close to 1. */
  s: number
}

const splashGravity = 1400

/** Returns the strength of the splash after a fall, from 0 to 1. */
export function splashIntensity(fallDistance: number, viewHeight: number): number {
  return clamp(fallDistance / Math.max(1, 1.6 * viewHeight), 0, 1)
}

export function spawnCarrotSplash(
  x: number,
  y: number,
  intensity: number,
  viewHeight: number,
  reducedMotion: boolean,
): SplashParticle[] {
  const count = Math.round((18 + 22 * intensity) * (reducedMotion ? 0.5 : 1))
  const peak = viewHeight * (0.3 + 0.35 * intensity)
  return Array.from({ length: count }, (_, i) => {
    const rise = peak * (0.45 + 0.55 * Math.random())
    return {
      x: x + (Math.random() - 0.5) * 24,
      y,
      vx: (Math.random() - 0.5) * (160 + 220 * intensity),
      vy: -Math.sqrt(2 * splashGravity * rise),
      rot: 6.28 * Math.random(),
      vr: (Math.random() - 0.5) * 14,
      kind: i % 5 === 0 ? 1 : i % 7 === 0 ? 2 : 0,
      s: 0.8 + 0.5 * Math.random(),
    }
  })
}

/** Moves the particles. They fall out of view, so there is no need to remove them. */
export function stepCarrotSplash(particles: readonly SplashParticle[], dt: number): void {
  for (const particle of particles) {
    particle.vy += splashGravity * dt
    particle.x += particle.vx * dt
    particle.y += particle.vy * dt
    particle.rot += particle.vr * dt
  }
}
