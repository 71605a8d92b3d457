/** What the drawings of the season pass's outfits and accessories share. */

/** Their outline, bluer than that of the sets. */
export const OUTFIT_INK_COLOR = '#17243a'

const passOutfits: readonly string[] = ['pass_ocean', 'pass_fairy', 'pass_dino', 'pass_rainforest']

export function isPassOutfit(id: string | null | undefined): boolean {
  return passOutfits.includes(id ?? '')
}

/** Two crowns, a horn and a fossil necklace. */
export const PASS_HEAD_ITEMS: readonly string[] = [
  'pass_ocean_crown',
  'pass_fairy_horn',
  'pass_dino_fossil',
  'pass_rainforest_crown',
]

/** Whether the accessory is worn on the head, in place of the outfit's hat. */
export function isPassCrownItem(id: string | null | undefined): boolean {
  return id !== 'pass_dino_fossil' && PASS_HEAD_ITEMS.includes(id ?? '')
}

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

/** The remainder from 0 up to the divisor, also of a negative number. */
export function positiveMod(value: number, divisor: number): number {
  return ((value % divisor) + divisor) % divisor
}
