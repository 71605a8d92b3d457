/*
 * Draws what grows or stands on the ridges, from the snow caps to the hedge, and the big tree.
 * Each function gets its line from `baseline`, and on curved ridges subtracts `rise(x)` to follow
 * the surface. Fence, crops, bushes and hedge are painted as strips, the distant trees share one
 * small picture, and snow and trunk are drawn directly. The trunk and the crown are drawn by
 * separate calls, so their x and depth must stay equal, or the tree would come apart.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { baseline, drawCachedStrip, type FarmScene } from './farmScene.ts'
import { ridges } from './ridges.ts'

/** Draws snow caps on the peaks of the snowy range. */
export function drawSnow(pen: Pen, scene: FarmScene): void {
  const { depth, lift, rise } = ridges.snowy
  const line = baseline(scene, depth, lift)
  const { snow } = scene.colours
  for (let peak = 0; peak < 40; peak += 1) {
    // The caps are 200 units apart, at -344, -144, 56 and so on. Only their height follows `rise`,
    // so if the range's peaks move sideways, this formula must change too.
    const x = (180 * peak - 310) / 0.9
    if (x < scene.from - 12 || x > scene.to + 12) continue
    const y = line - rise(x)
    pen.shape([x - 12, y + 10, x, y - 1, x + 12, y + 10, x + 4, y + 7, x - 3, y + 10], snow)
  }
}

export function drawDistantTrees(pen: Pen, scene: FarmScene): void {
  const { treeTrunkLo, treeLeafLo, treeLeafHi } = scene.colours
  const line = baseline(scene, 0.31, 24)
  const paint = (tree: Pen) => {
    tree.box(-2, -30, 4, 36, treeTrunkLo)
    for (let tier = 0; tier < 4; tier += 1) {
      // The tiers widen downwards, with half widths of 5, 9, 13 and 17. Each is 10 units tall but
      // starts only 9 below the previous one, so no gap shows between them.
      const half = 5 + 4 * tier
      const top = 9 * tier - 43
      if (tree.pixel) {
        tree.box(-half, top, 2 * half, 10, treeLeafLo)
        tree.box(-half, top, half, 2, treeLeafHi)
      } else {
        // Slanted branches, because simple boxes would look crude in the lobby's close-up.
        const shoulder = half - 5
        tree.shape([-shoulder, top, shoulder, top, half, top + 10, -half, top + 10], treeLeafLo)
        tree.shape([-shoulder, top, 0, top, -0.35 * half, top + 10, -half, top + 10], treeLeafHi)
      }
    }
  }
  // The two extra trees take the row past the right edge: for a width of 580, there are 12 trees,
  // and the last is at 618 from the left edge.
  const count = Math.ceil(scene.width / 58) + 2
  for (let tree = 0; tree < count; tree += 1) {
    const x = scene.left - 20 + 58 * tree
    if (x < scene.from - 20 || x > scene.to + 20) continue
    const y = line - 2 - 9 * Math.sin(0.02 * x)
    // One picture serves the whole row, so `paint` must not depend on a tree's position. The reach
    // of 20, 45, 20 and 8 has to contain the tree, which extends 17 units sideways, 43 up and 6
    // down.
    if (scene.usesCopies) drawPicture(pen, `farm tree|${scene.look}`, x, y, [20, 45, 20, 8], paint)
    else pen.frame(x, y, 1, paint)
  }
}

export function drawFence(pen: Pen, scene: FarmScene): void {
  const { depth, lift, rise } = ridges.fenceField
  const { fence, fenceLo } = scene.colours
  const end = scene.left + scene.width + 10
  drawCachedStrip(pen, scene, 'fence', baseline(scene, depth, lift), 30, 0, (localPen, from, to) => {
    for (let x = scene.left - 10; x < end; x += 16) {
      // The margin is 16, because each post also draws the rail to its right.
      if (x < from - 16 || x > to) continue
      const y = -rise(x)
      localPen.box(x, y - 7, 2, 7, fenceLo)
      // The last post gets no rail, as there is no post to hold its other end. With `left` 0 and a
      // width of 100, that is the post at 102.
      if (x + 16 < end) localPen.box(x, y - 5, 16, 1.5, fence)
    }
  })
}

/** Draws three rows of seedlings in their furrows. */
export function drawCrops(pen: Pen, scene: FarmScene): void {
  const { depth, lift, rise } = ridges.cropKnoll
  const { row, leaf, leafHi } = scene.colours
  const step = pen.pixel ? 9 : 8
  drawCachedStrip(pen, scene, 'crops', baseline(scene, depth, lift), 25, 20, (localPen, from, to) => {
    for (let line = 0; line < 3; line += 1) {
      for (let x = scene.left - 10; x < scene.left + scene.width + 10; x += step) {
        if (x < from - 6 || x > to) continue
        // Subtracting the same `rise` in each row keeps the furrows parallel to the knoll's
        // surface, 8, 15 and 22 units below it.
        const y = 8 + 7 * line - rise(x)
        localPen.box(x, y + 2, 6, 2, row)
        localPen.box(x + 2, y - 1, 2, 3, line === 1 ? leafHi : leaf)
      }
    }
  })
}

export function drawBushes(pen: Pen, scene: FarmScene): void {
  const { bush } = scene.colours
  drawCachedStrip(pen, scene, 'bushes', baseline(scene, 0.58, 6), 21, 5, (localPen, from, to) => {
    for (let k = 0; 22 * k < scene.width + 40; k += 1) {
      const x = scene.left - 20 + 22 * k + 8 * seededNoise(k, 3)
      if (x > from - 12 && x < to + 12) localPen.blob(x, -8, 7 + 4 * seededNoise(k, 4), bush)
    }
  })
}

export function drawHedge(pen: Pen, scene: FarmScene): void {
  const { bush, bushHi, bushLo, knollLo } = scene.colours
  const line = baseline(scene, 0.7, 2)
  drawCachedStrip(pen, scene, 'hedge', line, 28, 12, (localPen, from, to) => {
    for (let k = 0; 34 * k < scene.width + 60; k += 1) {
      const x = scene.left - 20 + 34 * k + 14 * seededNoise(k, 1)
      // The margin must exceed the largest radius, otherwise bushes would be cut off at the edge
      // of the visible area.
      if (x < from - 20 || x > to + 20) continue
      const radius = 9 + 7 * seededNoise(k, 2)
      localPen.blob(x, -0.4 * radius, radius, bush)
      localPen.blob(x - 0.3 * radius, -0.7 * radius, 0.55 * radius, bushHi)
      localPen.blob(x + 0.35 * radius, -0.1 * radius, 0.5 * radius, bushLo)
    }
  })
  // As the ground sinks, the hedge follows at only 0.7 of its speed, so a gap opens below it,
  // which this box fills. When the ground is 100 units below its resting position, the box is 34
  // units tall. It overlaps the ground by 2 units, so that no seam shows.
  const bottom = Math.min(scene.height + 60, scene.groundY + 2)
  if (bottom > line) pen.box(scene.left - 20, line, scene.width + 40, bottom - line, knollLo)
}

/** Draws the trunk of the big tree, at the right edge of the view. */
export function drawTrunk(pen: Pen, scene: FarmScene): void {
  const { treeTrunk, treeTrunkHi, treeTrunkLo } = scene.colours
  const x = scene.left + scene.width - 26
  const foot = baseline(scene, 0.48, 0)
  // The top of the trunk, at 260 above the foot, lies behind the crown's lowest blob, which spans
  // 220 to 276.
  pen.box(x - 9, foot - 260, 18, 290, treeTrunkLo)
  pen.box(x - 8, foot - 260, 4, 290, treeTrunkHi)
  for (let mark = 0; mark < 8; mark += 1) pen.box(x - 3, foot - 230 + 32 * mark, 7, 3, treeTrunk)
}

/** Draws the crown of the big tree. It is far above the lobby's view, and appears as the hero jumps. */
export function drawCrown(pen: Pen, scene: FarmScene): void {
  const { treeLeaf, treeLeafHi, treeLeafLo } = scene.colours
  const x = scene.left + scene.width - 26
  const foot = baseline(scene, 0.48, 0)
  // These limits enclose the crown's blobs, which reach from 348 down to 220 above the foot. They
  // must grow with `crown`.
  if (!pen.shows(foot - 350, foot - 215)) return
  for (const [right, down, radius] of crown) {
    const swing = 1.5 * Math.sin(1.2 * pen.time + right)
    const sway = pen.pixel ? Math.round(swing) : swing
    // `right` serves as the blob's identity in the cache keys, so its values in `crown` must
    // differ.
    const name = `${right}|${scene.look}`
    const reach = [radius, radius, radius, radius] as const
    // Only the shade sways, and only by moving its picture, so the wind costs no repainting. The
    // lighter leaves on top stay in place.
    drawPicture(pen, `crown shade ${name}`, x + right + sway, foot + down, reach, ({ blob }) =>
      blob(0, 0, radius, treeLeafLo),
    )
    drawPicture(pen, `crown ${name}`, x + right, foot + down, reach, ({ blob }) => {
      blob(-5, -7, 0.8 * radius, treeLeaf)
      blob(-12, -14, 0.35 * radius, treeLeafHi)
    })
  }
}

const crown = [
  [-20, -280, 35],
  [14, -305, 43],
  [37, -275, 32],
  [-6, -248, 28],
] as const
