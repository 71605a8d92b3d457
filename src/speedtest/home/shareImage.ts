/*
 * Paints a test result onto a square canvas at fixed positions and hands the canvas to the PNG
 * encoder. The steps share one 2D context, so a font or fill stays set until the next step changes
 * it. Later steps paint over earlier ones, which is why the background comes first.
 */
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { isGradable } from '#engine/score.ts'
import { siteName } from '#shell/heads.ts'
import { type Lang, localeTag } from '#shell/languages.ts'
import { encodePng, loadFonts, loadImage } from '#shell/picture.ts'
import { resultBadge } from './diagnosis.ts'
import { scoreLabel, sharedMetrics } from './shareText.ts'

const edge = 1080
const margin = 80
const displayFontFamily = 'Sora, sans-serif'
const textFontFamily = 'Manrope, sans-serif'
/**
 * The size doesn't matter for loading a face, so the 64px title is covered by the 600 40px entry.
 * A new weight or family in the drawing needs an entry here.
 */
const faces = [`600 40px ${displayFontFamily}`, `500 40px ${textFontFamily}`, `400 28px ${textFontFamily}`]

/** Resolves with a square PNG of the result, or null if the browser can't draw or encode it. */
export async function renderShareImage(
  result: SpeedTestResult,
  verdictTitle: string,
  lang: Lang = 'pt',
): Promise<Blob | null> {
  const canvas = document.createElement('canvas')
  canvas.width = edge
  canvas.height = edge
  const context = canvas.getContext('2d')
  if (!context) return null
  // Both loads run at once but have to end before any text is drawn: a canvas keeps the pixels of
  // a fallback font even when the right one arrives later.
  const [icon] = await Promise.all([loadImage('/icon-512.png'), loadFonts(faces)])

  const background = context.createLinearGradient(0, 0, edge, edge)
  background.addColorStop(0, '#1b1f4b')
  background.addColorStop(0.6, '#3a2a78')
  background.addColorStop(1, '#0f6b8a')
  context.fillStyle = background
  context.fillRect(0, 0, edge, edge)

  const write = (text: string, x: number, y: number, font: string, opacity = 1) => {
    context.font = font
    context.fillStyle = `rgba(255,255,255,${opacity})`
    context.fillText(text, x, y)
  }
  write(siteName, margin, 130, `600 44px ${displayFontFamily}`)

  // `fillWrappedText` measures and draws with whatever is set on the context, so font and colour
  // have to be set before the call.
  context.font = `600 64px ${displayFontFamily}`
  context.fillStyle = '#ffffff'
  // Starts low enough for a full-width line not to overlap the logo.
  fillWrappedText(context, verdictTitle, margin, 330, 920, 78)

  // Four rows, with baselines at 600, 670, 740 and 810. The values start at a fixed x of 460 and
  // so form a column.
  Object.entries(sharedMetrics(result, lang)).forEach(([label, value], row) => {
    const y = 600 + row * 70
    write(label, margin, y, `500 40px ${textFontFamily}`, 0.7)
    write(value, 460, y, `500 40px ${textFontFamily}`)
  })

  const badge = isGradable(result) && resultBadge(result, lang)
  if (badge) drawBadge(context, badge)
  if (icon) drawLogo(context, icon)
  // Compared with null, so that a score of 0 is still written.
  if (result.score !== null) {
    write(`${scoreLabel[lang]}: ${result.score}/100`, margin, 940, `600 40px ${displayFontFamily}`)
  }
  const date = new Date(result.date).toLocaleString(localeTag(lang))
  write(date, margin, 1000, `400 28px ${textFontFamily}`, 0.6)

  return encodePng(canvas)
}

/** Draws text, wrapped to fit `maxWidth`. */
export function fillWrappedText(
  context: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  maxWidth: number,
  lineHeight: number,
): void {
  // Fills lines greedily. With a `maxWidth` of 920, if "a b" measures 900 and "a b c" 950, "a b"
  // is drawn and "c" starts the next line, one `lineHeight` lower.
  let line = ''
  let lineY = y
  for (const word of text.split(' ')) {
    const candidate = line ? `${line} ${word}` : word
    // Without the check for an empty line, a first word that is too wide would draw an empty line
    // above itself. Such a word isn't split and runs past `maxWidth`.
    if (line && context.measureText(candidate).width > maxWidth) {
      context.fillText(line, x, lineY)
      line = word
      lineY += lineHeight
    } else {
      line = candidate
    }
  }
  // The loop draws a line only when the next one begins, so the last is still pending here.
  context.fillText(line, x, lineY)
}

function drawBadge(context: CanvasRenderingContext2D, badge: string) {
  context.font = `600 34px ${displayFontFamily}`
  // The font has to be set before this measurement. The 56 extra pixels are 28 on either side,
  // which puts the text at 80 + 28 = 108, and a radius of half the height makes the ends round.
  roundedRectPath(context, margin, 470, context.measureText(badge).width + 56, 64, 32)
  context.fillStyle = 'rgba(255,255,255,0.16)'
  context.fill()
  context.fillStyle = '#ffffff'
  context.fillText(badge, 108, 514)
}

/**
 * Replaces the context's current path but draws nothing; the caller fills it.
 */
export function roundedRectPath(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
): void {
  context.beginPath()
  context.roundRect(x, y, width, height, radius)
}

/**
 * Paints a glowing disc of radius 106 and over it the icon, cut to radius 100, which leaves a ring
 * 6 pixels wide. Each half is wrapped in `save` and `restore`, because the score and date are
 * written afterwards and would otherwise get the shadow or be clipped away.
 */
function drawLogo(context: CanvasRenderingContext2D, icon: HTMLImageElement) {
  context.save()
  context.shadowColor = 'rgba(94,234,212,0.7)'
  context.shadowBlur = 40
  context.fillStyle = '#5eead4'
  context.beginPath()
  context.arc(900, 150, 106, 0, 2 * Math.PI)
  context.fill()
  context.restore()

  context.save()
  context.beginPath()
  context.arc(900, 150, 100, 0, 2 * Math.PI)
  context.clip()
  context.drawImage(icon, 800, 50, 200, 200)
  context.restore()
}
