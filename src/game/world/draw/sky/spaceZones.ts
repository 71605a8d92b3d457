import { Pen } from '#game/art/paint/pen.ts'
import { ramp } from '#game/world/draw/parallax.ts'
import { drawAurora } from '#game/world/draw/places/aurora.ts'
import { drawBlackHole } from '#game/world/draw/places/blackHole.ts'
import { drawConstellation } from '#game/world/draw/places/constellation.ts'
import { drawGalaxy } from '#game/world/draw/places/galaxy.ts'
import { drawGrid } from '#game/world/draw/places/grid.ts'
import { drawLattice } from '#game/world/draw/places/lattice.ts'
import { drawNetwork } from '#game/world/draw/places/network.ts'
import { drawParticlePairs } from '#game/world/draw/places/particlePairs.ts'
import { drawPulsar } from '#game/world/draw/places/pulsar.ts'
import { drawRainbow } from '#game/world/draw/places/rainbow.ts'
import { drawRingedPlanet } from '#game/world/draw/places/ringedPlanet.ts'
import { drawShips } from '#game/world/draw/places/ships.ts'
import { drawSpirals } from '#game/world/draw/places/spirals.ts'
import { drawStarburst } from '#game/world/draw/places/starburst.ts'
import { drawTowers } from '#game/world/draw/places/towers.ts'
import type { Sky } from './skyView.ts'

/**
 * A section of the climb through space, with its own scenery. `drawZones` fades the scenery in and out by setting the
 * canvas context's opacity.
 */
interface Zone {
  /**
   * The scenery is fully visible from this altitude up to `to`. It fades in over the 400 altitude units below `from`,
   * and out over the 400 above `to`.
   */
  from: number
  to: number
  /**
   * Whether the zone's landmark rises and sets. Such landmarks fade in and out quickly, because they would look like
   * glass while half transparent.
   */
  rises?: boolean
  draw: (pen: Pen, sky: Sky, reducedMotion: boolean, visibility: number) => void
}

const deepZones: readonly Zone[] = [
  { from: 4600, to: 5500, draw: drawAurora },
  { from: 5900, to: 7000, draw: drawGalaxy },
  { from: 7400, to: 8500, draw: drawGrid },
  { from: 8900, to: 10_000, draw: drawConstellation },
  { from: 10_400, to: 11_600, draw: drawStarburst },
]

const outerZones: readonly Zone[] = [
  { from: 12_000, to: 13_100, draw: drawSpirals },
  { from: 13_500, to: 14_600, draw: drawBlackHole },
  { from: 15_000, to: 16_100, draw: drawTowers },
  { from: 16_500, to: 17_600, draw: drawParticlePairs },
  { from: 18_000, to: 19_100, draw: drawShips },
  { from: 19_500, to: 20_600, draw: drawRainbow },
  { from: 21_000, to: 22_100, draw: drawNetwork },
  { from: 22_500, to: 23_600, rises: true, draw: drawRingedPlanet },
  { from: 24_000, to: 25_100, draw: drawPulsar },
  { from: 25_500, to: 1_000_000, draw: drawLattice },
]

export const spaceZones = [...deepZones, ...outerZones]

type SceneArguments = [
  ctx: CanvasRenderingContext2D,
  altitude: number,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  width?: number,
  pixel?: boolean,
  reducedMotion?: boolean,
]

export function drawDeepSpaceZones(...scene: SceneArguments): void {
  drawZones(deepZones, ...scene)
}

export function drawOuterSpaceZones(...scene: SceneArguments): void {
  drawZones(outerZones, ...scene)
}

function drawZones(zones: readonly Zone[], ...scene: SceneArguments): void {
  const [ctx, altitude, cameraOffset, height, time, width = 360, pixel = false, reducedMotion = false] = scene
  const { globalAlpha } = ctx
  for (const { from, to, rises, draw } of zones) {
    const visibility = ramp(altitude, from - 400, from) * (1 - ramp(altitude, to, to + 400))
    if (visibility === 0) continue
    ctx.globalAlpha = globalAlpha * (rises ? Math.min(1, 4 * visibility) : visibility)
    draw(new Pen(ctx, pixel, time), { width, height, cameraOffset }, reducedMotion, visibility)
  }
  ctx.globalAlpha = globalAlpha
}
