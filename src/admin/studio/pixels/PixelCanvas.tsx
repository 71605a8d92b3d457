import { type PointerEvent, useLayoutEffect, useRef } from 'react'
import { beginsStroke, drawingCanvasProps } from '#admin/studio/drawingCanvas.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { canvasSide, type EditorFrame, heroLeft, heroTop, isOnCanvas, type Layer } from './editorFrames.ts'
import type { Cell } from './tools.ts'

/** The width and height of a cell on the canvas, in pixels. */
const CELL_PX = 9
const side = canvasSide * CELL_PX
const inactiveLayerOpacity = 0.55
const onionOpacity = 0.18
/** The column of the hero's centre line and the row of the ground under his feet. */
const centre = { column: 32, row: 57 }

interface PixelCanvasProps {
  frame: EditorFrame
  /** The previous frame, shown faintly as a guide. */
  previous?: EditorFrame
  activeLayer: keyof EditorFrame
  reference: Layer
  /** From 0 to 1. */
  referenceOpacity: number
  hasGrid: boolean
  /**
   * Called when a cell is pressed, and for each cell that the pointer then enters, also beyond the canvas. `from` is the
   * previous cell.
   */
  onStroke: (cell: Cell, from: Cell | null) => void
}

export function PixelCanvas(props: PixelCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  /** The pointer that started the stroke, and its last cell. Other pointers are ignored. */
  const stroke = useRef<{ pointer: number; last: Cell } | null>(null)
  useLayoutEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (ctx) drawCanvas(ctx, props)
  })

  function cellAt(event: PointerEvent): Cell {
    const { left, top, width, height } = canvas.current!.getBoundingClientRect()
    const column = Math.floor(((event.clientX - left) / width) * canvasSide)
    const row = Math.floor(((event.clientY - top) / height) * canvasSide)
    return [column, row]
  }
  function startStroke(event: PointerEvent) {
    const cell = cellAt(event)
    if (!beginsStroke(event) || stroke.current || !isOnCanvas(...cell)) return
    event.currentTarget.setPointerCapture(event.pointerId)
    stroke.current = { pointer: event.pointerId, last: cell }
    props.onStroke(cell, null)
  }
  function continueStroke(event: PointerEvent) {
    if (stroke.current?.pointer !== event.pointerId) return
    const cell = cellAt(event)
    const { last } = stroke.current
    stroke.current.last = cell
    if (cell[0] !== last[0] || cell[1] !== last[1]) props.onStroke(cell, last)
  }
  function endStroke(event: PointerEvent) {
    if (stroke.current?.pointer === event.pointerId) stroke.current = null
  }
  return (
    <canvas
      ref={canvas}
      width={side}
      height={side}
      role="img"
      aria-label="Tela de desenho 64 por 64"
      // Limit the size by the window's height, so that the whole canvas fits below the sticky bars.
      className="w-full max-w-[clamp(20rem,calc(100dvh-9.5rem),36rem)] cursor-crosshair touch-none rounded-xl border [image-rendering:pixelated]"
      onPointerDown={startStroke}
      onPointerMove={continueStroke}
      onPointerUp={endStroke}
      onPointerCancel={endStroke}
      {...drawingCanvasProps}
    />
  )
}

function drawCanvas(ctx: CanvasRenderingContext2D, props: PixelCanvasProps): void {
  const { frame, previous, activeLayer, reference, referenceOpacity, hasGrid } = props
  const layerOpacity = (layer: keyof EditorFrame) => (layer === activeLayer ? 1 : inactiveLayerOpacity)
  ctx.globalAlpha = 1
  for (let row = 0; row < canvasSide; row += 1) {
    for (let column = 0; column < canvasSide; column += 1) {
      ctx.fillStyle = (column + row) % 2 ? '#eceff3' : '#f7f8fa'
      ctx.fillRect(column * CELL_PX, row * CELL_PX, CELL_PX, CELL_PX)
    }
  }
  drawLayer(ctx, frame.back, layerOpacity('back'))
  drawLayer(ctx, reference, referenceOpacity)
  drawLayer(ctx, frame.front, layerOpacity('front'))
  if (previous) {
    drawLayer(ctx, previous.back, onionOpacity)
    drawLayer(ctx, previous.front, onionOpacity)
  }
  ctx.lineWidth = 1
  if (hasGrid) drawGrid(ctx)
  ctx.strokeStyle = 'rgba(40,110,220,.55)'
  ctx.setLineDash([4, 4])
  ctx.strokeRect(heroLeft * CELL_PX, heroTop * CELL_PX, spriteWidth * CELL_PX, spriteHeight * CELL_PX)
  ctx.setLineDash([])
  ctx.strokeStyle = 'rgba(220,40,60,.55)'
  drawLines(ctx, [centre.column * CELL_PX], [centre.row * CELL_PX])
}

export function drawLayer(ctx: CanvasRenderingContext2D, layer: Layer, opacity = 1, cell = CELL_PX): void {
  if (opacity === 0) return
  ctx.globalAlpha = opacity
  for (const [index, colour] of layer.entries()) {
    if (!colour) continue
    ctx.fillStyle = colour
    ctx.fillRect((index % canvasSide) * cell, Math.floor(index / canvasSide) * cell, cell, cell)
  }
  ctx.globalAlpha = 1
}

function drawGrid(ctx: CanvasRenderingContext2D): void {
  ctx.strokeStyle = 'rgba(0,0,0,.07)'
  const lines = Array.from({ length: canvasSide + 1 }, (_, line) => line * CELL_PX)
  drawLines(ctx, lines, lines)
}

function drawLines(ctx: CanvasRenderingContext2D, columns: readonly number[], rows: readonly number[]): void {
  ctx.beginPath()
  for (const x of columns) {
    ctx.moveTo(x, 0)
    ctx.lineTo(x, side)
  }
  for (const y of rows) {
    ctx.moveTo(0, y)
    ctx.lineTo(side, y)
  }
  ctx.stroke()
}
