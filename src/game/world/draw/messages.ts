import { ellipse, fill, line, polygon, roundedBox } from '#game/art/paint/paths.ts'
import type { Popup } from '#game/world/sim/types.ts'
import { localeTag } from '#shell/languages.ts'
import type { Frame } from './view.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

/** Texts that are drawn into the picture. */

let areFontsAsked = false

/** A canvas does not wait for fonts, and would write its first texts in another one. */
export function loadCanvasFonts(): void {
  if (areFontsAsked || typeof document === 'undefined') return
  areFontsAsked = true
  for (const weight of [700, 800]) document.fonts?.load(`${weight} 17px Sora`).catch(() => {})
}

/** A dashed line at the height that the player has to beat. */
export function drawRecordLine({ world, view, ctx }: Frame): void {
  const { recordH, recordPassed } = world
  if (recordH <= 0 || recordPassed) return
  const y = view.cameraOffset - 40 * recordH
  if (y <= -20 || y >= view.height + 20) return
  ctx.setLineDash([6, 5])
  line(polygon(ctx, [0, y, view.width, y], false), 'rgba(255,95,184,.8)', 1.5)
  ctx.setLineDash([])
  const label = world.L('Seu recorde', 'Your best', 'Tu récord')
  ctx.font = '800 12px Sora, sans-serif'
  ctx.textAlign = 'left'
  ctx.fillStyle = '#ff5fb8'
  ctx.fillText(`${label}: ${recordH.toLocaleString(localeTag(world.language))} m`, 6, y - 4)
}

const labels = new Map<string, string>()

/** The text without its pictographs, which a canvas draws differently on every device. */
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

/** The texts that rise from what has just happened. */
export function drawPopups(frame: Frame): void {
  const { world, view, ctx } = frame
  if (world.popups.length === 0) return
  ctx.save()
  ctx.textAlign = 'center'
  ctx.font = view.pixel ? '800 17px Sora, sans-serif' : '700 15px Sora, sans-serif'
  for (const popup of world.popups) {
    const label = popupLabel(popup.text)
    if (!label) continue
    ctx.globalAlpha = Math.min(1, 2 * popup.t)
    drawPopup(frame, popup, label, popup.y + view.cameraOffset - 30 * (1 - popup.t))
  }
  ctx.restore()
}

function drawPopup(frame: Frame, { x, color }: Popup, label: string, y: number): void {
  const { ctx } = frame
  const isBlack = color === '#111111'
  ctx.fillStyle = isBlack ? 'rgba(255,255,255,.9)' : 'rgba(10,14,30,.85)'
  ctx.fillText(label, x + 1.5, y + 1.5)
  if (isBlack || color === 'iris') {
    ctx.lineWidth = 2
    ctx.lineJoin = 'round'
    ctx.strokeStyle = isBlack ? 'rgba(255,255,255,.85)' : 'rgba(255,255,255,.9)'
    ctx.strokeText(label, x, y)
  }
  if (color === 'iris') {
    drawRainbowLabel(frame, label, x, y)
    return
  }
  ctx.fillStyle = color
  ctx.fillText(label, x, y)
}

const IRIS_COLOURS = ['#ff3b3b', '#ff8a1f', '#ffd93a', '#3fdc5a', '#2fa8ff', '#5b5cff', '#b04dff'] as const

/** The colours run through the letters, and sparkles around them. */
function drawRainbowLabel({ world, view, ctx }: Frame, label: string, x: number, y: number): void {
  const seconds = world.reducedMotion ? 0 : performance.now() / 1000
  const phase = (seconds / 0.9) % 1
  const { width } = ctx.measureText(label)
  const left = x - width / 2
  const colourAt = (index: number) => IRIS_COLOURS[Math.floor(index) % IRIS_COLOURS.length]!
  if (view.pixel) {
    ctx.textAlign = 'left'
    let before = ''
    for (const [at, letter] of [...label].entries()) {
      ctx.fillStyle = colourAt(at + 7 * phase)
      ctx.fillText(letter, left + ctx.measureText(before).width, y)
      before += letter
    }
    ctx.textAlign = 'center'
  } else {
    const rainbow = ctx.createLinearGradient(left - width * phase, 0, left + width * (2 - phase), 0)
    for (let stop = 0; stop <= 14; stop += 1) rainbow.addColorStop(stop / 14, colourAt(stop))
    ctx.fillStyle = rainbow
    ctx.fillText(label, x, y)
  }
  if (world.lite) return
  for (let sparkle = 0; sparkle < 8; sparkle += 1) {
    const angle = 0.785 * sparkle + 1.3 * seconds
    const placeX = x + (width / 2 + 10) * Math.cos(angle)
    const placeY = y - 5 + 15 * Math.sin(angle)
    const colour = colourAt(sparkle + Math.floor(4 * seconds))
    if (view.pixel) {
      ctx.fillStyle = colour
      ctx.fillRect(placeX - 3.5, placeY - 0.5, 7, 1)
      ctx.fillRect(placeX - 0.5, placeY - 3.5, 1, 7)
    } else {
      const ray = 2 + 2.5 * (0.5 + 0.5 * Math.sin(7 * seconds + 1.9 * sparkle))
      fill(fourPointStar(ctx, placeX, placeY, ray, 0.3 * ray), colour)
    }
  }
}

function fourPointStar(ctx: CanvasRenderingContext2D, x: number, y: number, ray: number, waist: number) {
  const corners: number[] = []
  for (let corner = 0; corner < 8; corner += 1) {
    const reach = corner % 2 ? waist : ray
    const angle = (corner * Math.PI) / 4
    corners.push(x + reach * Math.cos(angle), y + reach * Math.sin(angle))
  }
  return polygon(ctx, corners)
}

/** Announces the enemies that are about to come. */
export function drawWaveWarning({ world, view, ctx }: Frame): void {
  const { pixel, time, width } = view
  const { accent } = WORLD_PALETTE
  const words = [
    world.L('ATENÇÃO', 'WARNING', '¡ATENCIÓN!'),
    world.L('ONDA DE INIMIGOS', 'ENEMY WAVE', 'OLEADA DE ENEMIGOS'),
  ]
  const lines = pixel ? words : [words.join(' · ')]
  const pulse = world.reducedMotion ? 1 : 0.75 + 0.25 * Math.sin(10 * time)
  const [middle, y] = [width / 2, 150]
  ctx.save()
  ctx.font = `bold ${pixel ? 16 : 11}px monospace`
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  const textHalf = Math.max(...lines.map((text) => ctx.measureText(text).width)) / 2
  const half = textHalf + (pixel ? 20 : 14)
  const halfHeight = pixel ? 26 : 12
  ctx.globalAlpha = pixel ? 1 : pulse
  const box = roundedBox(ctx, middle - half, y - halfHeight, 2 * half, 2 * halfHeight, 12)
  fill(box, pixel ? 'rgba(10,5,20,.96)' : 'rgba(20,10,30,.72)')
  line(ctx, accent, pixel ? 2 : 1.5)
  ctx.globalAlpha = pulse
  for (const side of [-1, 1]) {
    fill(ellipse(ctx, middle + side * (textHalf + (pixel ? 10 : 6)), y, pixel ? 3 : 2.5), accent)
  }
  ctx.globalAlpha = pixel ? 1 : pulse
  ctx.fillStyle = '#ffe9a8'
  const firstLine = pixel ? y - 10 : y + 0.5
  for (const [row, text] of lines.entries()) ctx.fillText(text, middle, firstLine + 20 * row)
  ctx.restore()
}
