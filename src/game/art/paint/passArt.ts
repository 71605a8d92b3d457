/** Drawing code shared by the outfits and accessories of the season pass. */

/** The outline colour of the season pass's outfits and accessories. It is slightly bluer than that of other sets. */
export const OUTFIT_INK_COLOR = '#17243a'

export function fillStrokeEllipse(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  rotation: number,
  colour: string,
): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.ellipse(x, y, radiusX, radiusY, rotation, 0, 2 * Math.PI)
  ctx.fill()
  ctx.stroke()
}
