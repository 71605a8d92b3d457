import { drawSprite } from '#game/art/paint/drawSprite.ts'
import { RELIC_ORBITS, relicIcons } from '#game/art/paint/relicLook.ts'
import { spriteOverride } from '#game/model/sprites/overrides.ts'
import { drawGemCarrot } from './gemCarrot.ts'

/**
 * Draws the relics that circle (x, y), each on its own tilted ellipse. Call it twice: with `backHalf` before drawing
 * the hero, for the relics behind him, and without it afterwards, for those in front.
 */
export function drawRelicOrbit(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  relicIds: readonly string[],
  pixel: boolean,
  time: number,
  backHalf: boolean,
): void {
  relicIds.forEach((id, index) => {
    const icon = relicIcons.get(id)
    if (!icon) return
    const { sp, tilt, rx, ry, ph } = RELIC_ORBITS.get(id) ?? { sp: 1.8, tilt: 0, rx: 24, ry: 7, ph: index }
    const angle = time * sp + ph
    const depth = Math.sin(angle)
    if (depth < 0 !== backHalf) return
    const [across, down] = [rx * Math.cos(angle), ry * depth]
    const left = x + across * Math.cos(tilt) - down * Math.sin(tilt)
    const top = y + across * Math.sin(tilt) + down * Math.cos(tilt) - 4 + 1.5 * Math.sin(3 * time + index)

    ctx.save()
    ctx.globalAlpha *= 0.9 + 0.1 * depth
    if (pixel) ctx.translate(Math.round(left), Math.round(top))
    else {
      const nearness = 0.6 * (0.8 + 0.25 * depth)
      ctx.translate(left, top)
      ctx.scale(nearness, nearness)
    }
    const drawing = pixel ? spriteOverride(`relic:${id}`) : null
    if (drawing) {
      ctx.translate(-17, -25)
      drawSprite(ctx, drawing, time)
    } else drawGemCarrot(ctx, 0, 0, icon, pixel, time + index)
    ctx.restore()
  })
}
