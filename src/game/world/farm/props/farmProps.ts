import { drawPropSprite, isCoarse } from './drawPropSprite.ts'
import { paintBrazilFlagSprite, paintSmallFlag, paintUsFlagSprite } from './flagSprites.ts'
import { givingProps } from './givingProps.ts'
import { harvestProps } from './harvestProps.ts'
import { drawProp, type PropPainter } from './propTools.ts'
import { summerProps } from './summerProps.ts'
import { winterProps } from './winterProps.ts'

const painters: ReadonlyMap<string, PropPainter> = new Map(
  Object.entries({ ...harvestProps, ...winterProps, ...summerProps, ...givingProps }),
)

/** The props with fixed colours. All others use the colours of their season. */
export const FARM_PROP_KINDS: readonly string[] = [...painters.keys()]

/**
 * Draws a prop with its foot at (x, y). Give neighbouring props different seeds, so that they don't move in sync.
 * Unknown kinds draw nothing.
 */
export function drawFarmProp(
  ctx: CanvasRenderingContext2D,
  kind: string,
  x: number,
  y: number,
  time: number,
  seed: number,
): void {
  const paint = painters.get(kind)
  if (paint) drawProp(ctx, x, y, time, seed, paint)
}

const framesPerSecond = 6
const frames = 12

/** Draws the prop as pixel art: a two-second loop of twelve pictures, each painted only once. */
export function drawFarmPropPixel(
  ctx: CanvasRenderingContext2D,
  kind: string,
  x: number,
  y: number,
  time: number,
  seed: number,
): void {
  const paint = painters.get(kind)
  if (!paint) return
  const frame = Math.floor(framesPerSecond * time + seed) % frames
  drawPropSprite(ctx, `${kind}${frame}`, x, y, time, (spriteCtx) => {
    if (kind === 'brflag' || kind === 'usflag') {
      spriteCtx.imageSmoothingEnabled = false
      const flag = kind === 'brflag' ? paintBrazilFlagSprite : paintUsFlagSprite
      if (isCoarse(spriteCtx)) paintSmallFlag(spriteCtx, kind, frame)
      else spriteCtx.drawImage(flag(frame), -3, -40)
      return false
    }
    drawProp(spriteCtx, 0, 0, frame / framesPerSecond, 0, paint, isCoarse(spriteCtx))
    return true
  })
}
