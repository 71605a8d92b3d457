import { useMemo, useRef } from 'react'
import type { UpdateBuilder } from '#admin/studio/builder.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { keysOf } from '#shell/keysOf.ts'
import { FileStep, FrameStep, ToolStep } from './drawingSteps.tsx'
import { canvasSide } from './editorFrames.ts'
import { PixelCanvas } from './PixelCanvas.tsx'
import type { PixelOptions } from './pixelOptions.ts'
import { referenceLayer } from './reference.ts'
import { isHeroTarget } from './targets.ts'
import { type Cell, cellsBetween, fillArea, paintCells } from './tools.ts'
import { useDrawing } from './useDrawing.ts'

const layers = { front: 'Na frente do corpo', back: 'Atrás do corpo' } as const

interface DrawingBoardProps {
  /** The target's drawing in the studio's content, or undefined if it has none. */
  stored: PixelSprite | undefined
  updateBuilder: UpdateBuilder
  target: string
  options: PixelOptions
  onOptions: (options: PixelOptions) => void
}

/** The canvas and the tools for editing one drawing. */
export function DrawingBoard({ stored, updateBuilder, target, options, onOptions }: DrawingBoardProps) {
  const drawing = useDrawing(target, stored, updateBuilder)
  const { history, frame, changeLayer } = drawing
  const reference = useMemo(() => referenceLayer(target), [target])
  /** The tool of the current stroke, and whether the stroke has already added an undo step. */
  const stroke = useRef({ tool: options.tool, hasStep: false })
  const { tool, colour, layer, showsReference, referenceOpacity, hasOnion, hasGrid, isMirrored } = options
  const choose = (changes: Partial<PixelOptions>) => onOptions({ ...options, ...changes })

  function pick([column, row]: Cell) {
    const index = row * canvasSide + column
    const found = [frame[layer], frame.front, frame.back, reference]
      .map((cells) => cells[index])
      .find(Boolean)
    choose({ tool: 'pen', ...(found && { colour: found }) })
  }
  function applyStroke(cell: Cell, from: Cell | null) {
    // Set the tool only when a stroke begins: picking a colour switches to the pen, which must not draw until the next
    // stroke.
    if (!from) stroke.current = { tool, hasStep: false }
    const { tool: strokeTool, hasStep } = stroke.current
    if (strokeTool === 'pick') return from ? undefined : pick(cell)
    if (strokeTool === 'fill') {
      if (!from) changeLayer(layer, (cells) => fillArea(cells, cell, colour))
      return
    }
    const path = from ? cellsBetween(from, cell) : [cell]
    const value = strokeTool === 'pen' ? colour : ''
    // Add only one undo step per stroke, as soon as a cell changes.
    stroke.current.hasStep =
      changeLayer(layer, (cells) => paintCells(cells, path, value, isMirrored), hasStep) || hasStep
  }
  const step = { drawing, options, choose }
  return (
    <div className="grid grid-cols-1 items-start gap-5 xl:grid-cols-[minmax(0,36rem)_minmax(18rem,1fr)] xl:grid-rows-[auto_1fr]">
      <div className="grid grid-cols-1 gap-3">
        <div role="tablist" aria-label="Camada" className="flex gap-2">
          {keysOf(layers).map((id) => (
            <button
              key={id}
              type="button"
              role="tab"
              aria-selected={id === layer}
              className="min-h-10 rounded-xl border bg-card px-3 text-sm font-semibold aria-selected:border-primary aria-selected:text-primary"
              onClick={() => choose({ layer: id })}
            >
              {layers[id]}
            </button>
          ))}
        </div>
        <PixelCanvas
          frame={frame}
          previous={hasOnion ? history.frames[history.current - 1] : undefined}
          activeLayer={layer}
          reference={reference}
          referenceOpacity={showsReference ? referenceOpacity / 100 : 0}
          hasGrid={hasGrid}
          onStroke={applyStroke}
        />
      </div>
      <div className="grid grid-cols-1 gap-3 xl:row-span-2">
        <ToolStep {...step} />
        <FrameStep {...step} reference={reference} />
        <FileStep {...step} reference={reference} target={target} />
      </div>
      {/* Placed last, so that on phones the tools are next to the canvas. */}
      <p className="text-sm text-muted xl:col-start-1 xl:row-start-2">
        Tracejado azul = corpo do Zorbo. Linha vermelha = centro e chão. A área ao redor serve para pranchas,
        asas, lanças e capas.
        {isHeroTarget(target) &&
          ' Em roupas do coelho, só a parte dentro do tracejado e da frente aparece no jogo.'}
      </p>
    </div>
  )
}
