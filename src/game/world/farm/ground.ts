/*
 * Paints the foreground strip that the hero stands on: flat bands of soil and grass, then specks,
 * blades, the harvest with roots and flowers, and last the carrot leaves. Parts that stand still
 * go through `drawCachedStrip`, while blades and leaves go through `drawSwayingPlants`, which
 * chooses between drawing them directly and using a picture. Positions come from the scene's left
 * edge, its width and an index, so that roots and leaves line up although they are drawn in
 * separate passes.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawCachedStrip, type FarmScene, wholeSpan } from './farmScene.ts'

/** Draws the ground on which the climb begins, with the harvest around the hero. */
export function drawGround(pen: Pen, scene: FarmScene): void {
  const { left, width, height, groundY } = scene
  // The margin of 40 is the height of the stacked crate with its carrots: 17 + 17 for two crates,
  // plus 6 for the leaves on top.
  if (!pen.shows(groundY - 40, height + 60)) return
  const { grass, grassHi, soil } = scene.colours
  pen.box(left - 20, groundY + 8, width + 40, height + 40, soil)
  pen.box(left - 20, groundY, width + 40, 8, grass)
  pen.box(left - 20, groundY, width + 40, 2, grassHi)
  drawSpecks(pen, scene)
  drawSwayingPlants(pen, scene, 'blades', drawBlades)
  // The painters must use the `from` and `to` they are given, not those of the scene. A cached
  // picture spans the whole farm, and with the scene's narrower visible area it would lack the
  // plants outside the current view.
  drawCachedStrip(pen, scene, 'harvest', groundY, 58, 4, (localPen, from, to) => {
    paintHarvest(localPen, scene)
    paintRoots(localPen, scene, from, to)
    paintFlowers(localPen, scene, from, to)
  })
  // The leaves are separate from their roots because they sway, while the roots stay in the cached
  // strip.
  drawSwayingPlants(pen, scene, 'carrot leaves', drawCarrotLeaves)
}

/**
 * Draws plants that move in the wind. During the climb, their movement is hardly noticeable, so most frames reuse the
 * last picture, except in pixel art.
 */
function drawSwayingPlants(
  pen: Pen,
  scene: FarmScene,
  name: string,
  draw: (pen: Pen, scene: FarmScene) => void,
): void {
  if (pen.pixel || scene.phase !== 'climb') {
    draw(pen, scene)
    return
  }
  // The picture covers the full width, because it is reused when the visible area changes. Its
  // ground line is at y = 0, so that it can be placed at any `groundY`.
  const { from, to } = wholeSpan(scene)
  const whole = { ...scene, groundY: 0, from, to }
  // `name` identifies both the turn in `Motion` and the picture, so two kinds of plants must not
  // share one.
  const moment = scene.motion.drawTimeOf(name, pen.time)
  const key = `${name}|${scene.look}`
  drawPicture(pen, key, 0, scene.groundY, [-from, 12, to, 0], (localPen) => draw(localPen, whole), moment)
}

function drawSpecks(pen: Pen, scene: FarmScene): void {
  const { soilLo, soilHi } = scene.colours
  // The negative `up` lets the strip begin 14 units below the ground line, which is where the
  // depths of the specks start.
  drawCachedStrip(pen, scene, 'specks', scene.groundY, -14, 57, (localPen, from, to) => {
    for (let k = 0; 7 * k < scene.width + 40; k += 1) {
      const x = scene.left - 20 + 7 * k + 4 * seededNoise(k, 5)
      if (x < from - 3 || x > to) continue
      localPen.box(x, 14 + 40 * seededNoise(k, 6), 3, 2, seededNoise(k, 7) > 0.5 ? soilLo : soilHi)
    }
  })
}

function drawBlades(pen: Pen, { left, width, groundY, from, to, colours }: FarmScene): void {
  for (let k = 0; 5 * k < width + 40; k += 1) {
    const x = left - 20 + 5 * k
    if (x < from - 2 || x > to) continue
    // Neighbouring blades are 0.7 radians apart, so a ripple about nine blades long runs through
    // the grass, and each blade takes about 4 seconds per swing.
    const wave = Math.sin(1.6 * pen.time + 0.7 * k)
    const tall = 3 + 5 * seededNoise(k, 8) + (pen.pixel ? Math.round(wave) : 0.8 * wave)
    pen.box(x, groundY - tall, 1.6, tall, k % 3 ? colours.grass : colours.grassHi)
  }
}

function paintHarvest(pen: Pen, { left, width, colours }: FarmScene): void {
  const middle = left + width / 2
  for (const [kind, offset, up] of harvest) {
    // The frame's origin is the crate's top left corner, so 10 is half its width and 17 its
    // height. The crate at -106 thus spans -116 to -96 and rests on its neighbours, which span
    // -128 to -108 and -104 to -84.
    if (kind === 'crate')
      pen.frame(middle + offset - 10, -17 - up, 1, (localPen) => paintCrate(localPen, colours))
    else pen.frame(middle + offset, 1, 1, (localPen) => paintSack(localPen, colours, offset > 0))
  }
}

/**
 * For each item: its kind, its distance to the right of the hero, and its height above the ground. One crate stands on
 * two others.
 */
const harvest = [
  ['crate', -118, 0],
  ['crate', -94, 0],
  ['crate', -106, 17],
  ['sack', 92, 0],
  ['sack', 112, 0],
  ['sack', -150, 0],
  ['crate', 140, 0],
] as const

type Colours = FarmScene['colours']

/**
 * Carrots and leaves have negative y, so they stick out above the rim, by up to 6 units.
 */
function paintCrate({ box }: Pen, { wood, woodHi, woodLo, carrot, leafHi }: Colours): void {
  box(0, 0, 20, 17, wood)
  box(0, 0, 20, 2, woodHi)
  box(0, 15, 20, 2, woodLo)
  box(0, 7, 20, 2, woodLo)
  box(1, 2, 2, 13, woodHi)
  box(17, 2, 2, 13, woodLo)
  for (const x of [4, 9, 14]) {
    box(x, -3, 3, 4, carrot)
    box(x + 1, -6, 1.6, 3, leafHi)
  }
}

/**
 * Paints a sack of carrots standing at the origin. If `special` is true, the middle carrot may get a flower's colour.
 */
function paintSack(pen: Pen, colours: Colours, special: boolean): void {
  const { box, blob } = pen
  const { sack, sackHi, sackLo, carrot, carrotHi, leaf, leafHi, flowers } = colours
  // The carrots come first, so that the sack painted afterwards hides their lower ends.
  for (const x of [-4, 0, 4]) {
    const top = x === 0 ? -25 : -22
    // Falls back to the normal carrot colour if the palette has no third flower colour.
    box(x - 1, top, 3, 7, (special && x === 0 && flowers[2]) || carrot)
    box(x - 1, top, 1, 5, carrotHi)
    box(x - 2, top - 4, 2, 5, leaf)
    box(x + 1, top - 6, 2, 6, leafHi)
  }
  if (pen.pixel) {
    box(-8, -14, 16, 14, sack)
    box(-6, -18, 12, 4, sack)
    box(-3, -21, 6, 3, sackLo)
    box(-8, -14, 3, 12, sackHi)
    box(5, -12, 3, 12, sackLo)
    box(-3, -9, 6, 4, carrot)
    return
  }
  pen.shape([-4, -18, -10, -11, -9, 0, 9, 0, 10, -11, 4, -18], sack)
  blob(0, -7, 8, sack)
  box(-4, -20, 8, 3, sackLo)
  blob(-4, -9, 2.2, sackHi)
  pen.shape([-3, -11, 3, -11, 0, -5], carrot)
}

/**
 * Calls `draw` for each carrot in the ground, skipping the area around the hero. Special carrots get the colours of the
 * flowers.
 */
function eachCarrot(
  { left, width }: FarmScene,
  from: number,
  to: number,
  draw: (x: number, k: number, isSpecial: boolean) => void,
): void {
  const middle = left + width / 2
  for (let k = 0; 26 * k < width + 40; k += 1) {
    const x = left - 10 + 26 * k + 6 * seededNoise(k, 9)
    // The index counts from the farm's left edge, not from the visible area, so a carrot stays
    // special (k = 8, 21, 34 and so on) whichever part is drawn. The margin of 5 fits leaves that
    // reach 4 units to the right and sway by up to 1.
    if (Math.abs(x - middle) >= 34 && x >= from - 5 && x <= to + 5) draw(x, k, k % 13 === 8)
  }
}

function paintRoots({ box }: Pen, scene: FarmScene, from: number, to: number): void {
  const { carrot, carrotHi, flowers } = scene.colours
  eachCarrot(scene, from, to, (x, _, isSpecial) => {
    box(x - 2, -1, 5, 4, (isSpecial && flowers[2]) || carrot)
    box(x - 2, -1, 2, 2, (isSpecial && flowers[0]) || carrotHi)
  })
}

function drawCarrotLeaves({ pixel, time, box }: Pen, scene: FarmScene): void {
  const { groundY, from, to, colours } = scene
  const { leaf, leafHi } = colours
  eachCarrot(scene, from, to, (x, k) => {
    // Adding `k` shifts the phase, so that the carrots don't all sway in step.
    const swing = Math.sin(2 * time + k)
    const sway = x + (pixel ? Math.round(swing) : 0.8 * swing)
    box(sway - 3, groundY - 7, 2, 6, leaf)
    box(sway, groundY - 9, 2, 8, leafHi)
    box(sway + 2, groundY - 6, 2, 5, leaf)
  })
}

function paintFlowers({ box }: Pen, scene: FarmScene, from: number, to: number): void {
  const { left, width, colours } = scene
  const { leaf, flowers } = colours
  const middle = left + width / 2
  for (let k = 0; 19 * k < width + 40; k += 1) {
    const x = left - 14 + 19 * k + 10 * seededNoise(k, 10)
    if (Math.abs(x - middle) < 22 || x < from - 3 || x > to + 3) continue
    const y = -6 - 4 * seededNoise(k, 11)
    // The stem ends exactly on the ground: for y = -8, it starts at -6 and is 6 units tall.
    box(x, y + 2, 1, -y - 2, leaf)
    box(x - 1.5, y, 4, 3, flowers[k % flowers.length]!)
    // All flowers have the same centre colour, so the palette needs at least two flower colours.
    box(x - 0.5, y + 0.5, 1.6, 1.6, flowers[1]!)
  }
}
