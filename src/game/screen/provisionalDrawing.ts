/*
 * Paints one frame of the world on a 2D canvas: sky, platforms with their pickups, obstacles, the
 * hero and the popup texts, in that order, so that later shapes cover earlier ones. The sky is
 * filled in canvas pixels. What follows is drawn in world units, through a transform built from
 * the canvas size and the pose. Besides painting, a full frame writes the visible height back to
 * the world.
 */
import type { GameWorld } from '#game/world/gameWorld.ts'
import type { PresentationPose } from '#game/world/sim/types.ts'

const colours: Record<string, string> = {
  boost: '#ff7a59',
  moving: '#8a55f0',
  double: '#2fa8a0',
  gold: '#f5c22e',
  sling: '#e8264f',
  warp: '#1fa3e0',
}

/** Platforms and hero as plain shapes, until the world draws itself. */
export function drawProvisionally(
  world: GameWorld,
  context: CanvasRenderingContext2D,
  { width, height }: HTMLCanvasElement,
  isDark: boolean,
  pose: PresentationPose | null,
): void {
  // Height of the view in world units, before zoom. A canvas of 400 by 800 and a world 300 wide
  // give 600.
  world.viewHeight = (height * world.worldWidth) / width
  const { zoom = 1, cameraX = 0, cameraY = 0, hop = 0 } = pose ?? {}
  const scale = (width / world.worldWidth) * zoom
  // The context still holds the world transform of the frame before, which would shift and scale
  // the sky.
  context.setTransform(1, 0, 0, 1, 0, 0)
  paintSky(world, context, width, height, isDark)
  // Keeps the world centred horizontally at whatever zoom, and puts the height `camY` at 62% of
  // the canvas, moved by the pose's camera offset.
  context.setTransform(
    scale,
    0,
    0,
    scale,
    (width - world.worldWidth * scale) / 2 + cameraX * scale,
    height * 0.62 + (cameraY - world.camY) * scale,
  )
  for (const platform of world.plats) {
    // The ground is drawn even while platforms are hidden.
    if (platform.gone || (world.hidePlatforms && !platform.ground)) continue
    context.globalAlpha = platform.spent ?? 1
    context.fillStyle = platform.ground ? '#5dbb63' : (colours[platform.kind] ?? '#3c8f4f')
    context.fillRect(platform.x, platform.y, platform.w, platform.ground ? 900 : 10)
    // Pickups stay opaque on a platform that is fading.
    context.globalAlpha = 1
    if (platform.carrot && !platform.carrot.taken)
      dot(context, platform, platform.carrot.gem ? '#e8264f' : '#ff8a1f')
    if (platform.star) dot(context, platform, '#ffe14d')
  }
  for (const enemy of world.obstacles.items) {
    context.fillStyle = '#b3123c'
    context.fillRect(enemy.x - 9, enemy.y - 9, 18, 18)
  }
  // Flattens the hero from the top. A squash of 0.5 gives 0.8, so the vertical radius and the
  // centre's distance from the feet both become 12, and the feet stay in place.
  const squash = 1 - (pose?.squash ?? world.squash) * 0.4
  context.fillStyle = '#fff'
  context.strokeStyle = '#123a4c'
  context.lineWidth = 2
  context.beginPath()
  // An end angle of 7 is more than a full turn (about 6.28), so the outline closes.
  context.ellipse(world.bx, world.by - hop - 15 * squash, 12, 15 * squash, 0, 0, 7)
  context.fill()
  context.stroke()
  context.fillStyle = '#123a4c'
  context.font = 'bold 14px sans-serif'
  context.textAlign = 'center'
  for (const popup of world.popups) context.fillText(popup.text, popup.x, popup.y)
}

export function drawSceneryProvisionally(
  world: GameWorld,
  context: CanvasRenderingContext2D,
  { width, height }: HTMLCanvasElement,
  isDark: boolean,
): void {
  paintSky(world, context, width, height, isDark)
}

function paintSky(
  world: GameWorld,
  context: CanvasRenderingContext2D,
  width: number,
  height: number,
  isDark: boolean,
): void {
  // Dark mode is full night at once. Otherwise the sky darkens with height: 6000 gives 0.5, and so
  // a lightness of 42% at the top.
  const night = isDark ? 1 : Math.min(1, world.alt / 12_000)
  const sky = context.createLinearGradient(0, 0, 0, height)
  sky.addColorStop(0, `hsl(${205 + night * 40} 70% ${72 - night * 60}%)`)
  sky.addColorStop(1, `hsl(${200 + night * 40} 80% ${88 - night * 68}%)`)
  context.fillStyle = sky
  context.fillRect(0, 0, width, height)
}

function dot(
  context: CanvasRenderingContext2D,
  { x, y, w }: { x: number; y: number; w: number },
  colour: string,
): void {
  context.fillStyle = colour
  context.beginPath()
  context.arc(x + w / 2, y - 10, 6, 0, 7)
  context.fill()
}
