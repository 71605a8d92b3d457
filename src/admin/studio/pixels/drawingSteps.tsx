import { useRef } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { FileInput } from '#admin/kit/FileInput.tsx'
import { CheckField, SliderInput } from '#admin/kit/fields.tsx'
import { Step, StepButton } from '#admin/studio/Step.tsx'
import { keysOf } from '#shell/keysOf.ts'
import { encodePng } from '#shell/picture.ts'
import { saveFile } from '#shell/saveFile.ts'
import { type EditorFrame, emptyFrame, emptyLayer, type Layer, MAX_FRAMES } from './editorFrames.ts'
import { FramePreview } from './FramePreview.tsx'
import { commit, redo, undo } from './frameHistory.ts'
import { drawSpriteSheet, readPictureFile } from './pictureFiles.ts'
import { type PixelOptions, tools } from './pixelOptions.ts'
import type { Drawing } from './useDrawing.ts'

const PIXEL_SWATCHES: readonly string[] = [
  ...['#ffffff', '#fff7ea', '#f7e6cc', '#e8cfab', '#cfae86', '#2e140c', '#ffb0b4', '#ff7f8f'],
  ...['#f28a2e', '#ffd23f', '#3fbf4a', '#1fa3e0', '#8a55f0', '#e8264f', '#1b1530', '#8fe3ff'],
]
const maxFrameColours = 24

/** The props that all steps share. */
interface StepProps {
  drawing: Drawing
  options: PixelOptions
  choose: (changes: Partial<PixelOptions>) => void
}

export function ToolStep({ drawing, options, choose }: StepProps) {
  const { history, frame } = drawing
  const { tool, colour, isMirrored } = options
  const frameColours = [...new Set([...frame.front, ...frame.back])].filter(Boolean).slice(0, maxFrameColours)
  return (
    <Step title="Ferramentas">
      {keysOf(tools).map((id) => (
        <ChoiceButton key={id} chosen={id === tool} onClick={() => choose({ tool: id })}>
          {tools[id]}
        </ChoiceButton>
      ))}
      <ChoiceButton chosen={isMirrored} onClick={() => choose({ isMirrored: !isMirrored })}>
        Espelhar
      </ChoiceButton>
      <StepButton disabled={history.undo.length === 0} onClick={() => drawing.applyHistory(undo(history))}>
        Desfazer
      </StepButton>
      <StepButton disabled={history.redo.length === 0} onClick={() => drawing.applyHistory(redo(history))}>
        Refazer
      </StepButton>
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

export function FrameStep({ drawing, options, choose, reference }: StepProps & { reference: Layer }) {
  const { history, frame, showFrame, applyHistory, fps, setSpeed } = drawing
  const { frames, current } = history
  const addFrame = (added: EditorFrame) =>
    applyHistory(commit(history, frames.toSpliced(current + 1, 0, added), current + 1))
  return (
    <Step title="Quadros da animação">
      <span className="w-full text-sm text-muted">
        {frames.length}/{MAX_FRAMES}
      </span>
      <StepButton
        aria-label="Novo quadro vazio"
        title="Novo quadro vazio"
        disabled={frames.length >= MAX_FRAMES}
        onClick={() => addFrame(emptyFrame)}
      >
        +
      </StepButton>
      <StepButton disabled={frames.length >= MAX_FRAMES} onClick={() => addFrame(frame)}>
        Duplicar quadro
      </StepButton>
      <StepButton
        disabled={frames.length < 2}
        data-quick-presses="one"
        onClick={() => applyHistory(commit(history, frames.toSpliced(current, 1), Math.max(0, current - 1)))}
      >
        Excluir quadro
      </StepButton>
      {/* Placed after the buttons. Otherwise, every new frame would move them, and the next press would miss. */}
      <div className="flex w-full flex-wrap gap-2">
        {frames.map((_, index) => (
          <ChoiceButton key={index} chosen={index === current} onClick={() => showFrame(index)}>
            <span className="sr-only">Quadro </span>
            {index + 1}
          </ChoiceButton>
        ))}
      </div>
      <div className="w-full">
        <CheckField checked={options.hasOnion} onChange={(shows) => choose({ hasOnion: shows })}>
          Papel vegetal (mostra o quadro anterior)
        </CheckField>
        <label className="my-2 grid max-w-sm gap-1">
          Velocidade: {fps} quadros/s
          <SliderInput min={1} max={16} disabled={frames.length < 2} value={fps} onChange={setSpeed} />
        </label>
        <FramePreview frames={frames} current={current} fps={fps} reference={reference} />
      </div>
    </Step>
  )
}

/** Settings for the grid and for the built-in art shown as a guide, and buttons to import and export pictures. */
export function FileStep({
  drawing,
  options,
  choose,
  reference,
  target,
}: StepProps & { reference: Layer; target: string }) {
  const { history, changeLayer } = drawing
  const { layer, showsReference, referenceOpacity, hasGrid } = options
  const fileChooser = useRef<HTMLInputElement>(null)

  function clearLayer() {
    const side = layer === 'front' ? 'da frente' : 'de trás'
    if (confirm(`Apagar a camada ${side} deste quadro?`)) changeLayer(layer, () => emptyLayer)
  }
  async function importPng(file: File) {
    const cells = await readPictureFile(file)
    if (cells) changeLayer(layer, () => cells)
  }
  async function exportPng() {
    const picture = await encodePng(drawSpriteSheet(history.frames))
    if (picture) saveFile(new File([picture], `zorbo-${target.replace(':', '-')}.png`, { type: 'image/png' }))
  }
  return (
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
          <SliderInput
            min={10}
            max={90}
            value={referenceOpacity}
            onChange={(typed) => choose({ referenceOpacity: typed })}
          />
        </label>
      )}
      <StepButton onClick={() => changeLayer('front', () => reference)}>Copiar arte original</StepButton>
      <StepButton onClick={() => fileChooser.current?.click()}>Importar PNG</StepButton>
      <FileInput
        ref={fileChooser}
        accept="image/png,image/*"
        aria-label="Arquivo PNG"
        className="hidden"
        onFile={importPng}
      />
      <StepButton onClick={exportPng}>Exportar PNG</StepButton>
      <StepButton onClick={clearLayer}>Limpar camada</StepButton>
    </Step>
  )
}
