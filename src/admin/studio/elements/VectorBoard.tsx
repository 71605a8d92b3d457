import { Circle, MousePointer2, PenLine, Square, Undo2 } from 'lucide-react'
import { type PointerEvent, useLayoutEffect, useRef, useState } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { CheckField, NumberInput } from '#admin/kit/fields.tsx'
import { beginsStroke, drawingCanvasProps } from '#admin/studio/drawingCanvas.ts'
import { drawCustomShapes } from '#game/art/paint/elementArt.ts'
import type { ElementShape, Point } from '#game/model/custom/elements.ts'
import { clamp } from '#game/model/numbers.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { keysOf } from '#shell/keysOf.ts'
import { Button } from '#shell/kit/Button.tsx'

const pixelsPerUnit = 10
const maxPoints = 200
const maxUndoSteps = 40
/** How close to one of a curve's points a press must be to select the curve, in canvas units. */
const selectDistance = 3

const modes = {
  select: { label: 'Selecionar e mover', icon: MousePointer2 },
  pen: { label: 'Desenhar curvas', icon: PenLine },
  rect: { label: 'Retângulo', icon: Square },
  ellipse: { label: 'Elipse', icon: Circle },
} as const
type Mode = keyof typeof modes
type Shapes = readonly ElementShape[]

interface VectorBoardProps {
  shapes: Shapes
  selected: number
  select: (index: number) => void
  change: (shapes: Shapes) => void
  color: string
  /** The undo history: the shapes before each change, newest last. If unset, the board manages the history itself. */
  history?: readonly Shapes[]
  onHistory?: (history: readonly Shapes[]) => void
}

interface Drag {
  pointer: number
  start: Point
  /** The index of the shape being moved. */
  index: number
  shapes: Shapes
  /** The shape being drawn. */
  drawnShape: ElementShape | null
}

/** A canvas for drawing, selecting and moving shapes. */
export function VectorBoard({ shapes, selected, select, change, color, ...historyProps }: VectorBoardProps) {
  const [localHistory, setLocalHistory] = useState<readonly Shapes[]>([])
  const { history = localHistory, onHistory = setLocalHistory } = historyProps
  const canvas = useRef<HTMLCanvasElement>(null)
  const drag = useRef<Drag | null>(null)
  const [mode, setMode] = useState<Mode>('pen')
  const [isFilled, setIsFilled] = useState(false)
  const [stroke, setStroke] = useState(1)
  const [drawn, setDrawn] = useState<ElementShape | null>(null)
  useLayoutEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (!ctx) return
    ctx.setTransform(pixelsPerUnit, 0, 0, pixelsPerUnit, 0, 0)
    ctx.clearRect(0, 0, spriteWidth, spriteHeight)
    drawCustomShapes(ctx, drawn ? [...shapes, drawn] : shapes)
  }, [shapes, drawn])

  function pointAt({ clientX, clientY }: PointerEvent): Point {
    const { left, top, width, height } = canvas.current!.getBoundingClientRect()
    return {
      x: clamp(((clientX - left) / width) * spriteWidth, 0, spriteWidth),
      y: clamp(((clientY - top) / height) * spriteHeight, 0, spriteHeight),
    }
  }
  function startDrag(event: PointerEvent) {
    if (!beginsStroke(event) || drag.current) return
    event.currentTarget.setPointerCapture(event.pointerId)
    const start = pointAt(event)
    const hit = mode === 'select' ? shapeIndexAt(shapes, start) : -1
    if (hit >= 0) select(hit)
    const drawnShape = mode === 'select' ? null : newShape(mode, start, color, isFilled, stroke)
    drag.current = { pointer: event.pointerId, start, index: hit >= 0 ? hit : selected, shapes, drawnShape }
    setDrawn(drawnShape)
  }
  function continueDrag(event: PointerEvent) {
    const currentDrag = drag.current
    if (currentDrag?.pointer !== event.pointerId) return
    const point = pointAt(event)
    if (currentDrag.drawnShape) {
      currentDrag.drawnShape = extendShape(currentDrag.drawnShape, currentDrag.start, point)
      return setDrawn(currentDrag.drawnShape)
    }
    const shape = currentDrag.shapes[currentDrag.index]
    if (shape) change(currentDrag.shapes.with(currentDrag.index, moveShape(shape, currentDrag.start, point)))
  }
  function endDrag(event: PointerEvent) {
    const currentDrag = drag.current
    if (currentDrag?.pointer !== event.pointerId) return
    drag.current = null
    setDrawn(null)
    // Read the shape from the drag, not from `drawn`: a quick stroke can end before its last part is rendered. Add it
    // to the latest shapes, since another operator's changes may have arrived during the stroke.
    if (currentDrag.drawnShape) {
      change([...shapes, currentDrag.drawnShape])
      select(shapes.length)
    }
    onHistory([...history.slice(1 - maxUndoSteps), currentDrag.drawnShape ? shapes : currentDrag.shapes])
  }
  function cancelDrag(event: PointerEvent) {
    if (drag.current?.pointer !== event.pointerId) return
    drag.current = null
    setDrawn(null)
  }
  function undo() {
    const before = history.at(-1)
    if (!before) return
    onHistory(history.slice(0, -1))
    change(before)
  }
  return (
    <div className="grid grid-cols-1 gap-2">
      <div className="flex flex-wrap items-center gap-2">
        {keysOf(modes).map((id) => {
          const { label, icon: Icon } = modes[id]
          return (
            <ChoiceButton
              key={id}
              size="icon"
              title={label}
              aria-label={label}
              chosen={id === mode}
              onClick={() => setMode(id)}
            >
              <Icon aria-hidden size={18} />
            </ChoiceButton>
          )
        })}
        <Button
          size="icon"
          variant="outline"
          title="Desfazer desenho"
          aria-label="Desfazer desenho"
          onClick={undo}
        >
          <Undo2 aria-hidden size={18} />
        </Button>
        {mode === 'pen' && (
          <>
            <CheckField checked={isFilled} onChange={setIsFilled}>
              Forma preenchida
            </CheckField>
            <label className="flex items-center gap-2">
              Espessura
              <NumberInput
                aria-label="Espessura do traço"
                className="max-w-20"
                value={stroke}
                onChange={(typed) => setStroke(clamp(typed, 0.2, 8))}
              />
            </label>
          </>
        )}
      </div>
      <canvas
        ref={canvas}
        width={spriteWidth * pixelsPerUnit}
        height={spriteHeight * pixelsPerUnit}
        role="img"
        aria-label="Prancheta vetorial"
        className="w-full max-w-[340px] cursor-crosshair touch-none rounded-xl border bg-white"
        // Fields report what was typed when they lose the focus. That would be too late for `startDrag`, and wouldn't
        // happen at all on touchscreens.
        onPointerDownCapture={() => (document.activeElement as HTMLElement | null)?.blur()}
        onPointerDown={startDrag}
        onPointerMove={continueDrag}
        onPointerUp={endDrag}
        onPointerCancel={cancelDrag}
        {...drawingCanvasProps}
      />
    </div>
  )
}

function newShape(
  kind: ElementShape['kind'] | 'pen',
  start: Point,
  fill: string,
  closed: boolean,
  stroke: number,
): ElementShape {
  const look = { fill, closed, stroke, w: 1, h: 1 }
  return kind === 'pen' || kind === 'path'
    ? { kind: 'path', x: 0, y: 0, points: [start], ...look }
    : { kind, ...start, ...look }
}

function extendShape(shape: ElementShape, start: Point, point: Point): ElementShape {
  if (shape.kind === 'path') return { ...shape, points: [...(shape.points ?? []), point].slice(0, maxPoints) }
  return {
    ...shape,
    x: Math.min(start.x, point.x),
    y: Math.min(start.y, point.y),
    w: Math.max(1, Math.abs(point.x - start.x)),
    h: Math.max(1, Math.abs(point.y - start.y)),
  }
}

function moveShape(shape: ElementShape, start: Point, point: Point): ElementShape {
  return {
    ...shape,
    x: clamp(shape.x + point.x - start.x, 0, spriteWidth),
    y: clamp(shape.y + point.y - start.y, 0, spriteHeight),
  }
}

/** Returns the index of the topmost shape at a point, or −1 if there is none. */
export function shapeIndexAt(shapes: Shapes, point: Point): number {
  return shapes.findLastIndex(({ kind, x, y, w, h, points = [] }) => {
    if (kind === 'path') {
      return points.some(
        (vertex) => Math.hypot(vertex.x + x - point.x, vertex.y + y - point.y) < selectDistance,
      )
    }
    return point.x >= x && point.x <= x + w && point.y >= y && point.y <= y + h
  })
}
