/*
 * Computes the colour of a single point at a single time, so that repeated calls with a growing
 * time show movement. Nothing is remembered between calls: positions, phases and flashes follow
 * from the time and from hashes of cell or shot numbers. Many patterns return early for the
 * topmost detail, such as a star or a clock's tooth, so the order of the tests decides what covers
 * what. The others start from a background and blend lights over it.
 */
import {
  accent,
  cellHash,
  fastHypot,
  fbmNoise,
  headPolar,
  hslToRgb,
  linearRamp,
  mixRgb,
  type PatternArt,
  type Rgb,
  ramp,
  smoothStep,
  white,
} from '#game/art/furs/patternKit.ts'
import { fraction, positiveMod } from '#game/model/numbers.ts'

/**
 * Fixed colours for `burst`, `led` and `sunset`, whatever the fur's own colours are.
 */
const night: Rgb = [8, 10, 30]
const unlit: Rgb = [20, 20, 30]
const palm: Rgb = [30, 40, 30]

/** Patterns of light: lamps, stars and fireworks. */
export const lights = {
  /** Two arms of stars that turn around a bright core. */
  galaxy([space = white, ...arms], x, y, time) {
    const isStar = cellHash(Math.floor(1.5 * x), Math.floor(1.5 * y)) > 0.96
    // Each star is on for half of its cycle, with a phase from the hash. While it is off, the
    // galaxy behind it shows.
    if (isStar && fraction(1.7 * time + cellHash(Math.floor(y), Math.floor(x))) < 0.5) return white
    const { angle, radius } = headPolar(x, y)
    // Twice the angle gives two arms, and the radius term winds them into a spiral.
    const arm = 0.5 + 0.5 * Math.sin(2 * angle - 0.38 * radius + 1.3 * time)
    const sky = mixRgb(space, ramp(arms.slice(0, 3), 0.9 * arm + 0.05 * time), smoothStep(0.3, 1, arm))
    return mixRgb(sky, white, 0.6 * smoothStep(6, 0, radius))
  },

  /** Almost white, with glints, except for a band in the fur's colours that moves across. */
  glitter(colours, x, y, time) {
    // The hashed row changes 11 times a second, so the glints jump to new places.
    if (cellHash(Math.floor(2 * x), Math.floor(2 * y) + 17 * Math.floor(11 * time)) > 0.975) return white
    // Runs from 0 to 0.5 and peaks where the fraction wraps around. Only values above 0.42 escape
    // the full share of white, which makes a band about 11 units wide in every 70.
    const sweep = Math.abs(fraction((x - 0.6 * y - 22 * time) / 70) - 0.5)
    return mixRgb(linearRamp(colours, (y + 47) / 52), white, 0.8 * smoothStep(0.08, 0, sweep - 0.42))
  },

  /** Rings of light that spread from above the hero's head. */
  halo(colours, x, y, time) {
    const radius = fastHypot(x, y + 40)
    return mixRgb(
      ramp(colours, radius / 55 + 0.04 * time),
      white,
      0.35 * (0.5 + 0.5 * Math.sin(0.55 * radius - 2.4 * time)),
    )
  },

  /** A wall of lamps; each row has its own hue. */
  led(_colours, x, y, time) {
    // The hue isn't wrapped here: at time 2 the second term alone is 576, so `hslToRgb` must
    // accept more than 360. Since 60 is a multiple of 3, each new hue starts at a dark gap.
    const lamp = hslToRgb(32 * Math.floor((y + 60) / 3) + 32 * Math.floor(9 * time), 100, 60)
    return fraction(x / 3) < 0.22 || fraction(y / 3) < 0.22 ? mixRgb(lamp, unlit, 0.7) : lamp
  },

  /** The face of a clock. */
  clockwork([face = white, rim = white, tooth = white, hand = white], x, y, time) {
    const { angle, radius } = headPolar(x, y)
    // Twelve teeth. They are tested before the hand, so they cover its ends between radius 6 and
    // 8.
    if (Math.cos(12 * angle) > 0.88 && radius > 6 && radius < 10) return tooth
    // The sine is also near zero on the opposite side, so the hand is a bar through the middle.
    if (Math.abs(Math.sin(angle - 0.9 * time)) < 0.1 && radius < 8) return hand
    return mixRgb(face, rim, 0.45 * smoothStep(1, 0, Math.abs(radius - 10)))
  },

  /** Rainbow bands that move quickly across the fur. */
  iris(_colours, x, y, time) {
    const hue = 5 * x + 3.5 * y + 55 * time + 30 * Math.sin(0.3 * x + time)
    return hslToRgb(hue, 72, 80 - 8 * smoothStep(-5, 3, y))
  },

  // Ten rays that turn around the middle of the head. The limit of 0.1 makes the rays slightly
  // wider than the gaps, and the core fades out at radius 7.
  sunburst([ray = white, gap = white, core = white], x, y, time) {
    const { angle, radius } = headPolar(x, y)
    const isGap = Math.cos(10 * angle + 1.8 * time) > 0.1
    return mixRgb(isGap ? gap : ray, core, smoothStep(7, 0, radius))
  },

  /** Comets that cross the night in lanes. */
  comet([sky = white, tail = white], x, y, time) {
    const lane = Math.floor((x + y) / 6)
    let colour = sky
    if (cellHash(lane, 9) > 0.35) {
      // Place 0 is the comet's front, which moves towards smaller x and larger y. Behind it the
      // place rises, and the tail ends at 0.35. At 0.14 the head's share is 0 and the glow is 0.6,
      // so the tail's share is 0.33.
      const place = fraction((x - y) / 26 + 0.55 * time + cellHash(lane, 3))
      const head = smoothStep(0.07, 0, place)
      const glow = place < 0.35 ? (0.35 - place) / 0.35 : 0
      colour = mixRgb(sky, mixRgb(tail, white, head), Math.max(head, 0.55 * glow))
    }
    const isStar = cellHash(Math.floor(1.3 * x), Math.floor(1.3 * y)) > 0.97
    return isStar ? mixRgb(colour, white, 0.7) : colour
  },

  /** Three fireworks at a time. */
  burst(colours, x, y, time) {
    let colour = mixRgb(colours[0] ?? white, night, (y + 47) / 60)
    for (let rocket = 0; rocket < 3; rocket++) {
      // The offsets of a third keep the rockets at different ages. Each whole number of the clock
      // is a new shot, whose hash gives a new position.
      const clock = 0.65 * time + rocket / 3
      const shot = Math.floor(clock)
      const age = clock - shot
      const distance = fastHypot(
        x - 22 * (cellHash(shot, rocket) - 0.5),
        y + 38 - 30 * cellHash(rocket, shot),
      )
      // The ring grows to radius 16 while its strength falls to 0: at age 0.5 it has radius 8 and
      // half strength. So the jump to the next shot's position can't be seen.
      const ring = smoothStep(1.6, 0, Math.abs(distance - 16 * age))
      if (ring > 0) colour = mixRgb(colour, mixRgb(accent(colours, rocket), white, 0.2), ring * (1 - age))
    }
    return colour
  },

  /** Three ghost lights that wander about. */
  wisp([dark = white, ghost = white, lantern = white], x, y, time) {
    let colour = dark
    for (let light = 0; light < 3; light++) {
      // 2.09 is about a third of a full turn, which spreads the lights out. The factor 1.3 below
      // makes them wander instead of circling.
      const turn = 1.4 * time + 2.09 * light
      const [across, down] = [x - 9 * Math.cos(turn), y + 15 - 10 * Math.sin(1.3 * turn)]
      const glow = Math.exp(-(across * across + down * down) / 14)
      colour = mixRgb(colour, light === 1 ? lantern : ghost, glow * (0.8 + 0.2 * Math.sin(9 * time + light)))
    }
    return colour
  },

  /** A sky at dusk, with the sun on the belly and palm leaves above. */
  sunset(colours, x, y, time) {
    const sky = ramp(colours, 0.06 * time + (y + 47) / 70)
    // Returning here keeps the leaves in front of the sky and out of the sun's glow.
    if (y < -32 && Math.sin(1.3 * x + 2 * Math.sin(0.4 * y)) > 0.85) return mixRgb(sky, palm, 0.6)
    const sun = fastHypot(x - 6 * Math.sin(0.4 * time), y + 6)
    return mixRgb(sky, white, 0.6 * smoothStep(5, 2, sun))
  },

  /** Strings of coloured lamps that light up in turn. */
  twinkle(colours, x, y, time) {
    const [ground = white] = colours
    const [column, row] = [Math.floor(x / 4.5), Math.floor(y / 4.5)]
    const slack = column % 2 ? 1 : -1
    const distance = fastHypot(x - 4.5 * (column + 0.5), y - 4.5 * (row + 0.5) + slack)
    // Columns and rows can be negative, but the place must be from 0 to 3.
    const place = positiveMod(column + 3 * row, 4)
    // Places 0 and 3 light up together: first those two, then 2, then 1, each for a third of a
    // second.
    const isLit = (place + Math.floor(3 * time)) % 3 === 0
    const lamp = accent(colours, place)
    if (distance < 1.4) return isLit ? mixRgb(lamp, white, 0.35) : mixRgb(lamp, ground, 0.55)
    if (isLit && distance < 2.6) return mixRgb(ground, lamp, 0.35)
    return mixRgb(ground, white, 0.2 * fbmNoise(0.6 * x, 0.6 * y))
  },

  /** A blueprint, over which a scanning line moves. */
  blueprint([paper = white, grid = white, light = white], x, y, time) {
    const isMarked = cellHash(Math.floor(x / 4), Math.floor(y / 4)) > 0.9
    if (isMarked && fraction(1.3 * time) < 0.5) return light
    const isGrid = fraction(x / 4) < 0.12 || fraction(y / 4) < 0.12
    // The line runs from y = -47 to 5 in three seconds, then starts again at the top.
    const scan = Math.abs(y + 47 - 52 * fraction(time / 3))
    return mixRgb(isGrid ? mixRgb(paper, grid, 0.6) : paper, light, 0.85 * smoothStep(3, 0, scan))
  },

  /** Hearts within hearts that spread with each beat. */
  heartbeat([deep = white, red = white, glow = white], x, y, time) {
    const clock = fraction(1.1 * time)
    const beat = pulse(clock - 0.05) + 0.7 * pulse(clock - 0.22)
    const [u, v] = [x / 9, -(y + 22) / 9]
    // The implicit equation of a heart: negative inside, 0 on the outline, positive outside. `v`
    // is negated because y grows towards the feet.
    const heart = (u * u + v * v - 1) ** 3 - u * u * v * v * v
    // The rings move by three whole steps per beat, so they don't jump when the clock wraps from 1
    // to 0.
    const ring = fraction(2.4 * Math.cbrt(heart + 1) - 3 * clock)
    return mixRgb(mixRgb(deep, red, ring), glow, beat * smoothStep(0.5, -0.2, heart))
  },
} satisfies Record<string, PatternArt>

/**
 * A bell curve that is 1 at distance 0 and about 0.37 at 0.055. The sign of the distance doesn't
 * matter.
 */
function pulse(distance: number): number {
  return Math.exp((-distance * distance) / 0.003)
}
