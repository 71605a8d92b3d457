import { positiveMod } from '#game/model/numbers.ts'
import type { PixelPlot } from './artPrimitives.ts'
import { ellipse, fill, line, polygon, strokeFill } from './paths.ts'

/** Drawings shared by hats and accessories of the season pass. The caller sets the outline's colour and width. */

/** Traces the outline of a coral crown whose lower edge is at y = `base`. */
export function coralCrown(ctx: CanvasRenderingContext2D, base: number): CanvasRenderingContext2D {
  return polygon(ctx, [-12, base, -10, -38, -5, -33, 0, -42, 5, -33, 10, -38, 12, base])
}

/** Draws a unicorn's horn, pink at its base and blue at its tip. */
export function unicornHorn(ctx: CanvasRenderingContext2D, base: number, tipX: number): void {
  const shine = ctx.createLinearGradient(0, base - 1, 0, -49)
  shine.addColorStop(0, '#ff9bd5')
  shine.addColorStop(0.5, '#fff0a8')
  shine.addColorStop(1, '#a5f3fc')
  const horn = () => polygon(ctx, [-3, base, 3, base, tipX, -49])
  strokeFill(horn(), shine)
  ctx.save()
  horn().clip()
  for (const y of [-34, -38, -42]) line(polygon(ctx, [-2, y, 2, y - 2], false), '#ffffff', 0.8)
  ctx.restore()
}

/** Draws a flower on either side of the horn, with petals in two colours. */
export function hornFlowers(ctx: CanvasRenderingContext2D, time: number, even: string, odd: string): void {
  for (const x of [-8, 8]) {
    for (let petal = 0; petal < 5; petal++) {
      const angle = 1.256 * petal + 0.4 * time
      const [petalX, petalY] = [x + 1.6 * Math.cos(angle), -31 + 1.6 * Math.sin(angle)]
      fill(ellipse(ctx, petalX, petalY, 1.3, 0.8, angle), petal % 2 ? odd : even)
    }
  }
}

/**
 * Calls `paint` with the colour of each row of the pixel horn, from its tip down to `bottom`. Each stripe is two rows
 * high.
 */
export function unicornHornRows(bottom: number, paint: (y: number, colour: string) => void): void {
  for (let y = -48; y <= bottom; y++) paint(y, (y + 48) % 4 < 2 ? '#fff0a8' : '#ff9bd5')
}

export function hornFlowersPixel(plot: PixelPlot, time: number, wide: string, tall: string): void {
  for (const x of [-8, 8]) {
    plot(x - 2, -33, 5, 3, wide)
    plot(x - 1, -34, 3, 5, tall)
  }
  if (Math.sin(4 * time) > 0) plot(3, -47, 1, 1, '#ffffff')
}

const plumeColours = ['#1768b0', '#f3c847', '#e95a46', '#36a66a']

/** Draws a headband with seven macaw feathers and a row of beads. */
export function featherCrown(ctx: CanvasRenderingContext2D, time: number, band: string): void {
  strokeFill(ellipse(ctx, 0, -30, 12.5, 3), band)
  for (let plume = -3; plume <= 3; plume++) {
    const half = (11 - 1.4 * Math.abs(plume)) / 2
    const tilt = 0.12 * plume + 0.06 * Math.sin(3 * time + plume)
    strokeFill(ellipse(ctx, 3 * plume, -32 - half, 2, half, tilt), plumeColours[positiveMod(plume, 4)]!)
  }
  for (let x = -9; x <= 9; x += 3) fill(ellipse(ctx, x, -30, 0.9), '#fff0b0')
}

export function featherCrownPixel(plot: PixelPlot, band: string): void {
  plot(-12, -32, 24, 4, band)
  for (let plume = -3; plume <= 3; plume++) {
    const height = 11 - 2 * Math.abs(plume)
    plot(3 * plume - 1, -33 - height, 3, height + 1, plumeColours[positiveMod(plume, 4)]!)
  }
  for (let x = -9; x <= 9; x += 3) plot(x, -30, 1, 1, '#fff0b0')
}
