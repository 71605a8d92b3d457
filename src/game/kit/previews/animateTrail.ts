import '#game/art/sets/allSets.ts'
import { drawTrail } from '#game/art/trails/drawTrail.ts'
import { pushTrailPoint, type TrailPoint } from '#game/model/sets/trailRecorder.ts'
import { animate } from '#game/world/pictures/livePicture.ts'

/** The classes of the background that trails are shown on. It is dark, since many trails are nearly white. */
export const trailBackground = 'rounded-xl bg-[#2b586c]'

interface Place {
  x: number
  y: number
}

interface TrailScene {
  trail: string
  /** Whether to draw pixel art. */
  pixel: boolean
  /** Canvas pixels per unit of the drawing. */
  scale: number
  /** Returns the position of the trail's front end after this many seconds. */
  placeAt: (seconds: number) => Place
  /** Draws the figure at the trail's front end. */
  paintRunner?: (ctx: CanvasRenderingContext2D, place: Place, seconds: number) => void
  /** Called after everything has been drawn, to change the finished picture. */
  finish?: (ctx: CanvasRenderingContext2D) => void
}

/** The point in the animation that is shown with reduced motion. By then, the trail has its full length. */
const stillSeconds = 1.6

/** Animates the trail of a moving figure. Returns a function that stops the animation. */
export function animateTrail(
  canvas: HTMLCanvasElement,
  { trail, pixel, scale, placeAt, paintRunner, finish }: TrailScene,
): () => void {
  const ctx = canvas.getContext('2d', { willReadFrequently: finish !== undefined })
  if (!ctx) return () => {}
  const points: TrailPoint[] = []
  const move = (seconds: number) => {
    const place = placeAt(seconds)
    pushTrailPoint(points, place.x, place.y, seconds)
    return place
  }
  const draw = (seconds: number) => {
    const place = move(seconds)
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.clearRect(0, 0, canvas.width, canvas.height)
    ctx.setTransform(scale, 0, 0, scale, 0, 0)
    drawTrail(ctx, trail, points, seconds, 0, false, pixel)
    paintRunner?.(ctx, place, seconds)
    finish?.(ctx)
  }
  if (!matchMedia('(prefers-reduced-motion: reduce)').matches) return animate(canvas, draw, 0)
  for (let frame = 0; frame < 60 * stillSeconds; frame++) move(frame / 60)
  draw(stillSeconds)
  return () => {}
}
