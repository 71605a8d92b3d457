import type { BodyArt } from '#game/art/outfits/outfitArt.ts'
import { shadeColor } from '#game/art/paint/colours.ts'
import { zodiacGlyph, zodiacPixGlyph } from '#game/art/paint/zodiacEmblem.ts'
import { loadedSets } from '#game/art/sets/loadedSets.ts'
import { facingAngle } from '#game/model/sets/facing.ts'

function isTurnedAway(): boolean {
  return Math.cos(facingAngle) < -0.04
}

/** The outfits of the sets, whose drawings are in `art/sets`. */
export const bodiesOfSets = {
  holiday: {
    vector: {
      cape: (ctx, _recipe, time, id) => loadedSets?.holidaySil(ctx, id, time, 1),
      front: (ctx, _recipe, time, id) => loadedSets?.holidayFront(ctx, id, time),
      back: (ctx, _recipe, time, id) => loadedSets?.holidayEmblem(ctx, id, time),
    },
    pixel: {
      cape: (plot, _recipe, time, id) => loadedSets?.holidayPixSil(plot, id, time, 1, shadeColor),
      front: (plot, _recipe, time, id) => loadedSets?.holidayPixFront(plot, id, time),
      back: (plot, _recipe, _time, id) => loadedSets?.holidayPixEmblem(plot, id),
    },
  },
  zodiac: {
    vector: {
      cape: (ctx, _recipe, time, id) => {
        loadedSets?.zodiacSil(ctx, id, time, 1)
        if (!isTurnedAway()) return
        // Draw the zodiac sign again, because the silhouette has covered it. First undo the mirroring for the back
        // view, and move down, so that the head doesn't hide the sign.
        ctx.scale(-1, 1)
        ctx.translate(0, 4.5)
        zodiacGlyph(ctx, id, time)
      },
      front: (ctx, _recipe, time, id) => loadedSets?.zodiacFront(ctx, id, time),
      back: (ctx, _recipe, time, id) => zodiacGlyph(ctx, id, time),
    },
    pixel: {
      cape: (plot, _recipe, time, id) => {
        loadedSets?.zodiacPixSil(plot, id, time, 1, shadeColor)
        if (isTurnedAway()) zodiacPixGlyph(plot, id)
      },
      front: (plot, _recipe, time, id) => loadedSets?.zodiacPixFront(plot, id, time),
      back: (plot, _recipe, _time, id) => zodiacPixGlyph(plot, id),
    },
  },
} satisfies Record<string, BodyArt>
