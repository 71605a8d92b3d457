import type { FarmPalette } from '#game/model/farm/palette.ts'

/** Draws the farm at the foot of the climb, with the ground at `groundY`. */
export function drawFarmBackdrop(
  _ctx: CanvasRenderingContext2D,
  _groundY: number,
  _height: number,
  _time: number,
  _width: number,
  _night: boolean,
  _pixel: boolean,
  _scrollX = 0,
  _palette?: Partial<FarmPalette>,
): void {}
