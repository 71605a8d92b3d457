import { Copy, Download, Trash2 } from 'lucide-react'
import { type ComponentProps, useRef, useState } from 'react'
import { FileInput } from '#admin/kit/FileInput.tsx'
import { CheckField, NumberInput, TextInput } from '#admin/kit/fields.tsx'
import { keepFocusOnChosen } from '#admin/kit/keepFocus.ts'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { editContent, type UpdateBuilder } from '#admin/studio/builder.ts'
import { Step } from '#admin/studio/Step.tsx'
import { scrollListTo } from '#admin/studio/scrollListTo.ts'
import {
  type BuilderElement,
  type ContentKind,
  contentKindLabels,
  contentKinds,
  contentTemplates,
  newContentEntry,
  normalizeCustomContent,
} from '#game/model/custom/elements.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { cutText } from '#shell/cutText.ts'
import { Button } from '#shell/kit/Button.tsx'
import { saveFile } from '#shell/saveFile.ts'
import { AnimationSettings } from './AnimationSettings.tsx'
import { FurColorSettings, LostCreation, SaleSettings, TryOnButton } from './CosmeticSettings.tsx'
import { artOf, elementsBeyondLimits } from './elementArt.ts'
import { elementFields, elementHint, powerLabels, TEMPLATE_LABELS } from './elementFields.ts'
import { elementFile, newElementId, readElementFile } from './elementFiles.ts'
import { VectorDrawing } from './VectorDrawing.tsx'

interface ElementsEditorProps {
  /** The studio's content, read-only. */
  b: BuilderContent
  upB: UpdateBuilder
  /** Opens the pixel editor with this element. */
  onPixel: (id: string) => void
}

const kinds = contentKinds.map((value) => ({ value, label: contentKindLabels[value] }))
const appearsInRuns = (kind: ContentKind) => kind === 'enemy' || kind === 'collectible'

/** Creates and edits enemies, collectibles, cosmetics and other elements. */
export function ElementsEditor({ b: content, upB: updateBuilder, onPixel }: ElementsEditorProps) {
  const elements = content.elements ?? []
  const [selectedId, select] = useState(elements[0]?.id)
  const [newKind, setNewKind] = useState<ContentKind>('enemy')
  const [color, setColor] = useState('#2bb5a0')
  const fileChooser = useRef<HTMLInputElement>(null)
  const selected = elements.find(({ id }) => id === selectedId)
  const idsBeyondLimits = elementsBeyondLimits(elements)

  function updateElement(changes: Partial<BuilderElement>) {
    const changed = (element: BuilderElement) => normalizeCustomContent({ ...element, ...changes })
    editContent(updateBuilder, (latest) => ({
      elements: latest.elements?.map((element) => (element.id === selectedId ? changed(element) : element)),
    }))
  }
  function add(element: BuilderElement, art?: PixelSprite) {
    editContent(updateBuilder, (latest) => ({
      elements: [...(latest.elements ?? []), element],
      ...(art && { sprites: { ...latest.sprites, [element.id]: art } }),
    }))
    select(element.id)
  }
  /**
   * Adds a new element, or a copy of `source`. New enemies and collectibles start disabled: a run in which the player
   * touches one doesn't count for the ranking.
   */
  function addElement(source?: BuilderElement) {
    const id = newElementId()
    if (source) add({ ...source, id, name: `${source.name} (cópia)` }, content.sprites?.[source.id])
    else add({ ...newContentEntry(newKind, id), enabled: !appearsInRuns(newKind) })
  }
  function deleteElement({ id, name }: BuilderElement) {
    if (!confirm(`Excluir ${name} do rascunho?`)) return
    // Removing the element is enough: publishing also deletes its drawing, but keeps the look for players who own it.
    editContent(updateBuilder, (latest) => ({
      elements: latest.elements?.filter((other) => other.id !== id),
    }))
    select(undefined)
  }
  async function importElement(file: File) {
    try {
      const { pixel, ...element } = await readElementFile(file)
      add(element, pixel)
    } catch {
      alert('Elemento inválido ou arquivo muito grande.')
    }
  }
  return (
    <div ref={keepFocusOnChosen} className="grid grid-cols-1 gap-4">
      <div className="flex flex-wrap items-center gap-2">
        <SelectField label="Tipo de elemento" value={newKind} options={kinds} onChange={setNewKind} />
        <Button data-quick-presses="one" onClick={() => addElement()}>
          Criar novo
        </Button>
        <Button variant="outline" onClick={() => fileChooser.current?.click()}>
          Importar elemento
        </Button>
        <FileInput
          ref={fileChooser}
          accept="application/json"
          aria-label="Arquivo de elemento"
          className="hidden"
          onFile={importElement}
        />
      </div>
      {elements.length === 0 && (
        <p className="text-sm text-muted">Nenhum elemento criado. Escolha um tipo e toque em “Criar novo”.</p>
      )}
      <ul className="flex gap-2 overflow-x-auto pb-1">
        {elements.map(({ id, name, kind }) => (
          <li
            key={id}
            ref={id === selectedId && id === elements.at(-1)?.id ? scrollListTo : undefined}
            className="shrink-0"
          >
            <button
              type="button"
              aria-pressed={id === selectedId}
              className="max-w-52 rounded-xl border bg-card px-3 py-2 text-start aria-pressed:border-primary aria-pressed:text-primary"
              onClick={() => select(id)}
            >
              <b className="block truncate">{name}</b>
              <small className="text-muted">
                {contentKindLabels[kind]}
                {idsBeyondLimits.has(id) && ' · passou do limite: não aparece no jogo'}
              </small>
            </button>
          </li>
        ))}
      </ul>
      <LostCreation elements={elements} />
      {selected && (
        <ElementSettings
          key={selected.id}
          element={selected}
          art={artOf(content, selected)}
          color={color}
          onColor={setColor}
          update={updateElement}
          onPixel={() => onPixel(selected.id)}
          onCopy={() => addElement(selected)}
          onDelete={() => deleteElement(selected)}
        />
      )}
    </div>
  )
}

function ElementSettings({
  element,
  art,
  color,
  onColor,
  update,
  onPixel,
  onCopy,
  onDelete,
}: {
  element: BuilderElement
  art?: PixelSprite
  color: string
  onColor: (color: string) => void
  update: (changes: Partial<BuilderElement>) => void
  onPixel: () => void
  onCopy: () => void
  onDelete: () => void
}) {
  const { id, kind, name, template, power, enabled } = element
  const isWorn = kind === 'skin' || kind === 'item'
  const isSold = isWorn || kind === 'fur'
  return (
    <div className="grid grid-cols-1 gap-3">
      <div className="flex flex-wrap items-center gap-2">
        <TextInput
          aria-label="Nome do elemento"
          maxLength={80}
          className="max-w-80 font-semibold"
          value={name}
          onChange={(text) => update({ name: cutText(text, 80) })}
        />
        <IconButton label="Duplicar elemento" icon={Copy} data-quick-presses="one" onClick={onCopy} />
        <IconButton
          label="Exportar elemento"
          icon={Download}
          onClick={() => saveFile(elementFile(element, art))}
        />
        <IconButton label="Excluir elemento" icon={Trash2} onClick={onDelete} />
      </div>
      <p className="text-sm text-muted">{elementHint(kind)}</p>
      {isSold && <SaleSettings element={element} update={update} />}
      {kind === 'fur' && <FurColorSettings element={element} update={update} />}
      {isWorn && <TryOnButton id={id} name={name} art={art} />}
      <Step
        title="Comportamento"
        hint={
          isSold
            ? 'Sem “Ativo na prévia”, a criação também sai da loja; quem já comprou continua com ela.'
            : undefined
        }
      >
        <SelectField
          label="Modelo"
          value={template}
          options={contentTemplates[kind].map((value) => ({ value, label: TEMPLATE_LABELS[value] ?? value }))}
          onChange={(chosen) => update({ template: chosen })}
        />
        {elementFields(element).map(({ key, label, min, max }) => (
          <label key={key} className="flex items-center gap-2 text-sm">
            {label}
            <NumberInput
              min={min}
              max={max}
              className="max-w-24"
              value={element[key] ?? 0}
              onChange={(typed) => update({ [key]: Math.min(max, Math.max(min, typed)) })}
            />
          </label>
        ))}
        {['card', 'relic', 'item'].includes(kind) && (
          <SelectField
            label="Poder"
            value={power}
            options={Object.entries(powerLabels).map(([value, label]) => ({ value, label }))}
            onChange={(chosen) => update({ power: chosen })}
          />
        )}
        <CheckField checked={enabled} onChange={(isOn) => update({ enabled: isOn })}>
          {appearsInRuns(kind) ? 'Ativo nas partidas após publicar' : 'Ativo na prévia'}
        </CheckField>
      </Step>
      <div className="grid grid-cols-1 items-start gap-3 xl:grid-cols-2">
        <Step title="Desenho vetorial">
          <VectorDrawing
            shapes={element.shapes}
            onChange={(shapes) => update({ shapes })}
            color={color}
            onColor={onColor}
            onPixel={onPixel}
          />
        </Step>
        <AnimationSettings element={element} art={art} update={update} />
      </div>
    </div>
  )
}

function IconButton({
  label,
  icon: Icon,
  ...attributes
}: ComponentProps<typeof Button> & { label: string; icon: typeof Copy }) {
  return (
    <Button variant="outline" size="icon" title={label} aria-label={label} {...attributes}>
      <Icon aria-hidden size={18} />
    </Button>
  )
}
