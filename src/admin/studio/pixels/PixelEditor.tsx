import { useState } from 'react'
import { takeLostFocus } from '#admin/kit/keepFocus.ts'
import type { UpdateBuilder } from '#admin/studio/builder.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { DrawingBoard } from './DrawingBoard.tsx'
import { defaultOptions } from './pixelOptions.ts'
import { drawingTargets } from './targets.ts'

interface PixelEditorProps {
  /** The studio's content, read-only. */
  b: BuilderContent
  /** Changes the studio's content. */
  upB: UpdateBuilder
  /** The id of the outfit, item, relic or element that is open at first. */
  initialTarget: string
  onTarget?: (target: string) => void
}

/** Edits the pixel art of outfits, items, relics and elements. Every stroke immediately updates the draft. */
export function PixelEditor({ b: content, upB: updateBuilder, initialTarget, onTarget }: PixelEditorProps) {
  const groups = drawingTargets(content)
  const [target, setTarget] = useState(initialTarget)
  const [options, setOptions] = useState(defaultOptions)
  /** False if another operator has deleted the element, or if it doesn't exist in this channel. */
  const exists = groups.some(({ options }) => options.some(({ value }) => value === target))
  return (
    <div className="grid grid-cols-1 gap-4">
      <label className="grid max-w-xl grid-cols-1 gap-1 font-semibold">
        O que você vai desenhar
        <select
          ref={takeLostFocus}
          className="min-h-11 rounded-xl border bg-card px-3 font-normal"
          value={exists ? target : ''}
          onChange={(event) => {
            setTarget(event.target.value)
            onTarget?.(event.target.value)
          }}
        >
          {!exists && <option value="">Escolha…</option>}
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
      {exists ? (
        <DrawingBoard
          key={target}
          stored={content.sprites?.[target]}
          updateBuilder={updateBuilder}
          target={target}
          options={options}
          onOptions={setOptions}
        />
      ) : (
        <p role="alert" className="font-semibold">
          O elemento que estava aqui não existe mais neste canal.
        </p>
      )}
    </div>
  )
}
