import { crispAlpha } from '#game/art/paint/crispAlpha.ts'
import { drawCelestialGlow } from '#game/art/relics/celestialAura.ts'
import { drawRelicOrbit } from '#game/art/relics/relicOrbit.ts'
import { drawTrail } from '#game/art/trails/drawTrail.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { sharpCanvasSize } from '#game/world/pictures/livePicture.ts'
import { boards } from './accessoryLayer.ts'
import { drawHeroPixel, drawHeroVector } from './hero.ts'
import { withTemporaryLook } from './withTemporaryLook.ts'

/** The size of an avatar, and everything that the hero wears in it. */
export interface AvatarLook {
  /** Side length of the avatar's square in CSS pixels. */
  size: number
  pixel: boolean
  skin: string | null
  /** Undefined means the fur that the player has chosen. */
  fur: string | null | undefined
  accessory: string | null
  trail: string | null
  relics: readonly string[]
  /** Whether the caller frames the picture. The hero is then lower, and small avatars have a margin. */
  framed: boolean
}

/**
 * The largest size that counts as small. In larger avatars, there is more space around the hero, and he moves slowly.
 */
const maxSmallSize = 80

export function isSmallAvatar({ size }: Pick<AvatarLook, 'size'>): boolean {
  return size <= maxSmallSize
}

/** Returns the side length of the avatar's view box, in drawing units. */
function avatarViewBox({ size, framed, accessory }: AvatarLook): number {
  if (framed) return 96
  if (!isSmallAvatar({ size })) return 100
  return accessory === 'halo' ? 64 : 58
}

/**
 * Returns the canvas's side length in pixels. Pixel art has as many pixels per unit as in the game, whatever the
 * avatar's size.
 */
export function avatarCanvasSize(look: AvatarLook): number {
  if (look.pixel) return Math.round((avatarViewBox(look) * 170) / 360)
  return sharpCanvasSize(look.size)
}

/**
 * Draws the hero in this look, without changing his look in the game. `time` determines at which point of his hop he is
 * drawn.
 */
export function drawAvatar(ctx: CanvasRenderingContext2D, look: AvatarLook, time: number): void {
  const canvasSize = ctx.canvas.width
  const viewBox = avatarViewBox(look)
  withTemporaryLook(look, () => {
    ctx.save()
    try {
      ctx.setTransform(1, 0, 0, 1, 0, 0)
      ctx.clearRect(0, 0, canvasSize, canvasSize)
      ctx.scale(canvasSize / viewBox, canvasSize / viewBox)
      ctx.imageSmoothingEnabled = !look.pixel
      paintLook(ctx, look, viewBox / 2, feetY(look, viewBox, time), time)
    } finally {
      ctx.restore()
    }
  })
}

function feetY(look: AvatarLook, viewBox: number, time: number): number {
  if (!isSmallAvatar(look)) return (look.framed ? 80 : 76) - 6 * Math.sin(0.7 * Math.PI * time) ** 2
  return viewBox - (needsRoomBelow(look) ? 12 : 4) - 3 * Math.sin(1.4 * Math.PI * time) ** 2
}

function paintLook(ctx: CanvasRenderingContext2D, look: AvatarLook, x: number, y: number, time: number) {
  const { pixel, accessory, trail, relics } = look
  const scale = heroScale(look)
  const atHisFeet = (paint: () => void) => {
    ctx.save()
    ctx.translate(x, y)
    ctx.scale(scale, scale)
    paint()
    ctx.restore()
  }
  if (trail) drawTrail(ctx, trail, previewTrail(x, y, time), time, 0, isSmallAvatar(look), pixel)
  drawRelicOrbit(ctx, x, y - 18, relics, pixel, time, true)
  atHisFeet(() =>
    (pixel ? drawHeroPixel : drawHeroVector)(ctx, 0, 0, 0, 0, time, false, false, accessory, !pixel),
  )
  drawRelicOrbit(ctx, x, y - 18, relics, pixel, time, false)
  if (!pixel) return
  crispAlpha(ctx, ctx.canvas.width, ctx.canvas.height)
  ctx.globalCompositeOperation = 'destination-over'
  atHisFeet(() => drawCelestialGlow(ctx, 0, 0, time, pixel))
}

/** Returns whether the hero needs room below his feet for a trail or a board. */
function needsRoomBelow({ trail, accessory }: AvatarLook): boolean {
  return Boolean(trail) || boards.has(accessory ?? '')
}

/** Returns the scale at which the hero fits into a small square with his ears, hat and halo. */
function heroScale(look: AvatarLook): number {
  if (!isSmallAvatar(look) || look.framed) return 1
  if (currentSkin()?.id === 'celestial') return 0.8
  if (needsRoomBelow(look)) return look.pixel ? 1 / 1.32 : 0.84
  return look.pixel ? 0.84 : 1
}

/** Returns the points of a trail that the hero would leave if he swung from side to side. */
function previewTrail(x: number, y: number, time: number) {
  return Array.from({ length: 7 }, (_, point) => {
    const t = time - 0.06 * point
    return { x: x + 4 * Math.sin(4 * t), y: y + 24 * 0.06 * point, t }
  })
}
