import { ellipse, line } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { isPerformanceMode } from '#game/model/performance.ts'

const ringColours = ['#8fe6ff', '#3b8cff'] as const
/** Height of the bubble as a multiple of its width. */
const heightRatio = 1.1

/** Draws the bubble around the hero while no enemy can hit him. His centre is at (x, y). */
export function drawImmunityBubble(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel: boolean,
  reducedMotion: boolean,
): void {
  const pen = new Pen(ctx, pixel, time)
  const pulse = reducedMotion ? 0.5 : 0.5 + 0.5 * Math.sin(7 * time)
  ringColours.forEach((colour, ring) => {
    const radius = 25 + 6 * ring + pulse * (pixel ? 2 : 3)
    if (pixel) {
      pen.opacity = ring ? 0.6 : 0.85
      drawDottedRing(pen, x, y, radius, colour, Math.floor(10 * time) * (ring ? -1 : 1))
      return
    }
    pen.opacity = (ring ? 0.35 : 0.55) * (0.6 + 0.4 * (ring ? 1 - pulse : pulse))
    line(ellipse(ctx, x, y, radius, radius * heightRatio), colour, ring ? 1.8 : 2.5)
  })
  if (!isPerformanceMode()) drawSparkles(pen, x, y, reducedMotion)
  pen.opacity = 1
}

/** Draws a dotted ring with every third dot missing. As `turn` changes, the gaps move around the ring. */
function drawDottedRing(pen: Pen, x: number, y: number, radius: number, colour: string, turn: number): void {
  const dots = 28
  for (let dot = 0; dot < dots; dot += 1) {
    if ((dot + turn) % 3 === 0) continue
    const angle = (2 * Math.PI * dot) / dots
    pen.box(x + radius * Math.cos(angle) - 1, y + radius * heightRatio * Math.sin(angle) - 1, 2, 2, colour)
  }
}

function drawSparkles(pen: Pen, x: number, y: number, reducedMotion: boolean): void {
  const { time } = pen
  for (let sparkle = 0; sparkle < 6; sparkle += 1) {
    const light = (Math.sin(5 * time + 2.1 * sparkle) + 1) / 2
    if (light < 0.25) continue
    const angle = 1.047 * sparkle + (reducedMotion ? 0 : 1.6 * time)
    const distance = 30 + 6 * Math.sin(3.7 * sparkle + 2 * time)
    pen.opacity = light
    pen.twinkle(
      x + distance * Math.cos(angle),
      y + distance * heightRatio * Math.sin(angle),
      pen.pixel ? (light > 0.7 ? 2.5 : 1.5) : 2.4 + 4 * light,
      sparkle % 2 ? '#ffffff' : '#9fe8ff',
    )
  }
}
