/*
 * Paints the backdrop between the atmosphere and deep space from back to front, with the home
 * planet last so that it covers the rest. The exported function turns altitude into fades from 0
 * to 1 and sets the opacity of one shared pen before each group. Heights of the distant scenery
 * come from the camera offset through `parallaxWrap`, where a smaller factor means slower drift,
 * so objects come around again during a long climb. The planets pass through `drawPlanet`, which
 * darkens them later on, while the comet and satellite move with the pen's time.
 */
import { ellipse, line } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import type { Reach } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { paintBall } from '#game/world/draw/glow.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawWrapped, parallaxWrap, ramp } from '#game/world/draw/parallax.ts'
import { drawRockField, ROCK_BROWN, ROCK_GREY } from '#game/world/draw/rocks.ts'
import { cloudNoise, paintHaze } from './haze.ts'
import type { Sky } from './skyView.ts'
import { drawColouredStars } from './stars.ts'

/**
 * Draws the hero's home planet from above and, at higher altitudes, nebulae and other planets. These stay visible
 * behind all later scenery.
 */
export function drawNearSpace(
  ctx: CanvasRenderingContext2D,
  altitude: number,
  cameraOffset: number,
  viewHeight: number,
  time: number,
  width = 360,
  pixel = false,
): void {
  const home = ramp(altitude, 1100, 1700) * (1 - ramp(altitude, 2600, 3200))
  const nebulae = ramp(altitude, 1700, 2400)
  const purple = ramp(altitude, 3200, 3900)
  const distance = ramp(altitude, 4200, 4700)
  const sky = { width, height: viewHeight, cameraOffset }
  const pen = new Pen(ctx, pixel, time)
  // The haze peaks at 0.75 at altitude 2400, drops to 0.25 between 4700 and 5500, and settles at
  // 0.5 from 5900.
  if (nebulae > 0) {
    // The aurora's brightness, from 0 to 1. The nebulae are fainter while it outshines them.
    const aurora = distance * (1 - ramp(altitude, 5500, 5900))
    // Squared to keep the nebulae faint at first, because by day the sky is still bright when they appear.
    pen.opacity = nebulae ** 2 * (0.75 - 0.25 * distance - 0.25 * aurora)
    drawNebulae(pen, sky)
    drawColouredStars(pen, sky, nebulae)
    // `drawColouredStars` leaves the opacity at 1, so it has to be set again before the rocks.
    pen.opacity = nebulae
    drawRockField(ctx, cameraOffset, viewHeight, time, 0.1, 6, 5, 40, ROCK_GREY, width, pixel)
  }
  // The red planet and moon arrive with the nebulae but stop at 0.9. The purple planet's fade
  // takes over above altitude 3830, where it passes 0.9.
  const planets = Math.max(purple, 0.9 * nebulae)
  if (planets > 0) {
    pen.opacity = planets
    drawRedPlanet(pen, sky, distance)
    drawMoon(pen, sky, distance)
    if (purple > 0) {
      pen.opacity = purple
      drawPurplePlanet(pen, sky, distance)
      drawComet(pen, sky)
      pen.opacity = planets
    }
    drawSatellite(pen, sky)
    pen.opacity = nebulae
    drawRockField(ctx, cameraOffset, viewHeight, time, 0.32, 11, 3, 50, ROCK_BROWN, width, pixel)
  }
  if (home > 0) {
    pen.opacity = home
    drawHomePlanet(pen, sky, altitude)
  }
  pen.opacity = 1
}

const nebulaShades = [
  ['#2a1840', '#3f2266', '#5c3391', '#8550b8'],
  ['#10303d', '#16505f', '#1f7a86', '#3aa3a6'],
  ['#3a1230', '#5e1c4a', '#8a2a6a', '#b84a8e'],
] as const

/**
 * Spaces the nebulae a third of the range apart. The range exceeds the view by 400 and is shifted
 * up by 200, so a nebula wraps 200 units outside the view, beyond its vertical reach of 105.
 */
function drawNebulae(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const range = height + 400
  nebulaShades.forEach((shades, nebula) => {
    const x = width * seededNoise(nebula, 7)
    const y = parallaxWrap((nebula * range) / 3 + 80, cameraOffset, 0.02, range) - 200
    const reach = [175, 105, 175, 105] as const
    drawLandmark(pen, `nebula${nebula}`, x, y, reach, (nebulaPen) =>
      paintHaze(nebulaPen, reach, shades, (dx, dy) => {
        // Equals 1 on the ellipse that touches the edges of the reach.
        const distance = Math.hypot(dx / 175, dy / 105)
        // Distorts the noise, so that its grid isn't visible.
        const distortion = 2 * cloudNoise(dx / 150 + 4, dy / 100 + 4, nebula + 5) - 1
        // Mixing dx and dy tilts the streaks of noise, and the opposite signs of the distortion
        // bend them.
        const density = cloudNoise(
          (dx + 0.5 * dy) / 80 + 9 + distortion,
          (dy - 0.4 * dx) / 60 + 9 - distortion,
          nebula,
        )
        // Thins the haze outwards: at the centre the result is positive for a density above about
        // 0.24, but at distance 1 it takes about 0.89.
        return 1.9 * density - 0.45 - 1.25 * distance ** 2
      }),
    )
  })
}

/** Draws the hero's home planet, which rises at the bottom of the view, then sinks out of it as he climbs on. */
function drawHomePlanet(pen: Pen, { width, height }: Sky, altitude: number): void {
  // Over half the width, so the disc spans the view. At width 360 the surface at the sides lies
  // about 47 units below the top.
  const radius = Math.max(366, 0.62 * width)
  const risen = ramp(altitude, 1100, 1900)
  // The rise slows as it ends: from `height + 30` at altitude 1100 to `height - 71` at 1500 and
  // `height - 105` at 1900. From 2200 the planet sinks by 0.6 per unit, and is below the view
  // again at 2425.
  const top = height + 30 - 135 * risen * (2 - risen) + Math.max(0, 0.6 * (altitude - 2200))
  const reach = [width / 2, 30, width / 2, 125] as const
  drawLandmark(pen, `home${width}`, width / 2, top, reach, (homePen) =>
    paintHomePlanet(homePen, radius, width / 2),
  )
}

/**
 * The origin is the planet's highest point, so its centre is at (0, radius). The widest ring of
 * air, 26 units, has to fit in the 30 that the caller reserves above.
 */
function paintHomePlanet(pen: Pen, radius: number, half: number): void {
  const { ctx } = pen
  const air = [
    [26, 0.1],
    [17, 0.16],
    [9, 0.3],
    [4, 0.5],
  ] as const
  // Goes from the widest ring to the narrowest, so that the overlapping light builds up towards
  // the surface.
  for (const [height, light] of air) {
    pen.opacity = light
    pen.blob(0, radius, radius + height, '#8fdcff')
  }
  pen.opacity = 1
  // Each disc is the same size but lower than the last, which leaves bands 4, 22 and 36 units
  // thick at the top.
  pen.blob(0, radius, radius, '#8fdcff')
  pen.blob(0, radius + 4, radius, '#3fa9e8')
  pen.blob(0, radius + 26, radius, '#2a86cf')
  pen.blob(0, radius + 62, radius, '#1d6fb8')
  ctx.save()
  // Limits land and clouds to pixels that are already painted.
  ctx.globalCompositeOperation = 'source-atop'
  // How far the surface has dropped below the top at `x`. The clamp avoids the root of a negative
  // number beyond the radius.
  const curve = (x: number) => radius - Math.sqrt(Math.max(0, radius * radius - x * x))
  const reach = [half, 0, half, 125] as const
  // Perspective: land and clouds look flatter towards the horizon.
  const ground = (x: number, y: number) => Math.sqrt(Math.max(0, y - curve(x)) / 200)
  // Land starts 8 units below the surface line, where the depth reaches √(8 / 200) = 0.2.
  paintHaze(pen, reach, ['#2f8a55', '#3f9d5a', '#6fbf6a'], (x, y) => {
    const depth = ground(x, y)
    return depth < 0.2 ? 0 : 3.4 * (cloudNoise(x / 130 + 5, depth * 3.1, 3) - 0.53)
  })
  // Clouds come after the land to cover it, and start only 2 units below the surface line.
  paintHaze(pen, reach, ['#cfe9fb', '#f2f8ff', '#ffffff'], (x, y) => {
    const depth = ground(x, y)
    return depth < 0.1 ? 0 : 2.8 * (cloudNoise(x / 90 + 2, depth * 7, 8) - 0.58)
  })
  ctx.restore()
}

/** Draws a planet. It gets darker as `distance` grows to 1, so that it doesn't compete with later landmarks. */
function drawPlanet(
  pen: Pen,
  key: string,
  x: number,
  y: number,
  reach: Reach,
  distance: number,
  paint: (pen: Pen) => void,
): void {
  // Between 0 and 1 the dark copy is blended over the plain planet. At 1 the plain one is hidden,
  // so it is skipped.
  if (distance < 1) drawLandmark(pen, key, x, y, reach, paint)
  if (distance === 0) return
  const { ctx } = pen
  const { globalAlpha } = ctx
  // Multiplied, not replaced, to keep the fade that the caller has set.
  ctx.globalAlpha = globalAlpha * distance
  drawLandmark(pen, `${key} afar`, x, y, reach, (planetPen) => {
    paint(planetPen)
    const [left, top, right, bottom] = reach
    // Tints just the planet's own pixels, not the rest of the box.
    planetPen.ctx.globalCompositeOperation = 'source-atop'
    planetPen.opacity = 0.62
    planetPen.box(-left, -top, left + right, top + bottom, '#100e28')
  })
  ctx.globalAlpha = globalAlpha
}

function drawRedPlanet(pen: Pen, { width, height, cameraOffset }: Sky, distance: number): void {
  const y = parallaxWrap(120, cameraOffset, 0.06, height + 500) - 160
  drawPlanet(pen, 'red planet', width - 70, y, [56, 34, 56, 34], distance, (planetPen) => {
    const ring = (start: number) =>
      ellipse(planetPen.ctx, 0, -1, 50, 9, -0.12, start * Math.PI, (start + 1) * Math.PI)
    // The far half of the ring goes behind the ball, and the near half below goes in front.
    line(ring(1), '#ffd9b0', 3)
    paintBall(planetPen, 28, ['#8a4526', '#c8703a', '#e89a5c'])
    line(ring(0), '#ffd9b0', 3)
  })
}

function drawMoon(pen: Pen, { height, cameraOffset }: Sky, distance: number): void {
  const range = height + 500
  const y = parallaxWrap(0.55 * range, cameraOffset, 0.1, range) - 160
  drawPlanet(pen, 'moon', 60, y, [15, 15, 15, 15], distance, (moonPen) => {
    paintBall(moonPen, 14, ['#8e98ad', '#c4cddf', '#dfe6f2'])
    for (const [x, top, radius] of [
      [-4, 4, 2.4],
      [4.5, -4, 2],
      [3, 6, 1.4],
      [-6, -4, 1.2],
    ] as const) {
      moonPen.disc(x, top, radius, 0.8 * radius, '#7e89a2')
    }
  })
}

function drawPurplePlanet(pen: Pen, { width, height, cameraOffset }: Sky, distance: number): void {
  const range = height + 500
  const y = parallaxWrap(0.3 * range, cameraOffset, 0.035, range) - 160
  drawPlanet(pen, 'purple planet', 0.42 * width, y, [44, 44, 44, 44], distance, (planetPen) => {
    paintBall(planetPen, 42, ['#2e1f5e', '#4f3696', '#7b5fd0'])
    const { ctx } = planetPen
    ctx.save()
    // Keeps the bands of cloud inside the ball.
    ctx.globalCompositeOperation = 'source-atop'
    planetPen.opacity = 0.4
    planetPen.disc(-8, -12, 24, 2.6, '#7b5fd0')
    planetPen.disc(-4, 8, 28, 2.2, '#7b5fd0')
    planetPen.disc(8, 20, 24, 3, '#3d2a78')
    ctx.restore()
  })
}

/** Draws a comet that crosses the view in 2.2 seconds, once every 9 seconds. */
function drawComet(pen: Pen, { width }: Sky): void {
  // Reaches 1 after 2.2 seconds and stays above it until the next cycle. At 1.1 seconds and width
  // 360, the comet is at (180, 150).
  const progress = (pen.time % 9) / 2.2
  if (progress >= 1) return
  const distance = progress * (width + 80)
  const [x, y] = [distance - 40, 40 + 0.5 * distance]
  // The tail steps back along the comet's path, which drops 1 unit for every 2 across, and narrows
  // from 4 to 2.
  for (let piece = 1; piece <= 5; piece += 1) {
    pen.box(x - 6 * piece, y - 3 * piece, 4 - Math.floor(piece / 2), 2, '#7fd6ff')
  }
  pen.box(x - 2, y - 2, 4, 4, '#ffffff')
}

function drawSatellite(pen: Pen, { width, height, cameraOffset }: Sky): void {
  // Wraps 30 units outside the view, beyond the panels' reach of 22. At width 360 a crossing takes
  // 21 seconds.
  const x = ((20 * pen.time) % (width + 60)) - 30
  // The range here is just the view's height, without a margin, so `drawWrapped` is needed to show
  // both parts at an edge.
  drawWrapped(parallaxWrap(170, cameraOffset, 0.15, height), 6, height, (y) => {
    pen.box(x, y, 10, 6, '#cfd8e0')
    for (const side of [-12, 12]) pen.box(x + side, y + 1, 10, 4, '#4aa3d8')
  })
}
