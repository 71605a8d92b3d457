import { pixelEmboss } from '#game/art/paint/pixelEmboss.ts'
import { drawTurned } from '#game/art/turntable/drawTurned.ts'
import { isHatAccessory } from '#game/model/catalog/hatAccessories.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { facingAngle } from '#game/model/sets/facing.ts'
import { spriteOverrideKey } from '#game/model/sprites/overrides.ts'
import { type AccessoryLayer, accessoryOutlineWidth, drawAccessory } from './drawAccessory.ts'
import { getStudioTryVersion, STUDIO_TRY_ID } from './studioTry.ts'

/** Accessories that are neither moved nor narrowed when the hero turns. */
const UNTURNED_ACCESSORIES = new Set([
  'halo',
  'gold',
  'h_arraia',
  'h_headless',
  'h_jubilee',
  'h_gratitude',
  'h_fireworks',
])
const HEAD_ACCESSORIES = new Set([
  'cap',
  'visor',
  'tophat',
  'straw',
  'viking',
  'crown',
  'headset',
  'astro',
  's_pumpkinhat',
  's_santahat',
  's_junina',
])
const UPRIGHT_ACCESSORIES = new Set(['h_guard', 'h_reindeer'])
const FLIPPING_ACCESSORIES = new Set(['h_windup'])
const NECK_ACCESSORIES = new Set([
  'bowtie',
  'bowtie_green',
  'scarf',
  'kungfu',
  'daily_crystal',
  's_xmasscarf',
])
/** The accessories on which the hero stands. */
export const boards: ReadonlySet<string> = new Set(['skateboard', 'h_surf'])

type Id = string | null

function staysPut(id: Id): boolean {
  return id === null || id.startsWith('trail_') || UNTURNED_ACCESSORIES.has(id)
}

function turnsWithHero(id: Id): boolean {
  return !staysPut(id) && !HEAD_ACCESSORIES.has(id!)
}

/** Returns whether the hero is turned so far that an accessory on his back covers his body. */
function accessoryFacesAway(id: Id, angle: number): boolean {
  return FLIPPING_ACCESSORIES.has(id ?? '') ? Math.sin(angle) > 0.05 : Math.cos(angle) < -0.05
}

/** Returns the accessory's position and apparent width when the hero is turned by `angle`. */
export function accessoryPlacement(
  id: Id,
  angle: number,
  layer: AccessoryLayer,
  isHat = false,
): { visible: boolean; x: number; scale: number } {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  if (staysPut(id)) return { visible: true, x: 0, scale: 1 }
  if (FLIPPING_ACCESSORIES.has(id!)) {
    return { visible: true, x: 0, scale: (cos < 0 ? -1 : 1) * Math.max(0.2, Math.abs(cos)) }
  }
  if (boards.has(id!)) return { visible: true, x: 0, scale: Math.max(0.3, Math.abs(cos)) }
  if (isHat || UPRIGHT_ACCESSORIES.has(id!) || HEAD_ACCESSORIES.has(id!)) {
    return { visible: true, x: 0, scale: 1 }
  }
  if (layer === 'back') return { visible: true, x: -9 * sin, scale: Math.max(0.65, Math.abs(cos)) }
  return { visible: cos > 0.04, x: (NECK_ACCESSORIES.has(id!) ? 8 : 11) * sin, scale: Math.max(0.04, cos) }
}

/**
 * Draws one layer of the accessory, turned with the hero. Call this twice for the back layer: before drawing his body,
 * and after it with `isSecondPass`. Only one of the two calls draws anything, depending on how far he has turned.
 */
export function drawAccessoryLayer(
  ctx: CanvasRenderingContext2D,
  id: Id,
  layer: AccessoryLayer,
  pixel: boolean,
  draw: () => void,
  isSecondPass = false,
  time = 0,
): void {
  if (!id) return
  if (layer === 'back' && isSecondPass !== (turnsWithHero(id) && accessoryFacesAway(id, facingAngle))) return
  const isHat = isHatAccessory(id)
  const { visible, x, scale } = accessoryPlacement(id, facingAngle, layer, isHat)
  if (!visible) return
  if (isHat && !UNTURNED_ACCESSORIES.has(id)) {
    // Hats aren't animated while the hero turns, so that every spin can reuse the same pictures.
    drawTurned(
      ctx,
      `acc:${artKey(id)}:${layer}`,
      facingAngle,
      facingAngle ? 0 : time,
      pixel,
      (target, at) => {
        drawAccessory(target, id, layer, at, 0, pixel)
        if (pixel) pixelEmboss(target, target.canvas.width, target.canvas.height)
      },
      accessoryOutlineWidth,
    )
    return
  }
  ctx.save()
  ctx.translate(pixel ? Math.round(x) : x, 0)
  ctx.scale(scale, 1)
  draw()
  ctx.restore()
}

/** Returns the part of the cache key that identifies the accessory's artwork. */
function artKey(id: string): string {
  return `${id}${id === STUDIO_TRY_ID ? getStudioTryVersion() : ''} ${spriteOverrideKey()}`
}

const accessoryRenderCache = new Map<string, HTMLCanvasElement>()
const maxRenders = 1600

/**
 * The rising speeds, in units per second, for which separate pictures are cached. There are two more for falling: slow
 * and fast.
 */
const riseSteps = [0, -175, -350, -525, -700] as const

/**
 * Draws the accessory as pixel art, in a two-second loop with a cached picture for every eighth of a second. Each
 * picture measures `width` by `height` and has its origin at (originX, originY), by default the context's origin.
 */
export function drawAccessoryPixelCached(
  ctx: CanvasRenderingContext2D,
  id: string,
  layer: AccessoryLayer,
  time: number,
  vy: number,
  width: number,
  height: number,
  originX = ctx.getTransform().e,
  originY = ctx.getTransform().f,
): void {
  const step = positiveMod(Math.floor(8 * time), 16)
  const speed = vy > 150 ? 151 : vy > 0 ? 1 : riseSteps[Math.min(4, Math.ceil(-vy / 175))]!
  const key = [artKey(id), layer, width, height, originX, originY, step, speed].join('|')
  let render = accessoryRenderCache.get(key)
  if (!render) {
    render = document.createElement('canvas')
    render.width = width
    render.height = height
    const target = render.getContext('2d', { willReadFrequently: true })
    if (!target) return
    target.translate(originX, originY)
    drawAccessory(target, id, layer, step / 8, speed, true)
    pixelEmboss(target, width, height)
    while (accessoryRenderCache.size >= maxRenders) {
      accessoryRenderCache.delete(accessoryRenderCache.keys().next().value!)
    }
    accessoryRenderCache.set(key, render)
  }
  ctx.drawImage(render, -originX, -originY)
}
