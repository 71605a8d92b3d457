/*
 * Paints one whole frame of the trophy scene: podium, then hero, then trophy, each over the last.
 * One hop height, worked out from the time, moves both hero and trophy.
 */
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { withTemporaryLook } from '#game/world/hero/withTemporaryLook.ts'
import { drawPodiumPixel, drawPodiumVector } from './drawPodium.ts'
import { drawTrophyPixel, drawTrophyVector } from './drawTrophy.ts'
import { TROPHY_CANVAS_HEIGHT, TROPHY_CANVAS_WIDTH } from './trophyScene.ts'

/** Draws the hero hopping on the podium. He wears none of the player's items. */
export function drawTrophyScene(
  context: CanvasRenderingContext2D,
  scale: number,
  pixel: boolean,
  t: number,
): void {
  // Replaces the old transform, so the scale doesn't build up from frame to frame.
  context.setTransform(scale, 0, 0, scale, 0, 0)
  context.clearRect(0, 0, TROPHY_CANVAS_WIDTH, TROPHY_CANVAS_HEIGHT)
  context.imageSmoothingEnabled = !pixel
  if (pixel) drawPodiumPixel(context, t)
  else drawPodiumVector(context, t)

  // He stands still while the sine is negative; squaring softens take-off and landing. The peak is
  // 5 units.
  const hop = 5 * Math.max(0, Math.sin(2.2 * t)) ** 2
  const feet = 50 - (pixel ? Math.round(hop) : hop)
  context.save()
  context.translate(60, feet)
  context.scale(0.78, 0.78)
  const drawHero = pixel ? drawHeroPixel : drawHeroVector
  withTemporaryLook({ skin: null, fur: null }, () =>
    drawHero(context, 0, 0, hop > 0.5 ? -1 : 0, 0, t, false, false, null),
  )
  context.restore()

  // The pixel trophy bobs by itself, so only the smooth one gets a bob here.
  if (pixel) drawTrophyPixel(context, 75, feet - 30, t)
  else drawTrophyVector(context, 75, feet - 30 + Math.sin(3 * t), t)
}
