/*
 * Paints a run's result on a canvas and encodes it as PNG, in one of two layouts that supply the
 * positions and sizes. `renderPicture` works from back to front: first the backdrop, then the
 * hero, the result in the sky, the tiles and the invitation. Nearly all text passes through
 * `write`, which fits the font, hides stars if asked and paints. The steps share one context, so
 * each has to leave its opacity, shadow and clipping as it found them.
 */
import { fill, line } from '#game/art/paint/paths.ts'
import type { Appearance } from '#game/model/appearance.ts'
import type { RunStats } from '#game/world/sim/types.ts'
import type { Lang } from '#shell/languages.ts'
import { encodePng, loadFonts, loadImage } from '#shell/picture.ts'
import { displayFontFamily, fitFont, roundRectPath, textFontFamily } from './canvasTools.ts'
import { siteAddressLabel } from './challengeText.ts'
import { drawLookMedallion } from './lookSnapshot.ts'
import { drawShareBackdrop, skyColourAt } from './shareBackdrop.ts'
import { type ShareLayout, shareLayouts } from './shareLayouts.data.ts'
import { SHARE_TEXTS } from './shareTexts.data.ts'
import { drawStatIcon, type StatKind } from './statIcons.ts'
import type { SharedRun } from './useShareImages.ts'

type Context = CanvasRenderingContext2D

/** Draws the story image, 1080 × 1920, as PNG. Null if it can't be drawn. */
export function renderStoryImage(
  stats: Readonly<RunStats>,
  lang: Lang,
  place?: number | null,
  appearance?: Appearance | null,
): Promise<Blob | null> {
  return renderPicture(shareLayouts.vertical, { stats, lang, place, appearance })
}

/** Draws the wide image, 1200 × 630, as PNG. Null if it can't be drawn. */
export function renderWideImage(
  stats: Readonly<RunStats>,
  lang: Lang,
  place?: number | null,
  appearance?: Appearance | null,
): Promise<Blob | null> {
  return renderPicture(shareLayouts.horizontal, { stats, lang, place, appearance })
}

/**
 * Returns null without a 2D context. Otherwise the result is whatever `encodePng` yields.
 */
async function renderPicture(layout: ShareLayout, run: SharedRun): Promise<Blob | null> {
  const canvas = document.createElement('canvas')
  canvas.width = layout.width
  canvas.height = layout.height
  const context = canvas.getContext('2d')
  if (!context) return null
  // Has to finish before any text is measured or painted. A canvas doesn't repaint when a font
  // arrives later, and would keep the fallback font and its widths.
  await loadFonts([`800 40px ${displayFontFamily}`, `600 40px ${textFontFamily}`])

  await yieldToBrowser()
  drawShareBackdrop(context, layout.width, layout.height, layout.horizon, layout.seed)
  await yieldToBrowser()
  // Holds for all texts that follow, so each `x` in the layout is the middle of a line and not its
  // start.
  context.textAlign = 'center'
  await drawHero(context, layout, run.appearance)
  drawResult(context, layout, run)
  drawTiles(context, layout, run)
  drawInvitation(context, layout, run.lang)
  return encodePng(canvas)
}

/** Yields to the browser, so that the menu's animation continues while the pictures are painted. */
function yieldToBrowser(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve))
}

async function drawHero(context: Context, { medallion }: ShareLayout, appearance?: Appearance | null) {
  const { x, y, radius, ring, ringWidth } = medallion
  // If the hero can't be drawn, the app's icon fills the same circle. If the icon is missing too,
  // only the ring below remains.
  if (!drawLookMedallion(context, x, y, radius, appearance)) {
    const icon = await loadImage('/icon-192.png')
    context.save()
    // The clipping ends with `restore`. Without that, everything drawn later would be confined to
    // the circle.
    circle(context, x, y, radius).clip()
    if (icon) context.drawImage(icon, x - radius, y - radius, 2 * radius, 2 * radius)
    context.restore()
  }
  context.save()
  context.shadowColor = '#5eead4'
  context.shadowBlur = radius / 2
  line(circle(context, x, y, ring), '#5eead4', ringWidth)
  context.restore()
}

/**
 * Starts a new path and returns the context, so that the caller can clip, fill or outline it
 * directly.
 */
function circle(context: Context, x: number, y: number, radius: number): Context {
  context.beginPath()
  context.arc(x, y, radius, 0, 2 * Math.PI)
  return context
}

interface TextStyle {
  weight?: number
  family?: string
  colour?: string | CanvasGradient
  opacity?: number
  maxWidth?: number
  /** The sky's colour behind the text. If set, stars close to the text are painted over with it. */
  sky?: string
}

function write(
  context: Context,
  text: string,
  { x, y, size }: { x: number; y: number; size: number },
  {
    weight = 800,
    family,
    colour = '#ffffff',
    opacity = 1,
    maxWidth = Number.POSITIVE_INFINITY,
    sky,
  }: TextStyle = {},
): void {
  // Comes first, because it sets the font that both the hiding of stars and the final text use.
  fitFont(context, text, weight, size, maxWidth, family)
  if (sky) hideStars(context, text, x, y, sky)
  context.fillStyle = colour
  context.globalAlpha = opacity
  context.fillText(text, x, y)
  // Later drawing relies on full opacity.
  context.globalAlpha = 1
}

/** Hides the stars around a text. Beside a letter, a star looks like a full stop. */
function hideStars(context: Context, text: string, x: number, y: number, sky: string): void {
  context.save()
  // Stroke and shadow both have the sky's colour. The stroke reaches 8 pixels beyond the letters'
  // edges, and the blurred shadow softens its border, so no hard outline shows against the
  // gradient.
  context.shadowColor = context.strokeStyle = sky
  context.shadowBlur = 16
  context.lineWidth = 16
  context.lineJoin = 'round'
  context.globalAlpha = 0.75
  context.strokeText(text, x, y)
  context.restore()
}

function drawResult(context: Context, layout: ShareLayout, { stats, lang }: SharedRun): void {
  const { brand, maker, title, climb, score, card } = layout
  const texts = SHARE_TEXTS[lang]
  const writeInSky = (text: string, line: ShareLayout['title'], writing: TextStyle = {}) => {
    // Samples the sky near the middle of the letters, since `y` is their baseline. For example,
    // with `y` 300, size 90 and horizon 900, the height is (300 − 30) / 900 = 0.3.
    const sky = skyColourAt((line.y - line.size / 3) / layout.horizon)
    write(context, text, line, { ...writing, sky, maxWidth: card.width })
  }
  writeInSky('Zorbo Climb', brand)
  writeInSky('by ZorboTest', maker, { weight: 500, family: textFontFamily, opacity: 0.75 })
  writeInSky(texts.title, title, { weight: 600, family: textFontFamily })
  // The gradient uses the canvas's coordinates, not the text's, so its ends have to move along
  // with the line `climb`.
  const gold = context.createLinearGradient(0, climb.gradient[0], 0, climb.gradient[1])
  gold.addColorStop(0, '#ffd27a')
  gold.addColorStop(1, '#ff8a3d')
  writeInSky(`${stats.height.toLocaleString(lang)} m`, climb, { weight: 900, colour: gold })
  writeInSky(`${stats.score.toLocaleString(lang)} ${texts.score}`, score, { colour: '#5eead4' })
}

function drawTiles(context: Context, { tiles }: ShareLayout, run: SharedRun): void {
  const entries = tilesOf(run)
  // There are five tiles if the run has a place and four if not, and each case has its own sizes.
  const { width, gap, value, label } = entries.length === 5 ? tiles.five : tiles.four
  // Centres the row on `tiles.x`. Five tiles of 100 with gaps of 10 take 5 × 110 − 10 = 540, so
  // the first starts 270 to the left.
  const first = tiles.x - (entries.length * (width + gap) - gap) / 2
  for (const [index, entry] of entries.entries()) {
    const left = first + index * (width + gap)
    const x = left + width / 2
    // Both fills and the outline use this one path, so no other path may be started between them.
    const tile = roundRectPath(context, left, tiles.y, width, tiles.height, tiles.radius)
    // Draws a dark layer first, so that no stars shine through the labels.
    fill(tile, 'rgba(29,13,66,0.62)')
    fill(tile, 'rgba(255,255,255,0.1)')
    line(tile, 'rgba(94,234,212,0.45)', tiles.outline)
    drawStatIcon(context, entry.kind, x, tiles.icon.y, tiles.icon.size)
    // Long values shrink, down to the smallest font size, to keep 14 pixels free on either side.
    write(context, entry.value, { x, y: tiles.value.y, size: value }, { maxWidth: width - 28 })
    // A layout without a position or size for labels shows just the icon and the value.
    if (!tiles.label || !label) continue
    const small = { weight: 600, family: textFontFamily, opacity: 0.8, maxWidth: width - 24 }
    write(context, entry.label, { x, y: tiles.label.y, size: label }, small)
  }
}

/**
 * Lists the tiles from left to right. The trophy is left out if the place is null, undefined or 0.
 */
function tilesOf({ stats, lang, place }: SharedRun): { kind: StatKind; value: string; label: string }[] {
  const texts = SHARE_TEXTS[lang]
  return [
    { kind: 'carrot', value: String(stats.carrots), label: texts.carrots },
    { kind: 'star', value: String(stats.perfects), label: texts.perfect },
    { kind: 'clock', value: formatRunTime(stats.time), label: texts.time },
    { kind: 'platform', value: String(stats.platforms), label: texts.platforms },
    ...(place ? [{ kind: 'trophy' as const, value: `#${place}`, label: texts.rank }] : []),
  ]
}

/** Formats a number of seconds as a duration, such as "42s" or "1m 05s". */
export function formatRunTime(seconds: number): string {
  // Drops the fraction first, so 59.9 gives "59s" and not "60s". 75 gives 1 minute and the rest
  // 15, padded to two digits. Hours aren't split off: 3600 gives "60m 00s".
  const whole = Math.floor(seconds)
  if (whole < 60) return `${whole}s`
  return `${Math.floor(whole / 60)}m ${String(whole % 60).padStart(2, '0')}s`
}

function drawInvitation(context: Context, { card, dare, play, address }: ShareLayout, lang: Lang): void {
  const texts = SHARE_TEXTS[lang]
  fill(roundRectPath(context, card.x, card.y, card.width, card.height, card.radius), 'rgba(7,11,36,0.72)')
  // Leaves 30 pixels free at each side of the card.
  const maxWidth = card.width - 60
  write(context, texts.dare, dare, { maxWidth })
  write(context, texts.play, play, { weight: 500, family: textFontFamily, opacity: 0.85 })
  write(context, siteAddressLabel(), address, { colour: '#ffb067', maxWidth })
}
