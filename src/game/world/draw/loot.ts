/*
 * Draws the carrots and power-ups on platforms and the loot in flight, turning world heights into
 * canvas heights by adding the camera offset. A power-up is drawn in two passes, halo and icon,
 * which share one function for their place and so bob together. The code here only reads the
 * world's state, and loot marked as taken is skipped.
 */
import { ellipse, fill, polygon } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { drawGemCarrot } from '#game/art/relics/gemCarrot.ts'
import { carrotRowLayout } from '#game/world/sim/carrotLayout.ts'
import type { CarrotSlot, Platform } from '#game/world/sim/types.ts'
import { drawPickupIcon } from './pickupIcons.ts'
import { drawCarrotPixel, drawPickupHalo } from './pickups.ts'
import type { Frame } from './view.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

/** Returns whether a carrot or power-up is left on the platform. */
export function hasLoot({ carrot, pu, puTaken }: Platform): boolean {
  return (carrot !== null && !carrot.taken) || (pu !== undefined && !puTaken)
}

/** Draws the glow behind a power-up, directly on the game's canvas. The pixel layer would drop anything so faint. */
export function drawLootHalo(frame: Frame, platform: Platform): void {
  if (!platform.pu || platform.puTaken) return
  drawPickupHalo(frame.ctx, ...powerUpPlace(frame, platform), frame.view.time, frame.view.pixel)
}

export function drawLoot(frame: Frame, platform: Platform): void {
  if (platform.carrot && !platform.carrot.taken) drawCarrots(frame, platform, platform.carrot)
  if (!platform.pu || platform.puTaken) return
  drawPickupIcon(
    frame.ctx,
    ...powerUpPlace(frame, platform),
    platform.pu,
    frame.view.time,
    false,
    frame.view.pixel,
  )
}

/**
 * The place swings 2 units around a point 22 above the platform's y, so it stays 20 to 24 above
 * it.
 */
function powerUpPlace({ view }: Frame, { x, y, w }: Platform): [x: number, y: number] {
  return [x + w / 2, y + view.cameraOffset - 22 + 2 * Math.sin(4 * view.time)]
}

function drawCarrots(frame: Frame, { x, y, w }: Platform, { dx, gem, n = 1, got = 0 }: CarrotSlot): void {
  const { time, pixel, cameraOffset } = frame.view
  const middle = x + w / 2 + dx
  // Adding the platform's y to the phase keeps platforms out of step: two that are 63 units apart
  // are about half a cycle (0.05 * 63 = 3.15) from each other.
  const height = y + cameraOffset - 22 + 2.5 * Math.sin(3 * time + 0.05 * y)
  if (gem) {
    // Any count other than 2 gives a single gem carrot in the middle.
    const places = n === 2 ? [-10, 10] : [0]
    places.forEach((place, at) => {
      drawGemCarrot(frame.ctx, middle + place, height, gem, pixel, time + 0.4 * at)
    })
    return
  }
  const layout = carrotRowLayout(n, w)
  // Runs backwards so that carrots earlier in the layout are painted over later ones.
  for (let carrot = layout.length - 1; carrot >= 0; carrot -= 1) {
    // Each bit of `got` stands for one place in the layout: 5 (binary 101) hides carrots 0 and 2
    // and leaves carrot 1.
    if (got & (1 << carrot)) continue
    const place = layout[carrot]!
    drawCarrot(frame, middle + place.dx, height + place.dy + 0.8 * Math.sin(3 * time + carrot))
  }
}

export function drawFlyingLoot(frame: Frame): void {
  const { ctx, view, world } = frame
  const { pixel, time, cameraOffset } = view
  const pen = new Pen(ctx, pixel, time)
  for (const { x, y, star, gem } of world.flying) {
    if (star) pen.star(x, y + cameraOffset, 6, '#ffd75a')
    else if (gem) drawGemCarrot(ctx, x, y + cameraOffset, gem, pixel, time)
    else drawCarrot(frame, x, y + cameraOffset)
  }
}

function drawCarrot({ ctx, view }: Frame, x: number, y: number): void {
  const draw = view.pixel ? drawCarrotPixel : drawCarrotVector
  draw(ctx, x, y)
}

export function drawCarrotVector(ctx: CanvasRenderingContext2D, x: number, y: number): void {
  fill(polygon(ctx, [x - 6, y - 6, x + 6, y - 6, x, y + 10]), WORLD_PALETTE.carrot)
  for (const side of [-1, 1]) fill(ellipse(ctx, x + 3 * side, y - 10, 2, 5, 0.4 * side), WORLD_PALETTE.leaf)
}
