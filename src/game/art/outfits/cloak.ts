/*
 * Decides which outfits wear a long cape and paints it in both styles. The sway is a sine of
 * `time` that moves only the lower part, so the cape hangs from still shoulders. Both styles treat
 * the body `ermine` apart, giving it a spotted collar where others get a line along the hem.
 */
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { curve, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import type { BodyArt } from './outfitArt.ts'
import type { OutfitRecipe } from './recipes.ts'
import { setOutfitInk } from './vectorOutfit.ts'

const CLOAK_BODIES: ReadonlySet<string> = new Set(['ermine', 'runecloak', 'inverness', 'robe', 'witch'])

/**
 * Most wearers are found by the recipe's body, but `vampire` by its outfit id, whatever its body.
 */
export function wearsCloak(outfitId: string, { body }: OutfitRecipe): boolean {
  return CLOAK_BODIES.has(body) || outfitId === 'vampire'
}

/** The long cape of several outfits, from the shoulders to below the feet. */
export const cloak = {
  vector: { cape: drawCloakBack },
  pixel: { cape: drawCloakBackPixel },
} satisfies BodyArt

export function drawCloakBack(ctx: CanvasRenderingContext2D, recipe: OutfitRecipe, time: number): void {
  const { body, c, l, d, a } = recipe
  const sway = 0.8 * Math.sin(2.2 * time)
  // Four scallops of 5.75 divide the hem from 11.5 to -11.5, going right to left to continue the
  // outline. The first ends at 5.75 and bulges at 8.625, its middle.
  const hem = [0, 1, 2, 3].map((scallop) => {
    const end = 11.5 - 5.75 * (scallop + 1)
    return [end + 2.875 + sway, 4.4, end + sway, 1.5]
  })
  ctx.save()
  setOutfitInk(ctx)
  ctx.lineWidth = 1.3
  curve(ctx, [-8, -16], [[0, -18.5, 8, -16], [12, -7, 11.5 + sway, 1.5], ...hem, [-12, -7, -8, -16]])
  fillStroke(ctx, c)
  for (const x of [-6, 0, 6]) {
    line(curve(ctx, [0.6 * x, -13], [[0.9 * x, -6, x + sway, 0.6]], false), d, 0.8)
  }
  line(curve(ctx, [-9.6, -9], [[-11, -4, -10.6 + sway, 0.4]], false), l, 0.8)
  if (body === 'ermine') paintErmineCollar(ctx, recipe)
  else line(curve(ctx, [-10.4 + sway, -0.6], [[0, 1.2, 10.4 + sway, -0.6]], false), a, 1)
  ctx.restore()
}

function paintErmineCollar(ctx: CanvasRenderingContext2D, { a, b }: OutfitRecipe) {
  ctx.lineWidth = 1
  const collar = [
    [0, -19.5, 9, -17],
    [9.6, -13],
    [0, -15, -9.6, -13],
  ]
  fillStroke(curve(ctx, [-9, -17], collar), a)
  for (const x of [-6, -2, 2, 6]) fill(polygon(ctx, [x, -17, x - 0.6, -15.2, x + 0.6, -15.2]), b)
}

export function drawCloakBackPixel(
  plot: PixelPlot,
  { body, c, l, d, a, b }: OutfitRecipe,
  time: number,
): void {
  const sway = Math.round(Math.sin(2.2 * time))
  for (let y = -12; y <= 1; y++) {
    const half = 7 + Math.floor((y + 12) / 5)
    // Rows above -3 stay put and the rest shift by a whole cell, -1, 0 or 1.
    const left = (y < -3 ? 0 : sway) - half
    plot(left, y, 2 * half, 1, c)
    plot(left, y, 1, 1, l)
    plot(left + 2 * half - 2, y, 2, 1, d)
  }
  for (const x of [-9, -5, -1, 3, 7]) plot(x + sway, 2, 3, 1, d)
  for (const x of [-4, 0, 4]) plot(x + sway, -8, 1, 9, d)
  if (body !== 'ermine') {
    plot(-9 + sway, 0, 18, 1, a)
    return
  }
  plot(-7, -12, 14, 2, a)
  for (const x of [-5, -1, 3]) plot(x, -11, 1, 1, b)
}
