import { drawCelestialAura } from '#game/art/relics/celestialAura.ts'
import { composePixelHero } from './pixelHero.ts'
import { composeVectorHero } from './vectorHero.ts'

/** Draws the hero as pixel art in his current look, with his feet at (x, y). */
export function drawHeroPixel(ctx: CanvasRenderingContext2D, ...hero: HeroArguments): void {
  drawHero(ctx, true, hero)
}

/** Draws the hero with smooth shapes in his current look, with his feet at (x, y). */
export function drawHeroVector(ctx: CanvasRenderingContext2D, ...hero: HeroArguments): void {
  drawHero(ctx, false, hero)
}

type HeroArguments = [
  x: number,
  y: number,
  /** World units per second, negative upwards. */
  vy: number,
  squash: number,
  time: number,
  dead: boolean,
  perfectFlash: boolean,
  accessory?: string | null,
  /** False if the caller itself draws the outfit's glow behind the hero, with `drawCelestialGlow`. */
  withGlow?: boolean,
]

function drawHero(ctx: CanvasRenderingContext2D, pixel: boolean, hero: HeroArguments) {
  const [x, y, vy, squash, time, dead, perfect, accessory = null, withGlow = true] = hero
  const compose = pixel ? composePixelHero : composeVectorHero
  drawCelestialAura(ctx, x, y, time, pixel, 'back', withGlow)
  compose(ctx, x, y, { vy, squash, time, dead, perfect, accessory })
  drawCelestialAura(ctx, x, y, time, pixel, 'front')
}
