import { useLayoutEffect, useRef, useState } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { NumberInput } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { StepButton } from '#admin/studio/Step.tsx'
import type { ElementShape } from '#game/model/custom/elements.ts'
import { sameContent } from '#shell/sameJson.ts'
import { VectorBoard } from './VectorBoard.tsx'

const kindLabels = { rect: 'Retângulo', path: 'Curva', ellipse: 'Elipse' } as const

/** Edits the shapes of an element's drawing. Every change can be undone. */
export function VectorDrawing({
  shapes,
  onChange,
  color,
  onColor,
  onPixel,
}: {
  shapes: readonly ElementShape[]
  onChange: (shapes: readonly ElementShape[]) => void
  color: string
  onColor: (color: string) => void
  onPixel: () => void
}) {
  const [selected, select] = useState(0)
  const [history, setHistory] = useState<readonly (readonly ElementShape[])[]>([])
  /** The index of the shape whose colour is being chosen. Trying several colours on it is one undo step. */
  const recolouredIndex = useRef<number>(undefined)
  /** The last rendered shapes. Undefined while a change made in this editor waits to be rendered. */
  const lastRendered = useRef<readonly ElementShape[]>(undefined)
  const shape = shapes[selected]

  // Clear the undo history when saving or refreshing loads another operator's shapes. Otherwise, undo would overwrite
  // them.
  useLayoutEffect(() => {
    const isExternalChange = lastRendered.current && !sameContent(shapes, lastRendered.current)
    lastRendered.current = shapes
    if (!isExternalChange) return
    recolouredIndex.current = undefined
    setHistory([])
  }, [shapes])

  function replaceHistory(steps: readonly (readonly ElementShape[])[]) {
    recolouredIndex.current = undefined
    setHistory(steps)
  }
  function change(changed: readonly ElementShape[]) {
    lastRendered.current = undefined
    onChange(changed)
  }
  /** Changes the shapes, as a new undo step. */
  function edit(changed: readonly ElementShape[], next = selected) {
    replaceHistory([...history.slice(-39), shapes])
    change(changed)
    select(next)
  }
  const editShape = (changes: Partial<ElementShape>) =>
    shape && edit(shapes.with(selected, { ...shape, ...changes }))
  function recolour(fill: string) {
    if (!shape) return
    if (recolouredIndex.current === selected) change(shapes.with(selected, { ...shape, fill }))
    else editShape({ fill })
    recolouredIndex.current = selected
    onColor(fill)
  }
  const swap = (other: number) =>
    shape && edit(shapes.with(selected, shapes[other]!).with(other, shape), other)
  const append = (kind: 'rect' | 'ellipse') =>
    edit([...shapes, { kind, x: 7, y: 12, w: 20, h: 20, fill: color }], shapes.length)
  return (
    <div className="grid grid-cols-1 items-start gap-4 md:grid-cols-[340px_minmax(0,1fr)] xl:grid-cols-1">
      <VectorBoard
        shapes={shapes}
        selected={selected}
        select={select}
        change={change}
        color={color}
        history={history}
        onHistory={replaceHistory}
      />
      <div ref={keepFocusInList} className="grid grid-cols-1 gap-3">
        <div className="flex flex-wrap items-center gap-2">
          <ColourInput label="Cor do desenho" value={color} onChange={onColor} />
          <StepButton onClick={onPixel}>Editar Pixel Art</StepButton>
          <StepButton data-quick-presses="one" onClick={() => append('rect')}>
            Retângulo
          </StepButton>
          <StepButton data-quick-presses="one" onClick={() => append('ellipse')}>
            Elipse
          </StepButton>
        </div>
        <div className="flex flex-wrap gap-1.5">
          {shapes.map(({ kind }, index) => (
            <ChoiceButton key={index} chosen={index === selected} onClick={() => select(index)}>
              {index + 1} · {kindLabels[kind]}
            </ChoiceButton>
          ))}
        </div>
        {shape && (
          <div className="flex flex-wrap items-center gap-2">
            {(['x', 'y', 'w', 'h'] as const).map((key) => (
              <label key={key} className="flex items-center gap-1.5">
                {key}
                <NumberInput
                  aria-label={`Forma ${key}`}
                  className="max-w-20"
                  value={Math.round(shape[key] * 100) / 100}
                  onChange={(typed) => editShape({ [key]: typed })}
                />
              </label>
            ))}
            <ColourInput label="Cor da forma" value={shape.fill} onChange={recolour} />
            <StepButton disabled={selected === shapes.length - 1} onClick={() => swap(selected + 1)}>
              Subir camada
            </StepButton>
            <StepButton disabled={selected === 0} onClick={() => swap(selected - 1)}>
              Descer camada
            </StepButton>
            <StepButton data-quick-presses="one" onClick={() => edit(shapes.toSpliced(selected, 1), 0)}>
              Excluir forma
            </StepButton>
          </div>
        )}
      </div>
    </div>
  )
}

function ColourInput({
  label,
  value,
  onChange,
}: {
  label: string
  value: string
  onChange: (colour: string) => void
}) {
  return (
    <label className="flex items-center gap-2 text-sm">
      {label}
      <input
        type="color"
        className="size-10 rounded-lg border bg-card p-1"
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </label>
  )
}
