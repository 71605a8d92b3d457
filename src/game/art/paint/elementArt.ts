import type { BuilderElement, ElementAnimation, ElementShape, Point } from '#game/model/custom/elements.ts'
import type { CustomSpawner } from '#game/model/custom/spawner.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { drawSprite } from './drawSprite.ts'

/** The centre of an element's box. Elements are rotated and scaled around this point. */
const pivot: Point = { x: spriteWidth / 2, y: spriteHeight / 2 }

/** Draws the elements that operators have added to the run. `offsetY` converts a world y to a canvas y. */
export function drawCustomElements(
  ctx: CanvasRenderingContext2D,
  spawner: CustomSpawner,
  offsetY: number,
  heroX: number,
): void {
  for (const object of spawner.live) {
    const { x, y } = spawner.pos(object, heroX)
    const scale = Math.max(10, object.element.width) / spriteWidth
    ctx.save()
    ctx.translate(x - (spriteWidth / 2) * scale, y + offsetY - (spriteHeight / 2) * scale)
    ctx.scale(scale, scale)
    drawCustomSprite(ctx, object.element, object.age)
    ctx.restore()
  }
}

/** Draws the element in its box at the canvas's origin, as it looks at this time (in seconds). */
export function drawCustomSprite(
  ctx: CanvasRenderingContext2D,
  element: BuilderElement,
  time: number,
  sprite = element.pixel,
): void {
  const { animation, shapes } = element
  const pose = customAnimationPose(animation, time)
  const picture = (animation?.preset === 'frames' && animation.frames?.[pose.frame]) || sprite
  ctx.save()
  ctx.translate(pivot.x, pivot.y + pose.y)
  ctx.rotate(pose.rotation)
  ctx.scale(pose.scale, pose.scale)
  ctx.translate(-pivot.x, -pivot.y)
  if (picture) {
    drawSprite(ctx, picture)
  } else if (shapes.length > 0) {
    drawCustomShapes(ctx, shapes)
  } else {
    ctx.fillStyle = element.kind === 'enemy' ? '#e2465a' : '#f28a2e'
    ctx.fillRect(5, 13, 24, 24)
  }
  ctx.restore()
}

/** Returns how the animation changes the picture at this time: its shift, scale, rotation and frame number. */
export function customAnimationPose(animation: ElementAnimation | undefined, time: number) {
  const { preset = 'none', duration = 2, strength = 3, frames = [] } = animation ?? {}
  const phase = (time / duration) * 2 * Math.PI
  const swing = Math.sin(phase) * strength
  return {
    y: preset === 'float' ? swing : 0,
    scale: preset === 'pulse' ? 1 + swing / 100 : 1,
    rotation: preset === 'sway' ? swing / 20 : preset === 'spin' ? phase : 0,
    frame: Math.floor((Math.max(0, time) / duration) * frames.length) % Math.max(1, frames.length),
  }
}

export function drawCustomShapes(ctx: CanvasRenderingContext2D, shapes: readonly ElementShape[]): void {
  for (const shape of shapes) {
    const { kind, x, y, w, h } = shape
    ctx.fillStyle = shape.fill
    if (kind === 'rect') {
      ctx.fillRect(x, y, w, h)
    } else if (kind === 'ellipse') {
      ctx.beginPath()
      ctx.ellipse(x + w / 2, y + h / 2, w / 2, h / 2, 0, 0, 2 * Math.PI)
      ctx.fill()
    } else {
      drawPath(ctx, shape)
    }
  }
}

/** Draws a smooth curve through the midpoints between neighbouring points, with the points as control points. */
function drawPath(
  ctx: CanvasRenderingContext2D,
  { x, y, fill, points = [], closed, stroke = 1 }: ElementShape,
) {
  const [first, ...bends] = points
  if (!first) return
  ctx.save()
  ctx.translate(x, y)
  ctx.beginPath()
  ctx.moveTo(first.x, first.y)
  bends.forEach((bend, i) => {
    const next = bends[i + 1] ?? bend
    ctx.quadraticCurveTo(bend.x, bend.y, (bend.x + next.x) / 2, (bend.y + next.y) / 2)
  })
  if (closed) {
    ctx.closePath()
    ctx.fill()
  } else {
    ctx.strokeStyle = fill
    ctx.lineWidth = stroke
    ctx.lineCap = 'round'
    ctx.lineJoin = 'round'
    ctx.stroke()
  }
  ctx.restore()
}
