import { ellipse, fill, line, polygon, roundedBox } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { clamp } from '#game/model/numbers.ts'
import type { Popup } from '#game/world/sim/types.ts'
import { minWorldWidth } from '#game/world/sim/worldOps.ts'
import { localeTag } from '#shell/languages.ts'
import { bannerHeight, bannerOffset, bannerTop } from './cosmicEffects.ts'
import { drawPixelText, pixelTextWidth, textScale } from './pixelText.ts'
import type { Frame, View } from './view.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

const popupFont = '700 15px Sora, sans-serif'
const recordFont = '800 12px Sora, sans-serif'

let areFontsRequested = false

/** Preloads the fonts. A canvas doesn't wait for web fonts: it would draw the first messages in a fallback font. */
export function loadCanvasFonts(): void {
  if (areFontsRequested || typeof document === 'undefined') return
  areFontsRequested = true
  for (const font of [popupFont, recordFont]) {
    document.fonts
      ?.load(font)
      .then(() => prepareFont(font))
      .catch(() => {})
  }
}

/**
 * Measures text in advance, so that the browser prepares the font. Otherwise the game would stutter at the first
 * message.
 */
function prepareFont(font: string): void {
  const ctx = contextOfSize(null, 1, 1)
  if (!ctx) return
  ctx.font = font
  ctx.measureText('0')
}

/** Draws a dashed line at the height that the player has to beat. */
export function drawRecordLine({ world, view, ctx }: Frame): void {
  const { recordH, recordPassed } = world
  if (recordH <= 0 || recordPassed) return
  const y = view.cameraOffset - 40 * recordH
  if (y <= -20 || y >= view.height + 20) return
  ctx.setLineDash([6, 5])
  line(polygon(ctx, [0, y, view.width, y], false), 'rgba(255,95,184,.8)', 1.5)
  ctx.setLineDash([])
  const metres = recordH.toLocaleString(localeTag(world.language))
  const label = `${world.L('Seu recorde', 'Your best', 'Tu récord')}: ${metres} m`
  if (view.pixel) {
    const pen = new Pen(ctx, true)
    drawPixelText(pen, label, 6 + pixelTextWidth(pen, label) / 2, y - 5, ['#ff5fb8'])
    return
  }
  ctx.font = recordFont
  ctx.textAlign = 'left'
  ctx.fillStyle = '#ff5fb8'
  ctx.fillText(label, 6, y - 4)
}

const labels = new Map<string, string>()

/** Returns the text without emoji, which look different on every device. */
export function popupLabel(text: string): string {
  const known = labels.get(text)
  if (known !== undefined) return known
  const label = text
    .replace(/\p{Extended_Pictographic}|\u2605|\uFE0F|\u200D/gu, '')
    .replace(/\s+/g, ' ')
    .trim()
  if (labels.size > 200) labels.clear()
  labels.set(text, label)
  return label
}

/** Matches the decimal separator in "+1.5s FEVER", to replace it with a comma in Portuguese and Spanish. */
const secondsDecimalPoint = /\.(?=\ds\b)/

/** Draws the short messages that rise from the place where something happened. */
export function drawPopups(frame: Frame): void {
  const { world, view, ctx } = frame
  // Returns early, because setting the canvas font is slow.
  if (world.popups.length === 0) return
  const pen = new Pen(ctx, view.pixel, view.time)
  const lineHeight = 18 * (view.pixel ? textScale(pen, view.width) : 1)
  ctx.save()
  ctx.textAlign = 'center'
  ctx.font = popupFont
  for (const popup of world.popups) {
    const { t, text, color } = popup
    const label = popupLabel(world.language === 'en' ? text : text.replace(secondsDecimalPoint, ','))
    if (!label) continue
    if (!positions.has(popup)) {
      positions.set(popup, findFreePosition(frame, popup, textWidth(frame, pen, label), lineHeight))
    }
    pen.opacity = 2 * t
    const { y, width } = positions.get(popup)!
    const top = y + view.cameraOffset - riseOf(popup)
    const x = middleOf(popup, width, view)
    const hasLightRim = isDark(color, view)
    if (color === 'iris') drawRainbowLabel(frame, pen, label, x, top)
    else if (view.pixel) drawPixelText(pen, label, x, top, [color], hasLightRim ? '#ffffff' : undefined)
    else drawLabel(ctx, label, x, top, color, hasLightRim)
  }
  ctx.restore()
}

/**
 * Each message's starting height and its width. All messages rise at the same speed, so messages that start apart never
 * overlap.
 */
const positions = new WeakMap<Popup, { y: number; width: number }>()

/** Returns where a message starts: at its own position, or below any messages that it would overlap. */
function findFreePosition({ world, view }: Frame, popup: Popup, width: number, lineHeight: number) {
  const x = middleOf(popup, width, view)
  let { y } = popup
  for (const other of world.popups) {
    const place = positions.get(other)
    if (!place || Math.abs(x - middleOf(other, place.width, view)) >= (width + place.width) / 2) continue
    const top = place.y - riseOf(other) + riseOf(popup)
    if (Math.abs(y - top) < lineHeight) y = top + lineHeight
  }
  return { y, width }
}

/** Returns the middle of a message. Those about platforms at the walls are moved into the view. */
function middleOf({ x }: Popup, width: number, view: View): number {
  return clamp(x, width / 2 + 3, view.width - width / 2 - 3)
}

function riseOf({ t }: Popup): number {
  return 30 * (1 - t)
}

function textWidth({ view, ctx }: Frame, pen: Pen, label: string): number {
  return view.pixel ? pixelTextWidth(pen, label) : ctx.measureText(label).width
}

/** Above this altitude the sky is dark even by day. */
const darkSkyAltitude = 1400

/** Returns whether a colour is too dark to be readable without a light outline. Against a dark sky most colours are. */
function isDark(colour: string, { night, altitude }: View): boolean {
  const rgb = Number.parseInt(colour.slice(1), 16)
  const brightness = (0.3 * (rgb >> 16) + 0.59 * ((rgb >> 8) & 255) + 0.11 * (rgb & 255)) / 255
  return brightness < (night || altitude > darkSkyAltitude ? 0.61 : 0.1)
}

function drawLabel(
  ctx: CanvasRenderingContext2D,
  label: string,
  x: number,
  y: number,
  colour: string,
  hasLightRim: boolean,
): void {
  ctx.fillStyle = hasLightRim ? 'rgba(255,255,255,.9)' : 'rgba(10,14,30,.85)'
  ctx.fillText(label, x + 1.5, y + 1.5)
  if (hasLightRim) outline(ctx, label, x, y, 'rgba(255,255,255,.85)')
  ctx.fillStyle = colour
  ctx.fillText(label, x, y)
}

function outline(ctx: CanvasRenderingContext2D, label: string, x: number, y: number, colour: string): void {
  ctx.lineWidth = 2
  ctx.lineJoin = 'round'
  ctx.strokeStyle = colour
  ctx.strokeText(label, x, y)
}

const IRIS_COLOURS = ['#ff3b3b', '#ff8a1f', '#ffd93a', '#3fdc5a', '#2fa8ff', '#5b5cff', '#b04dff'] as const

/** Draws a message with rainbow colours running through its letters, and sparkles around it. */
function drawRainbowLabel({ world, view, ctx }: Frame, pen: Pen, label: string, x: number, y: number): void {
  const seconds = world.reducedMotion ? 0 : performance.now() / 1000
  const phase = (seconds / 0.9) % 1
  const colourAt = (index: number) => IRIS_COLOURS[Math.floor(index) % IRIS_COLOURS.length]!
  let width: number
  if (view.pixel) {
    width = pixelTextWidth(pen, label)
    const first = Math.floor(7 * phase)
    drawPixelText(pen, label, x, y, [...IRIS_COLOURS.slice(first), ...IRIS_COLOURS.slice(0, first)])
  } else {
    width = ctx.measureText(label).width
    ctx.fillStyle = 'rgba(10,14,30,.85)'
    ctx.fillText(label, x + 1.5, y + 1.5)
    outline(ctx, label, x, y, 'rgba(255,255,255,.9)')
    const left = x - width / 2
    const rainbow = ctx.createLinearGradient(left - width * phase, 0, left + width * (2 - phase), 0)
    for (let stop = 0; stop <= 14; stop += 1) rainbow.addColorStop(stop / 14, colourAt(stop))
    ctx.fillStyle = rainbow
    ctx.fillText(label, x, y)
  }
  if (world.lite) return
  for (let sparkle = 0; sparkle < 8; sparkle += 1) {
    const angle = 0.785 * sparkle + 1.3 * seconds
    const ray = 2 + 2.5 * (0.5 + 0.5 * Math.sin(7 * seconds + 1.9 * sparkle))
    const placeX = x + (width / 2 + 10) * Math.cos(angle)
    pen.twinkle(placeX, y - 5 + 15 * Math.sin(angle), 1.3 * ray, colourAt(sparkle + Math.floor(4 * seconds)))
  }
}

/** Draws the warning that a wave of enemies is coming. */
export function drawWaveWarning({ world, view, ctx }: Frame): void {
  const warning = world.L('ATENÇÃO', 'WARNING', '¡ATENCIÓN!')
  const wave = world.L('ONDA DE INIMIGOS', 'ENEMY WAVE', 'OLEADA DE ENEMIGOS')
  const pulse = world.reducedMotion ? 1 : 0.75 + 0.25 * Math.sin(10 * view.time)
  const pen = new Pen(ctx, view.pixel)
  const x = view.width / 2
  // Leaves room for the altitude banner, which may be shown at the same time.
  const bannerY = bannerTop + bannerOffset(world)
  if (view.pixel) {
    pen.frame(x, bannerY, textScale(pen, view.width), (localPen) =>
      drawPixelWarning(localPen, [warning, wave], bannerHeight + 32, pulse),
    )
  } else {
    // In a wide world, normal-sized text would be too small to read on a phone in landscape.
    const growth = view.width > minWorldWidth ? 1.5 : 1
    pen.frame(x, bannerY + bannerHeight, growth, (localPen) =>
      drawSmoothWarning(localPen, `${warning} · ${wave}`, 18, pulse),
    )
  }
}

function drawSmoothWarning({ ctx }: Pen, text: string, y: number, pulse: number): void {
  const { accent } = WORLD_PALETTE
  ctx.globalAlpha = pulse
  ctx.font = 'bold 11px monospace'
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const textHalf = ctx.measureText(text).width / 2
  const half = textHalf + 14
  fill(roundedBox(ctx, -half, y - 12, 2 * half, 24, 12), 'rgba(20,10,30,.72)')
  line(ctx, accent, 1.5)
  for (const side of [-1, 1]) fill(ellipse(ctx, side * (textHalf + 6), y, 2.5), accent)
  ctx.fillStyle = '#ffe9a8'
  ctx.fillText(text, 0, y + 0.5)
}

function drawPixelWarning(pen: Pen, lines: readonly string[], y: number, pulse: number): void {
  const { accent } = WORLD_PALETTE
  const ground = '#0a0514'
  const textHalf = Math.max(...lines.map((text) => pixelTextWidth(pen, text))) / 2
  const half = textHalf + 20
  pen.box(-half, y - 26, 2 * half, 52, accent)
  pen.box(2.2 - half, y - 23.8, 2 * half - 4.4, 47.6, ground)
  lines.forEach((text, row) => {
    drawPixelText(pen, text, 0, y + 20 * row, ['#ffe9a8'], ground)
  })
  pen.opacity = pulse
  for (const side of [-1, 1]) pen.blob(side * (textHalf + 10), y, 3, accent)
  pen.opacity = 1
}
