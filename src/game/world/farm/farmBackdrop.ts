import { type FarmOverrides, farmScenePalette } from '#game/model/farm/palette.ts'
import { FarmPainter } from './farmPainter.ts'

/**
 * Draws only the farm at the foot of the climb, with the ground at `groundY`. Colours in `palette` replace the default
 * ones, both by day and by night.
 */
export function drawFarmBackdrop(
  ctx: CanvasRenderingContext2D,
  groundY: number,
  height: number,
  time: number,
  width: number,
  night: boolean,
  pixel: boolean,
  scrollX = 0,
  palette?: FarmOverrides,
): void {
  const colours = farmScenePalette(night, palette)
  new FarmPainter().draw(ctx, pixel, time, { phase: 'climb', groundY, height, width, left: scrollX, colours })
}
