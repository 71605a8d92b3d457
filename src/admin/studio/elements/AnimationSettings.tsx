/*
 * Edits how an element moves and shows the result in a preview. The stored animation may be
 * missing or partial, so it is laid over `defaultAnimation` both when read and when written. Which
 * controls appear depends on the preset, and `update` passes the whole new animation to the
 * parent.
 */
import { useState } from 'react'
import { NumberInput, SliderInput } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { Step, StepButton } from '#admin/studio/Step.tsx'
import { animationPresets, type BuilderElement, type ElementAnimation } from '#game/model/custom/elements.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { ElementPreview } from './ElementPreview.tsx'
import { animationFrame } from './elementArt.ts'
import { animationLabels } from './elementFields.ts'

/**
 * At this number of frames the add button is disabled.
 */
const maxFrames = 12
/**
 * Has no `frames`, so reading them needs a default of its own.
 */
const defaultAnimation: ElementAnimation = { preset: 'none', duration: 2, strength: 3 }

/** Edits the element's animation, with a preview. */
export function AnimationSettings({
  element,
  art,
  update,
}: {
  element: BuilderElement
  art?: PixelSprite
  update: (changes: Partial<BuilderElement>) => void
}) {
  // Affects only the preview and is not saved with the element.
  const [isPlaying, setIsPlaying] = useState(false)
  const { preset, duration, strength, frames = [] } = { ...defaultAnimation, ...element.animation }
  // Stores a complete animation even after the first single change: choosing `float` on an element
  // without one saves a duration of 2 and a strength of 3 too. Frames survive a switch to another
  // preset, because the old animation is spread in.
  const setAnimation = (changes: Partial<ElementAnimation>) =>
    update({ animation: { ...defaultAnimation, ...element.animation, ...changes } })
  // Strength is offered only for the three presets listed. A frame is made from the pixel drawing
  // as it is at the press, so adding one needs `art`. Removing a frame copies the list with
  // `toSpliced` and leaves the element's own array untouched.
  return (
    <Step title="Animação e movimento">
      <SelectField
        label="Animação"
        value={preset}
        options={animationPresets.map((value) => ({ value, label: animationLabels[value] }))}
        onChange={(chosen) => setAnimation({ preset: chosen })}
      />
      {preset !== 'none' && (
        <label className="flex items-center gap-2 text-sm">
          Duração do ciclo (s)
          <NumberInput
            aria-label="Duração da animação"
            className="max-w-20"
            value={duration}
            onChange={(typed) => setAnimation({ duration: typed })}
          />
        </label>
      )}
      {['float', 'pulse', 'sway'].includes(preset) && (
        <label className="flex items-center gap-2 text-sm">
          Intensidade
          <SliderInput
            min={0}
            max={20}
            value={strength}
            onChange={(typed) => setAnimation({ strength: typed })}
          />
        </label>
      )}
      {preset === 'frames' && (
        <div
          ref={keepFocusInList}
          data-quick-presses="one"
          className="flex w-full flex-wrap items-center gap-2"
        >
          <StepButton
            className="h-auto whitespace-normal"
            disabled={!art || frames.length >= maxFrames}
            onClick={() => art && setAnimation({ frames: [...frames, animationFrame(art)] })}
          >
            Adicionar desenho Pixel atual como quadro
          </StepButton>
          {frames.map((_, index) => (
            <StepButton
              key={index}
              aria-label={`Excluir quadro ${index + 1}`}
              onClick={() => setAnimation({ frames: frames.toSpliced(index, 1) })}
            >
              {index + 1} ×
            </StepButton>
          ))}
          <span className="text-sm text-muted">
            {frames.length}/{maxFrames} quadros · ciclo de {duration}s
          </span>
        </div>
      )}
      <div className="grid w-full gap-2">
        <StepButton className="justify-self-start" onClick={() => setIsPlaying(!isPlaying)}>
          {isPlaying ? 'Parar' : 'Testar'}
        </StepButton>
        <ElementPreview element={element} art={art} isPlaying={isPlaying} />
      </div>
    </Step>
  )
}
