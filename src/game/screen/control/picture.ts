import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { clamp } from '#game/model/numbers.ts'
import { gateFlag } from '#game/model/performance.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { scanlinePeriod } from '#game/model/settings/scanlines.ts'
import { gpuFiltersAvailable } from '#game/world/draw/paletteFilter.ts'
import { minWorldWidth } from '#game/world/sim/worldOps.ts'
import { isDarkTheme } from '#shell/theme.ts'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import { shownFormat } from './visibleParts.ts'

/** Maximum width of text in the middle of the canvas, in world units. */
const maxTextWidth = 336

/** Resizes and draws the game's canvases. */
export class Picture {
  /** Maximum device pixels per CSS pixel. The automatic quality lowers it on slow devices. */
  pixelRatioCap = 2
  /** Incremented whenever sizes may have changed, so that the lobby knows when to reposition its elements. */
  layouts = 0

  private readonly game: GameController
  private readonly elements: GameElements
  /** In landscape format, the world's visible height in world units. The world's width is calculated from it. */
  private widenedHeight = 520
  /** Where the playfield lies within the scenery around it. Null without scenery. */
  private scenery: { scale: number; gameHeight: number; gameTop: number } | null = null
  private isSceneryDue = false
  /** The sizes and settings after the last resize, to detect changes. */
  private lastFit = ''
  /** Alternates with every frame: during a climb, the scenery is only drawn every other frame. */
  private isOdd = false

  constructor(game: GameController, elements: GameElements) {
    this.game = game
    this.elements = elements
  }

  /** Resizes every canvas to match its size on the page, and sets the world's width. */
  fit(): void {
    const canvas = this.elements.canvas.current
    if (!canvas) return
    const inline = { width: canvas.style.width, height: canvas.style.height }
    // Removes the inline size set by the last call, to measure the size that the stylesheet gives the canvas.
    canvas.style.width = ''
    canvas.style.height = ''
    const { width, height } = canvas.getBoundingClientRect()
    if (width < 2 || height < 2) {
      Object.assign(canvas.style, inline)
      return
    }
    const { world } = this.game
    const { settings } = this.game.view()
    world.lite = settings.performance
    world.setWorldWidth(this.worldWidth(width, height))
    const pixelsPerUnit = width / world.worldWidth
    world.controlsBottom = controlsBottom(width, height, pixelsPerUnit) / pixelsPerUnit
    if (isPixelFx(settings.style)) this.fitPixelArtCanvas(canvas, width, height)
    else resize(canvas, width * this.ratio(height), height * this.ratio(height))
    this.fitScenery(canvas)
    this.layouts += 1
    // The first call doesn't draw, because the lobby draws its first frame right afterwards.
    if (this.hasChanged(canvas) && this.layouts > 1) this.draw()
  }

  /** Returns whether sizes or settings have changed since the last call. Browsers report each change several times. */
  private hasChanged(canvas: HTMLCanvasElement): boolean {
    const { width, height, style } = canvas
    const { settings } = this.game.view()
    const { worldWidth } = this.game.world
    const fitted = JSON.stringify([
      width,
      height,
      style.width,
      style.height,
      worldWidth,
      this.scenery,
      settings,
    ])
    if (fitted === this.lastFit) return false
    this.lastFit = fitted
    return true
  }

  draw(): void {
    const { world, pose } = this.game
    const { canvas, backdrop } = this.elements
    // Nothing can be drawn before `fit` has set the canvas's size.
    if (!canvas.current || !this.lastFit) return
    const isDark = isDarkTheme()
    world.pixel = isPixelFx(this.game.view().settings.style)
    this.isOdd = !this.isOdd
    const scenery = backdrop.current && this.scenery
    if (scenery && (this.isSceneryDue || pose || !this.isOdd)) {
      this.isSceneryDue = false
      const { scale, gameHeight, gameTop } = scenery
      this.paint(backdrop.current!, (context, { width, height }) =>
        world.drawBackdrop(context, width, height, scale, gameHeight, gameTop, isDark, 0, pose),
      )
    }
    world.bgReuse = !pose && this.isOdd
    this.paint(canvas.current, (context, { width, height }) =>
      world.draw(context, width, height, isDark, scenery !== null, pose),
    )
  }

  private paint(
    canvas: HTMLCanvasElement,
    draw: (context: CanvasRenderingContext2D, canvas: HTMLCanvasElement) => void,
  ): void {
    const { pixel } = this.game.world
    // Without GPU filters, pixel art reads the pixels of every frame. Browsers apply `willReadFrequently` only in a
    // canvas's first `getContext`.
    const context = canvas.getContext('2d', { willReadFrequently: pixel && !gpuFiltersAvailable() })
    if (!context) return
    context.imageSmoothingEnabled = !pixel
    draw(context, canvas)
    if (!pixel) return
    context.setTransform(1, 0, 0, 1, 0, 0)
    applyRetroFilter(context, canvas.width, canvas.height, this.game.view().settings.style === 'crt')
  }

  private ratio(height: number): number {
    const { resolution, performance } = this.game.view().settings
    const maxRatio = resolution === 'auto' ? this.pixelRatioCap : Number(resolution) / Math.max(1, height)
    const ratio = Math.min(maxRatio, devicePixelRatio || 1)
    return performance ? Math.min(1, ratio) : ratio
  }

  private worldWidth(width: number, height: number): number {
    const state = this.game.view()
    if (state.isFullScreen ? shownFormat(state) === 'vertical' : width <= height) return minWorldWidth
    const { world } = this.game
    if (world.worldWidth === minWorldWidth) {
      this.widenedHeight = height < 560 ? 640 : clamp(world.viewHeight, 450, 650)
    }
    return Math.max(minWorldWidth, (width / height) * this.widenedHeight)
  }

  /** Sizes the canvas so that each of its pixels covers the same whole number of device pixels, as pixel art needs. */
  private fitPixelArtCanvas(canvas: HTMLCanvasElement, width: number, height: number): void {
    const ratio = devicePixelRatio || 1
    const cell = scanlinePeriod((width * ratio * minWorldWidth) / this.game.world.worldWidth)
    resize(canvas, Math.floor((width * ratio) / cell), Math.floor((height * ratio) / cell))
    canvas.style.width = `${(canvas.width * cell) / ratio}px`
    canvas.style.height = `${(canvas.height * cell) / ratio}px`
  }

  /** Resizes the scenery. It is only visible in full screen, where the playfield leaves room beside it. */
  private fitScenery(canvas: HTMLCanvasElement): void {
    const { section, backdrop } = this.elements
    const { isFullScreen, settings } = this.game.view()
    const { edges, performance, edgesForced } = settings
    this.scenery = null
    const scenery = backdrop.current
    if (!scenery) return
    const box = canvas.getBoundingClientRect()
    const hasRoom = (section.current?.clientWidth ?? 0) > box.width + 8
    if (!isFullScreen || !hasRoom || !gateFlag(edges, performance, edgesForced)) {
      resize(scenery, 1, 1)
      return
    }
    const backdropBox = scenery.getBoundingClientRect()
    const ratio = canvas.width / box.width
    resize(scenery, backdropBox.width * ratio, backdropBox.height * ratio)
    this.scenery = {
      scale: canvas.width / this.game.world.worldWidth,
      gameHeight: canvas.height,
      gameTop: (box.top - backdropBox.top) * ratio,
    }
    this.isSceneryDue = true
  }
}

/**
 * Returns the bottom edge of the controls at the top, in CSS pixels, so that text can be placed below them. The
 * controls are the score and, if the game area is narrow, the buttons below it. On a phone in landscape, the score is a
 * single line.
 */
function controlsBottom(fieldWidth: number, fieldHeight: number, pixelsPerUnit: number): number {
  if (fieldHeight < 480 && fieldWidth > 1.4 * fieldHeight) return 52
  const spaceBeside = (fieldWidth - maxTextWidth * pixelsPerUnit) / 2
  return spaceBeside > 60 ? 80 : 124
}

/** Resizes a canvas only if necessary, because resizing clears it. */
function resize(canvas: HTMLCanvasElement, width: number, height: number): void {
  const wanted = { width: Math.max(1, Math.round(width)), height: Math.max(1, Math.round(height)) }
  if (canvas.width !== wanted.width || canvas.height !== wanted.height) Object.assign(canvas, wanted)
}
