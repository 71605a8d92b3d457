import { useLayoutEffect, useMemo, useRef, useState } from 'react'
import { isSameDocument } from '#admin/config/mergeChanges.ts'
import { downloadFile } from '#admin/kit/downloadFile.ts'
import { FileInput } from '#admin/kit/FileInput.tsx'
import { CheckField } from '#admin/kit/fields.tsx'
import type { UpdateBuilder } from '#admin/studio/builder.ts'
import { ChoiceButton, Step } from '#admin/studio/MadeList.tsx'
import type { BuilderContent } from '#game/model/live/state.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { Button } from '#shell/kit/Button.tsx'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'
import {
  canvasSide,
  type EditorFrame,
  emptyFrame,
  emptyLayer,
  type Layer,
  loadEditorFrames,
  MAX_FRAMES,
  storeEditorFrames,
} from './editorFrames.ts'
import { FramePreview } from './FramePreview.tsx'
import { amend, beginHistory, commit, type FrameHistory, redo, undo } from './frameHistory.ts'
import { PixelCanvas } from './PixelCanvas.tsx'
import { framesPicture, readPicture } from './pictureFiles.ts'
import { referenceLayer } from './reference.ts'
import { drawingTargets, isHeroTarget, shownTarget } from './targets.ts'
import { type Cell, cellsBetween, filled, painted } from './tools.ts'

const PIXEL_SWATCHES: readonly string[] = [
  ...['#ffffff', '#fff7ea', '#f7e6cc', '#e8cfab', '#cfae86', '#2e140c', '#ffb0b4', '#ff7f8f'],
  ...['#f28a2e', '#ffd23f', '#3fbf4a', '#1fa3e0', '#8a55f0', '#e8264f', '#1b1530', '#8fe3ff'],
]
const tools = { pen: 'Lápis', eraser: 'Borracha', fill: 'Balde', pick: 'Conta-gotas' } as const
type Tool = keyof typeof tools
const layers = { front: 'Na frente do corpo', back: 'Atrás do corpo' } as const
const mostFrameColours = 24

interface PixelEditorProps {
  /** What the builder holds, to read. */
  b: BuilderContent
  /** Changes it. */
  upB: UpdateBuilder
  /** What is drawn at first. */
  initialTarget: string
}

/** Draws over the hero, outfit by outfit and item by item. Every stroke is in the working copy at once. */
export function PixelEditor({ b: content, upB: updateBuilder, initialTarget }: PixelEditorProps) {
  const groups = drawingTargets(content)
  const [wanted, setWanted] = useState(initialTarget)
  const [options, setOptions] = useState(usualOptions)
  const target = shownTarget(groups, wanted)
  return (
    <div className="grid grid-cols-1 gap-4">
      <label className="grid max-w-xl gap-1 font-semibold">
        O que você vai desenhar
        <select
          className="min-h-11 rounded-xl border bg-card px-3 font-normal"
          value={target}
          onChange={(event) => setWanted(event.target.value)}
        >
          {groups.map(({ label, options }) => (
            <optgroup key={label} label={label}>
              {options.map(({ value, label: name }) => (
                <option key={value} value={value}>
                  {name}
                </option>
              ))}
            </optgroup>
          ))}
        </select>
      </label>
      <DrawingBoard
        key={target}
        stored={content.sprites?.[target]}
        updateBuilder={updateBuilder}
        target={target}
        options={options}
        onOptions={setOptions}
      />
    </div>
  )
}

/** How somebody draws. It stays the same while another target is chosen. */
interface PixelOptions {
  tool: Tool
  colour: string
  layer: keyof EditorFrame
  showsReference: boolean
  /** In percent. */
  referenceOpacity: number
  hasOnion: boolean
  hasGrid: boolean
  isMirrored: boolean
}

const usualOptions: PixelOptions = {
  tool: 'pen',
  colour: '#ff7f8f',
  layer: 'front',
  showsReference: true,
  referenceOpacity: 45,
  hasOnion: true,
  hasGrid: true,
  isMirrored: false,
}

interface DrawingBoardProps {
  /** What the builder holds for the target. */
  stored: PixelSprite | undefined
  updateBuilder: UpdateBuilder
  target: string
  options: PixelOptions
  onOptions: (options: PixelOptions) => void
}

function DrawingBoard({ stored, updateBuilder, target, options, onOptions }: DrawingBoardProps) {
  const [loaded] = useState(() => loadEditorFrames(stored))
  const [drawing] = useState(() => createObservable(beginHistory(loaded.frames)))
  const history = useObservable(drawing)
  const [fps, setFps] = useState(loaded.fps)
  const reference = useMemo(() => referenceLayer(target), [target])
  const fileChooser = useRef<HTMLInputElement>(null)
  const strokeTool = useRef(options.tool)
  /** The drawing as it was read or stored here last. */
  const known = useRef(stored)
  // Another operator's drawing may come with a publication, or with a newer copy: drawing on would bring the old one back.
  useLayoutEffect(() => {
    const isOther = stored !== known.current && !isSameDocument(stored, known.current)
    known.current = stored
    if (!isOther) return
    const newer = loadEditorFrames(stored)
    drawing.set(beginHistory(newer.frames))
    setFps(newer.fps)
  }, [stored, drawing])
  const { frames, current } = history
  const frame = frames[current]!
  const { tool, colour, layer, showsReference, referenceOpacity, hasOnion, hasGrid, isMirrored } = options

  const choose = (members: Partial<PixelOptions>) => onOptions({ ...options, ...members })
  function store(drawn: readonly EditorFrame[], speed: number) {
    const sprite = storeEditorFrames(drawn, speed)
    known.current = sprite
    updateBuilder((builder) => {
      const { [target]: _, ...others } = builder.sprites ?? {}
      Object.assign(builder, { sprites: sprite ? { ...others, [target]: sprite } : others })
    })
  }
  function take(next: FrameHistory) {
    const before = drawing.view()
    drawing.set(next)
    if (next.frames !== before.frames) store(next.frames, fps)
  }
  /** Changes a layer of the current frame, as a step of its own or as more of the last one. */
  function changeLayer(change: (cells: Layer) => Layer, { of = layer, goesOn = false } = {}) {
    // A quick pointer moves on before the last change is on the screen.
    const now = drawing.view()
    const drawn = now.frames[now.current]!
    const changed = change(drawn[of])
    if (changed === drawn[of]) return
    const next = now.frames.with(now.current, { ...drawn, [of]: changed })
    take(goesOn ? amend(now, next) : commit(now, next))
  }
  function pick([column, row]: Cell) {
    const index = row * canvasSide + column
    const found = [frame[layer], frame.front, frame.back, reference]
      .map((cells) => cells[index])
      .find(Boolean)
    choose({ tool: 'pen', ...(found && { colour: found }) })
  }
  function applyStroke(cell: Cell, from: Cell | null) {
    // Taking a colour brings the pen back, which must not draw before the pointer comes down again.
    if (!from) strokeTool.current = tool
    const held = strokeTool.current
    if (held === 'pick') return from ? undefined : pick(cell)
    if (held === 'fill') return from ? undefined : changeLayer((cells) => filled(cells, cell, colour))
    const way = from ? cellsBetween(from, cell) : [cell]
    const value = held === 'pen' ? colour : ''
    changeLayer((cells) => painted(cells, way, value, isMirrored), { goesOn: from !== null })
  }
  const addFrame = (added: EditorFrame) =>
    take(commit(history, frames.toSpliced(current + 1, 0, added), current + 1))
  function setSpeed(speed: number) {
    setFps(speed)
    if (storeEditorFrames(frames, speed)) store(frames, speed)
  }
  function clearLayer() {
    const side = layer === 'front' ? 'da frente' : 'de trás'
    if (confirm(`Apagar a camada ${side} deste quadro?`)) changeLayer(() => emptyLayer)
  }
  async function importPng(file: File) {
    const cells = await readPicture(file)
    if (cells) changeLayer(() => cells)
  }
  function exportPng() {
    const name = `zorbo-${target.replace(':', '-')}.png`
    framesPicture(frames).toBlob((picture) => picture && downloadFile(name, picture), 'image/png')
  }
  const frameColours = [...new Set([...frame.front, ...frame.back])]
    .filter(Boolean)
    .slice(0, mostFrameColours)
  return (
    <div className="grid grid-cols-1 items-start gap-5 xl:grid-cols-[minmax(0,36rem)_minmax(18rem,1fr)]">
      <div className="grid grid-cols-1 gap-3">
        <div role="tablist" aria-label="Camada" className="flex gap-2">
          {(Object.keys(layers) as (keyof EditorFrame)[]).map((id) => (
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
          previous={hasOnion ? frames[current - 1] : undefined}
          activeLayer={layer}
          reference={reference}
          referenceOpacity={showsReference ? referenceOpacity / 100 : 0}
          hasGrid={hasGrid}
          onStroke={applyStroke}
        />
        <p className="text-sm text-muted">
          Tracejado azul = corpo do Zorbo. Linha vermelha = centro e chão. A área ao redor serve para
          pranchas, asas, lanças e capas.
          {isHeroTarget(target) &&
            ' Em roupas do coelho, só a parte dentro do tracejado e da frente aparece no jogo.'}
        </p>
      </div>
      <div className="grid grid-cols-1 gap-3">
        <Step title="Ferramentas">
          {(Object.keys(tools) as Tool[]).map((id) => (
            <ChoiceButton key={id} chosen={id === tool} onClick={() => choose({ tool: id })}>
              {tools[id]}
            </ChoiceButton>
          ))}
          <ChoiceButton chosen={isMirrored} onClick={() => choose({ isMirrored: !isMirrored })}>
            Espelhar
          </ChoiceButton>
          <Button
            variant="outline"
            size="sm"
            disabled={history.undo.length === 0}
            onClick={() => take(undo(history))}
          >
            Desfazer
          </Button>
          <Button
            variant="outline"
            size="sm"
            disabled={history.redo.length === 0}
            onClick={() => take(redo(history))}
          >
            Refazer
          </Button>
          <label className="flex items-center gap-2">
            Cor
            <input
              type="color"
              className="size-10 rounded-lg border bg-card p-1"
              value={colour}
              onChange={(event) => choose({ colour: event.target.value })}
            />
          </label>
          <Swatches
            colours={PIXEL_SWATCHES}
            onChoose={(chosen) => choose({ colour: chosen, tool: tool === 'fill' ? 'fill' : 'pen' })}
          />
          {frameColours.length > 0 && (
            <>
              <p className="w-full text-sm">Cores deste quadro</p>
              <Swatches colours={frameColours} onChoose={(chosen) => choose({ colour: chosen })} />
            </>
          )}
        </Step>
        <Step title="Quadros da animação">
          <span className="w-full text-sm text-muted">
            {frames.length}/{MAX_FRAMES}
          </span>
          {frames.map((_, place) => (
            <ChoiceButton
              key={place}
              chosen={place === current}
              onClick={() => drawing.change({ current: place })}
            >
              <span className="sr-only">Quadro </span>
              {place + 1}
            </ChoiceButton>
          ))}
          <Button
            variant="outline"
            size="sm"
            aria-label="Novo quadro vazio"
            title="Novo quadro vazio"
            disabled={frames.length >= MAX_FRAMES}
            onClick={() => addFrame(emptyFrame)}
          >
            +
          </Button>
          <Button
            variant="outline"
            size="sm"
            disabled={frames.length >= MAX_FRAMES}
            onClick={() => addFrame(frame)}
          >
            Duplicar quadro
          </Button>
          <Button
            variant="outline"
            size="sm"
            disabled={frames.length < 2}
            onClick={() => take(commit(history, frames.toSpliced(current, 1), Math.max(0, current - 1)))}
          >
            Excluir quadro
          </Button>
          <div className="w-full">
            <CheckField checked={hasOnion} onChange={(shows) => choose({ hasOnion: shows })}>
              Papel vegetal (mostra o quadro anterior)
            </CheckField>
            <label className="my-2 grid max-w-sm gap-1">
              Velocidade: {fps} quadros/s
              <input
                type="range"
                min={1}
                max={16}
                className="accent-primary"
                disabled={frames.length < 2}
                value={fps}
                onChange={(event) => setSpeed(event.target.valueAsNumber)}
              />
            </label>
            <FramePreview frames={frames} current={current} fps={fps} reference={reference} />
          </div>
        </Step>
        <Step
          title="Guia e arquivo"
          hint='O PNG entra na camada e no quadro escolhidos, alinhado ao chão. Toque em "Salvar e publicar" no topo para valer no jogo.'
        >
          <CheckField checked={showsReference} onChange={(shows) => choose({ showsReference: shows })}>
            Mostrar Zorbo de molde
          </CheckField>
          <CheckField checked={hasGrid} onChange={(shows) => choose({ hasGrid: shows })}>
            Grade
          </CheckField>
          {showsReference && (
            <label className="grid w-full max-w-sm gap-1">
              Transparência do molde: {referenceOpacity}%
              <input
                type="range"
                min={10}
                max={90}
                className="accent-primary"
                value={referenceOpacity}
                onChange={(event) => choose({ referenceOpacity: event.target.valueAsNumber })}
              />
            </label>
          )}
          <Button variant="outline" size="sm" onClick={() => changeLayer(() => reference, { of: 'front' })}>
            Copiar arte original
          </Button>
          <Button variant="outline" size="sm" onClick={() => fileChooser.current?.click()}>
            Importar PNG
          </Button>
          <FileInput
            ref={fileChooser}
            accept="image/png,image/*"
            aria-label="Arquivo PNG"
            className="hidden"
            onFile={importPng}
          />
          <Button variant="outline" size="sm" onClick={exportPng}>
            Exportar PNG
          </Button>
          <Button variant="outline" size="sm" onClick={clearLayer}>
            Limpar camada
          </Button>
        </Step>
      </div>
    </div>
  )
}

function Swatches({ colours, onChoose }: { colours: readonly string[]; onChoose: (colour: string) => void }) {
  return (
    <div className="flex w-full flex-wrap gap-1.5">
      {colours.map((colour) => (
        <button
          key={colour}
          type="button"
          title={colour}
          aria-label={`Cor ${colour}`}
          className="size-9 rounded-lg border"
          style={{ background: colour }}
          onClick={() => onChoose(colour)}
        />
      ))}
    </div>
  )
}
