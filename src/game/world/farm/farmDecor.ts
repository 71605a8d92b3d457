import { ellipse, fill } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { drawPicture } from '#game/art/paint/picture.ts'
import { fraction } from '#game/model/numbers.ts'
import { isKeyOf } from '#game/model/rawData.ts'
import { FARM_PROP_SCALE, FARM_SEASON_DECOR } from './farmDecor.data.ts'
import type { Motion } from './motion.ts'
import { drawFarmProp, drawFarmPropPixel, FARM_PROP_KINDS } from './props/farmProps.ts'
import { drawKeyProp, drawKeyPropPixel } from './props/keyProps.ts'

type Season = (typeof FARM_SEASON_DECOR)[keyof typeof FARM_SEASON_DECOR]

interface DecorParams {
  ctx: CanvasRenderingContext2D
  /** The y of the line on which the decor stands: the hedge in the back pass, the ground in the front pass. */
  b: number
  /** The x of the view's left edge. */
  x0: number
  width: number
  /** In seconds. */
  t: number
  pixel: boolean
  /** Ids of events. Those without decor are skipped. */
  seasons: readonly string[]
  pass: 'back' | 'front'
  /** Lets the props take turns moving. If absent, all props move in every frame. */
  motion?: Motion
}

/** The data that all parts of the decor share: the seasons that have decor, the view's middle, and half its width. */
interface DecorContext {
  pen: Pen
  seasons: readonly Season[]
  middle: number
  half: number
  motion: Motion | undefined
}

/** Decorates the farm for up to three events, whose props alternate. */
export function drawFarmDecor({ ctx, b, x0, width, t, pixel, seasons, pass, motion }: DecorParams): void {
  const shown = seasons.flatMap((id) => (isKeyOf(FARM_SEASON_DECOR, id) ? [FARM_SEASON_DECOR[id]] : []))
  if (shown.length === 0) return
  const half = width / 2
  const context = { pen: new Pen(ctx, pixel, t), seasons: shown, middle: x0 + half, half, motion }
  if (pass === 'back') {
    drawConfetti(context, b)
    drawOrnaments(context, b)
    drawBackProps(context, b - 14)
  } else {
    drawFrontProps(context, b)
  }
}

const seasonAt = (seasons: readonly Season[], place: number) => seasons[place % seasons.length]!

function drawConfetti({ pen, seasons, middle, half }: DecorContext, line: number): void {
  if (!pen.shows(line - 480, line - 40)) return
  pen.opacity = 0.9
  for (let piece = 0; piece < 34; piece += 1) {
    const season = seasonAt(seasons, piece)
    const speed = 9 + ((7 * piece) % 11)
    // The factors 0.295 here and 0.381 in `x` spread the confetti evenly. Most other pairs would arrange it in lines.
    const fallen = (pen.time * speed + 420 * fraction(0.295 * piece)) % 420
    const x = middle + (2 * fraction(0.381 * piece + 0.07) - 1) * half + 10 * Math.sin(0.8 * pen.time + piece)
    const y = line - 470 + fallen
    if (!pen.pixel && isOneOf(season.k, snowy)) pen.blob(x, y, 1.8 * 1.6, '#ffffff')
    else pen.frame(x, y, 1.8, (localPen) => paintConfetti(localPen, season, piece))
  }
  pen.opacity = 1
}

/** Seasons with snowflakes instead of confetti. The flakes are round, so they don't need to rotate. */
const snowy = ['tree', 'snow']

function paintConfetti(pen: Pen, { k, c }: Season, piece: number): void {
  const { ctx, time, box, blob } = pen
  const colour = c[piece % 3]!
  const flutter = Math.sin(4 * time + piece)
  if (!pen.pixel) {
    ctx.rotate(time * (piece % 2 ? 1 : -1) + piece)
    if (isOneOf(k, ['heart', 'flower', 'egg'])) {
      fill(ellipse(ctx, 0, 0, 2.6, 1.4), colour)
    } else if (isOneOf(k, ['lantern', 'pumpkin', 'corn'])) {
      ctx.beginPath()
      ctx.moveTo(0, -3)
      ctx.quadraticCurveTo(3, 0, 0, 3)
      ctx.quadraticCurveTo(-3, 0, 0, -3)
      fill(ctx, colour)
    } else {
      ctx.fillStyle = colour
      ctx.fillRect(-1.5, -1, 3, 2 * Math.abs(flutter) + 0.4)
    }
  } else if (isOneOf(k, snowy)) {
    blob(0, 0, 1.3 + 0.5 * (piece % 2), '#ffffff')
  } else if (k === 'rocket') {
    box(-2.5, -0.5, 5, 1, colour)
    box(-0.5, -2.5, 1, 5, colour)
    box(-0.5, -0.5, 1, 1, '#ffffff')
  } else if (isOneOf(k, ['heart', 'flower', 'egg'])) {
    blob(-1.5, 0, 2, colour)
    blob(1.5, 0, 2, colour)
    box(-2, 1, 4, 2, colour)
  } else if (isOneOf(k, ['lantern', 'pumpkin', 'corn'])) {
    const sway = Math.round(2 * Math.sin(2 * time + piece))
    box(-3 + sway, 0, 6, 3, colour)
    box(-1 + sway, -1, 2, 5, c[(piece + 1) % 3]!)
  } else {
    box(0, 0, 3, flutter > 0 ? 4 : 2, colour)
  }
}

function isOneOf(key: string, keys: readonly string[]): boolean {
  return keys.includes(key)
}

function drawOrnaments({ pen, seasons, middle, half }: DecorContext, line: number): void {
  const key = ['ornaments', half, ...seasons.map(({ k }) => k)].join('|')
  drawPicture(pen, key, middle, line, [half, 16, half, 0], (localPen) => {
    for (let ornament = 0; ornament < 18; ornament += 1) {
      const { c } = seasonAt(seasons, ornament)
      const side = ornament % 2 ? 1 : -1
      const x = side * half * (0.12 + 0.1 * Math.floor(ornament / 2))
      const y = -6 - 6 * Math.abs(Math.sin(1.7 * ornament))
      localPen.blob(x, y, 3.2, c[0])
      localPen.blob(x + 3, y + 1, 2.4, c[2])
      localPen.box(x - 1, y - 1, 2, 2, c[1])
    }
  })
}

/** For each pair of props: its distance from the middle, as a fraction of half the width, and its scale. */
const backPlaces = {
  wide: {
    pixel: [
      [0.46, 2],
      [0.36, 1],
      [0.26, 1],
    ],
    vector: [
      [0.44, 1.3],
      [0.33, 1.1],
      [0.22, 0.9],
    ],
  },
  narrow: {
    pixel: [
      [0.44, 2],
      [0.28, 1],
    ],
    vector: [
      [0.38, 1.3],
      [0.22, 0.9],
    ],
  },
} as const

function drawBackProps(context: DecorContext, line: number): void {
  const { pen, seasons, middle, half } = context
  const places = backPlaces[half > 260 ? 'wide' : 'narrow'][pen.pixel ? 'pixel' : 'vector']
  places.forEach(([place, scale], row) => {
    const season = seasonAt(seasons, row)
    const y = line + 10 * row
    const at = (side: number) => middle + side * half * place
    drawSeasonProp(context, season, row, at(-1), y, scale, 2 * row - 1, 1.2)
    drawSeasonProp(context, season, row + 1, at(1), y, scale, 2 * row + 1, 1.2)
  })
}

function drawFrontProps(context: DecorContext, line: number): void {
  const { pen, seasons, middle, half } = context
  if (!pen.shows(line - 120, line + 5)) return
  const growth = Math.min(1.45, Math.max(1, half / 220))
  const places = Math.max(3, Math.min(9, Math.round(half / 50)))
  const inner = 52 * growth
  const outer = 0.94 * half
  for (let place = 0; place < places; place += 1) {
    const share = (places - 1 - place) / (places - 1)
    const fromMiddle = inner + (outer - inner) * share ** 1.15
    const scale = pen.pixel ? Math.round(growth) : (0.85 - 0.05 * place) * growth
    const season = seasonAt(seasons, place)
    const round = Math.floor(place / seasons.length)
    for (const side of [-1, 1]) {
      const x = middle + side * fromMiddle
      for (let mat = -10; mat <= 8; mat += 3) pen.box(x + mat, line - 2, 3, 2, season.c[mat === 8 ? 2 : 1])
      drawSeasonProp(context, season, round + (side > 0 ? 1 : 0), x, line - 1, scale, place)
      if (place % 3 === 0) {
        const companion = pen.pixel ? 1 : 0.7
        drawSeasonProp(context, season, round + 2, x - 16 * side, line - 1, companion, place + 5)
      }
    }
  }
}

/**
 * Draws one of the season's three props with its foot at (x, y). Some props are enlarged, by a factor of at most
 * `maxGrowth`.
 */
function drawSeasonProp(
  { pen, motion }: DecorContext,
  { props, c }: Season,
  which: number,
  x: number,
  y: number,
  scale: number,
  seed: number,
  maxGrowth = Infinity,
): void {
  const kind = props[which % 3]!
  const growth = Math.min(maxGrowth, isKeyOf(FARM_PROP_SCALE, kind) ? FARM_PROP_SCALE[kind] : 1)
  const size = pen.pixel ? Math.max(1, Math.round(scale * growth)) : scale * growth
  if (!pen.shows(y - 56 * size, y + 4 * size) || !pen.showsHorizontally(x - 28 * size, x + 28 * size)) return
  const sway = Math.sin(1.4 * pen.time + seed)
  const bob = pen.pixel ? Math.round(sway) : sway
  const paint = (localPen: Pen) => {
    if (FARM_PROP_KINDS.includes(kind)) {
      const draw = pen.pixel ? drawFarmPropPixel : drawFarmProp
      draw(localPen.ctx, kind, 0, 0, pen.time, seed)
    } else if (pen.pixel) {
      drawKeyPropPixel(kind, 0, 0, bob, c[0], c[1], c[2], seed, localPen)
    } else {
      drawKeyProp(localPen.ctx, kind, 0, 0, bob, c[0], c[1], c[2], seed, pen.time)
    }
  }
  if (pen.pixel) {
    pen.frame(x, y, size, paint)
    return
  }
  const name = `prop ${kind} ${seed} ${x}`
  const reach = [20 * size, 47 * size, 20 * size, 4 * size] as const
  const moment = motion?.drawTimeOf(name, pen.time) ?? pen.time
  drawPicture(pen, name, x, y, reach, (localPen) => localPen.frame(0, 0, size, paint), moment)
}
