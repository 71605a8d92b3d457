import { clamp } from '#game/model/rawData.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { scanlinePeriod } from '#game/model/settings/scanlines.ts'
import type { GameController } from './gameController.ts'
import type { GameParts } from './gameParts.ts'
import { drawProvisionally } from './provisionalDrawing.ts'

/** The width of the world where it has no room to widen. */
const usualWidth = 360

/** The game's canvases: how large they are, and how they are drawn. */
export class Picture {
  /** Device pixels a CSS pixel at most. The automatic quality lowers it on slow devices. */
  pixelRatioCap = 2

  private readonly game: GameController
  private readonly parts: GameParts
  /** The height of the world, in its units, that a widened world shows. */
  private widenedHeight = 520
  private context: CanvasRenderingContext2D | null = null

  constructor(game: GameController, parts: GameParts) {
    this.game = game
    this.parts = parts
  }

  /** Gives every canvas as many pixels as its place on the page shows, and the world its width. */
  fit(): void {
    const canvas = this.parts.canvas.current
    if (!canvas?.offsetParent && !canvas?.getClientRects().length) return
    const inline = { width: canvas.style.width, height: canvas.style.height }
    // The stylesheet alone says how large the picture is; else it would grow by its own size.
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
    if (isPixelFx(settings.style)) this.fitCells(canvas, width, height)
    else resize(canvas, width * this.ratio(height), height * this.ratio(height))
    this.draw()
  }

  draw(): void {
    const canvas = this.parts.canvas.current
    if (!canvas) return
    if (this.context?.canvas !== canvas) this.context = canvas.getContext('2d')
    if (!this.context) return
    const { world, pose } = this.game
    world.pixel = isPixelFx(this.game.view().settings.style)
    this.context.imageSmoothingEnabled = !world.pixel
    drawProvisionally(world, this.context, canvas.width, canvas.height, pose)
  }

  private ratio(height: number): number {
    const { resolution, performance } = this.game.view().settings
    const most = resolution === 'auto' ? this.pixelRatioCap : Number(resolution) / Math.max(1, height)
    const ratio = Math.min(most, devicePixelRatio || 1)
    return performance ? Math.min(1, ratio) : ratio
  }

  private worldWidth(width: number, height: number): number {
    const { isFullScreen, settings } = this.game.view()
    if (!isFullScreen || settings.format === 'vertical') return usualWidth
    const { world } = this.game
    if (world.worldWidth === usualWidth) {
      this.widenedHeight = height < 560 ? 640 : clamp(world.viewHeight, 450, 650)
    }
    return Math.max(usualWidth, (width / height) * this.widenedHeight)
  }

  /** In pixel art every pixel of the canvas covers the same number of the device's. */
  private fitCells(canvas: HTMLCanvasElement, width: number, height: number): void {
    const ratio = devicePixelRatio || 1
    const cell = scanlinePeriod((width * ratio * usualWidth) / this.game.world.worldWidth)
    resize(canvas, Math.floor((width * ratio) / cell), Math.floor((height * ratio) / cell))
    canvas.style.width = `${(canvas.width * cell) / ratio}px`
    canvas.style.height = `${(canvas.height * cell) / ratio}px`
  }
}

/** Setting a canvas's size empties it. */
function resize(canvas: HTMLCanvasElement, width: number, height: number): void {
  const wanted = { width: Math.max(1, Math.round(width)), height: Math.max(1, Math.round(height)) }
  if (canvas.width !== wanted.width || canvas.height !== wanted.height) Object.assign(canvas, wanted)
}
