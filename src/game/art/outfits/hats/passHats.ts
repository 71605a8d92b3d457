/*
 * Paints the season-pass hats, which all share the single hat name `pass`. The outfit's id, passed
 * along by the caller, selects the actual hat from a map, and that hat supplies a vector and a
 * pixel painter. For the vector style, shared pen settings are applied first and undone
 * afterwards. Some hats are drawn here and others by imported helpers.
 */
import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import type { OutfitRecipe } from '#game/art/outfits/recipes.ts'
import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'
import { OUTFIT_INK_COLOR } from '#game/art/paint/passArt.ts'
import {
  coralCrown,
  featherCrown,
  featherCrownPixel,
  hornFlowers,
  hornFlowersPixel,
  unicornHorn,
  unicornHornRows,
} from '#game/art/paint/passHeadwear.ts'
import { curve, ellipse, fill, fillStroke, line, polygon, strokeFill } from '#game/art/paint/paths.ts'
import { facingAngle } from '#game/model/sets/facing.ts'

/** The hats of the season pass, one for each of its outfits. */
export const passHats = {
  pass: {
    outlineWidth: 1,
    // The front-visible flag stops here, so pass hats cannot leave out details by it.
    vector: (ctx, recipe, time, sway, _frontVisible, id) => drawPassHat(ctx, id, time, recipe, sway),
    pixel: (plot, recipe, time, sway, id) => drawPassHatPixel(plot, id, time, recipe, sway),
  },
} satisfies Record<string, HatArt>

/**
 * Sets the ink colour, line width and round joins that all pass hats start from. The save and
 * restore around the call also undo any settings a hat changes itself. An id without an entry in
 * the map paints nothing and raises no error.
 */
export function drawPassHat(
  ctx: CanvasRenderingContext2D,
  outfitId: string,
  time: number,
  recipe: OutfitRecipe,
  sway: number,
): void {
  ctx.save()
  ctx.strokeStyle = OUTFIT_INK_COLOR
  ctx.lineWidth = 1.8
  ctx.lineJoin = 'round'
  hats.get(outfitId)?.vector(ctx, recipe, time, sway)
  ctx.restore()
}

export function drawPassHatPixel(
  plot: PixelPlot,
  outfitId: string,
  time: number,
  recipe: OutfitRecipe,
  sway: number,
): void {
  hats.get(outfitId)?.pixel(plot, recipe, time, sway)
}

/**
 * One pass hat in both styles. `vector` may rely on the pen settings from `drawPassHat`, while
 * `pixel` has only `plot` and has to give each block its colour.
 */
interface PassHat {
  vector(ctx: CanvasRenderingContext2D, recipe: OutfitRecipe, time: number, sway: number): void
  pixel(plot: PixelPlot, recipe: OutfitRecipe, time: number, sway: number): void
}

/** A coral crown with pearls, and two tendrils moved by the water. */
const oceanCrown: PassHat = {
  vector(ctx, { h, hl, a }, _time, sway) {
    strokeFill(coralCrown(ctx, -30), h)
    for (const x of [-8, 8]) strokeFill(ellipse(ctx, x, -33, 1.4), a)
    strokeFill(ellipse(ctx, 0, -36, 2), '#fff4d0')
    // Leaves out the tendrils while the hero turns: they are so thin and long that `drawTurned` would tear them apart.
    if (facingAngle) return
    for (const side of [-1, 1]) {
      // Sway moves only the middle of each tendril, and `side` mirrors it, so both bend outwards
      // or inwards together while their ends stay in place.
      line(curve(ctx, [11 * side, -30], [[side * (15 + sway), -34, 13 * side, -39]], false), hl, 1)
    }
  },
  pixel(plot, { h, a }) {
    plot(-12, -33, 24, 4, h)
    for (const [x, top] of [
      [-10, -38],
      [-1, -42],
      [8, -38],
    ] as const) {
      // Each branch ends at row -33, the first row of the band, so the two always join: a top of
      // -38 gives 6 cells and -42 gives 10.
      plot(x, top, 4, -32 - top, h)
      plot(x + 1, top + 1, 2, 2, a)
    }
    plot(-1, -37, 3, 3, '#fff4d0')
    plot(-1, -37, 1, 1, '#ffffff')
  },
}

/** A unicorn's horn between two flowers. */
const fairyHorn: PassHat = {
  vector(ctx, { hl, a }, time, sway) {
    unicornHorn(ctx, -29, 0.25 * sway)
    hornFlowers(ctx, time, hl, a)
  },
  pixel(plot, { hl, a }, time, sway) {
    // The whole horn shifts by the same number of cells, so sway moves it sideways without bending
    // it.
    const lean = Math.round(0.2 * sway)
    unicornHornRows(-30, (y, colour) => {
      // The horn narrows upwards: `half` is 3 at y = -30, making a row of 7 cells. The minimum of
      // 1 keeps the tip 3 cells wide.
      const half = Math.max(1, Math.round((y + 48) / 6))
      plot(lean - half, y, 2 * half + 1, 1, colour)
    })
    hornFlowersPixel(plot, time, a, hl)
  },
}

/** A hood with three spikes and two teeth. */
const dinoHood: PassHat = {
  vector(ctx, { h, a }) {
    const hood = curve(
      ctx,
      [-12, -29],
      [
        [-11, -39, 0, -39],
        [11, -39, 12, -29],
        [9, -27],
        [0, -32, -9, -27],
      ],
    )
    fillStroke(hood, h)
    for (const [x, rise] of spikes) {
      // `rise` lifts both the base and the tip, so every spike is 8 high.
      strokeFill(polygon(ctx, [x - 2, -37 - rise, x, -45 - rise, x + 3, -37 - rise]), a)
    }
    for (const side of [-1, 1]) {
      fill(polygon(ctx, [9 * side, -29, 13 * side, -27, 10 * side, -24]), '#fff4d0')
    }
  },
  pixel(plot, { h, a }) {
    plot(-12, -34, 24, 6, h)
    plot(-10, -38, 20, 5, h)
    for (const [x, rise] of spikes) {
      // Here `rise` also adds to the height, so all spikes keep their foot at row -37 and the
      // middle one is taller.
      plot(x - 2, -40 - rise, 5, 4 + rise, a)
      plot(x - 1, -42 - rise, 3, 2, a)
      plot(x, -44 - rise, 1, 2, '#d7e69a')
    }
    plot(-13, -28, 3, 3, '#fff4d0')
    plot(10, -28, 3, 3, '#fff4d0')
  },
}

/** The x position of each spike on the hood, and its extra height. */
const spikes = [
  [-7, 0],
  [0, 3],
  [7, 0],
] as const

/**
 * Passes `time` only to the vector crown, so the pixel feathers do not depend on it.
 */
const macawFeathers: PassHat = {
  vector: (ctx, { h }, time) => featherCrown(ctx, time, h),
  pixel: (plot, { h }) => featherCrownPixel(plot, h),
}

/**
 * Links outfit ids to hats. A new pass hat needs an entry here, or nothing is painted for it. The
 * map reads the hat objects while the module loads, so it must stay below their declarations.
 */
const hats: ReadonlyMap<string, PassHat> = new Map([
  ['pass_ocean', oceanCrown],
  ['pass_fairy', fairyHorn],
  ['pass_dino', dinoHood],
  ['pass_rainforest', macawFeathers],
])
