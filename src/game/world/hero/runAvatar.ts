import { animate, renderWhenVisible } from '#game/world/pictures/livePicture.ts'
import { type AvatarLook, avatarCanvasSize, drawAvatar, isSmallAvatar } from './drawAvatar.ts'

interface AvatarMotion {
  /** Whether to draw a single picture, at time 0, instead of an animation. */
  still: boolean
  /** Whether to delay drawing a still picture until it scrolls into view. */
  lazy: boolean
}

/**
 * Draws the hero in this look on the canvas, animated unless `still` is set. Returns a function that stops the
 * animation.
 */
export function runAvatar(
  canvas: HTMLCanvasElement,
  look: AvatarLook,
  { still, lazy }: AvatarMotion,
): () => void {
  // Sets the canvas's size only when it comes into view, to save memory.
  if (still && lazy) return renderWhenVisible(canvas, () => drawStill(prepare(canvas, look), look), false)
  const ctx = prepare(canvas, look)
  if (!ctx) return () => {}
  if (still) {
    const frame = requestAnimationFrame(() => drawStill(ctx, look))
    return () => cancelAnimationFrame(frame)
  }
  return animate(canvas, (seconds) => drawAvatar(ctx, look, seconds), isSmallAvatar(look) ? 33 : 0)
}

function prepare(canvas: HTMLCanvasElement, look: AvatarLook): CanvasRenderingContext2D | null {
  canvas.width = canvas.height = avatarCanvasSize(look)
  return canvas.getContext('2d', { willReadFrequently: look.pixel })
}

function drawStill(ctx: CanvasRenderingContext2D | null, look: AvatarLook): void {
  if (ctx) drawAvatar(ctx, look, 0)
}
