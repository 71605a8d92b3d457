/*
 * Edits the farm's permanent palette or the palette of one event in a queue, with a live canvas
 * preview. `selectedId` decides which of the two the colour fields read and write, through `layer`
 * and `setColour`. Changes go through `editContent` as functions of the latest list or palette, so
 * they build on edits made since the last render. A clock renders the editor again each second to
 * keep the events' statuses current.
 */
import { ArrowDown, ArrowUp, X } from 'lucide-react'
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { TextInput } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { type BuilderEditorProps, editContent } from '#admin/studio/builder.ts'
import { brasiliaToIso, isoToBrasilia } from '#game/model/calendar/brasiliaTime.ts'
import {
  currentFarmEvent,
  type FarmColour,
  type FarmEvent,
  type FarmOverrides,
  resolveFarmPalette,
} from '#game/model/farm/palette.ts'
import { drawFarmBackdrop } from '#game/world/farm/farmBackdrop.ts'
import { Button } from '#shell/kit/Button.tsx'
import { ColourOverrideField } from './ColourOverrideField.tsx'
import { eventStatus, moveEvent, newFarmEvent } from './farmEvents.ts'
import { farmPaletteGroups } from './farmPaletteGroups.data.ts'

/** Edits the permanent and the event colours of the lobby's farm. */
export function FarmPaletteEditor({ content, updateBuilder }: BuilderEditorProps) {
  // Null stands for the permanent palette.
  const [selectedId, setSelectedId] = useState<string | null>(null)
  // Switches the preview between vector and pixel art; it isn't stored in the content.
  const [pixel, setPixel] = useState(false)
  const now = useClock()
  const events = content.farmEvents ?? []
  // Looked up on each render instead of being kept in state, so edits and deletions made elsewhere
  // show up here.
  const selected = events.find(({ id }) => id === selectedId)
  /** Whether another operator has deleted the selected event. */
  const isGone = selectedId !== null && !selected
  // The overrides being edited. For a deleted event this falls back to the permanent ones, which
  // is why the colour fields are hidden while `isGone` is true: they would otherwise edit the
  // permanent palette.
  const layer: FarmOverrides = (selected ? selected.colors : content.farm) ?? {}
  // An event's colours lie over the permanent ones. If the permanent palette overrides `grass` and
  // the event overrides `snow`, both show; if both override `grass`, the event's colour wins.
  const shown = { ...content.farm, ...layer }
  // Supplies the colour for fields without an override in `layer`. For an event, that is the
  // permanent override if there is one.
  const palette = resolveFarmPalette(shown)

  const editEvents = (changed: (list: readonly FarmEvent[]) => readonly FarmEvent[]) =>
    editContent(updateBuilder, (latest) => ({ farmEvents: changed(latest.farmEvents ?? []) }))
  // Finds the event by id, not by position, so it still hits the right one after the queue was
  // reordered, and changes nothing if the event has been deleted. `changed` receives the latest
  // version of the event.
  const editSelected = (changed: (event: FarmEvent) => Partial<FarmEvent>) =>
    editEvents((list) =>
      list.map((event) => (event.id === selectedId ? { ...event, ...changed(event) } : event)),
    )
  // Writes to the selected event, or to the permanent palette when none is selected.
  function setColour(key: FarmColour, colour: string | undefined) {
    // Leaves the key out when `colour` is undefined, so the colour underneath shows again: the
    // permanent one for an event, the built-in one otherwise. The default parameter covers content
    // that has no farm colours yet.
    const recoloured = ({ [key]: _, ...others }: FarmOverrides = {}): FarmOverrides =>
      colour ? { ...others, [key]: colour } : others
    if (selected) editSelected(({ colors }) => ({ colors: recoloured(colors) }))
    else editContent(updateBuilder, ({ farm }) => ({ farm: recoloured(farm) }))
  }
  function addEvent() {
    // Created outside the mutation, so that the same id can be both stored and selected.
    const event = newFarmEvent(Date.now())
    // Added at the end, where it has the lowest priority.
    editEvents((list) => [...list, event])
    setSelectedId(event.id)
  }
  function removeEvent({ id }: FarmEvent) {
    editEvents((list) => list.filter((event) => event.id !== id))
    // Goes back to the permanent palette. Without this, the operator's own deletion would raise
    // the alert meant for an event that someone else removed.
    if (id === selectedId) setSelectedId(null)
  }
  return (
    <section className="rounded-2xl border bg-card p-4">
      <div className="flex flex-wrap items-baseline justify-between gap-2">
        <h3 className="text-base">Fazenda do lobby</h3>
        <p className="min-w-0 text-sm wrap-anywhere">
          No ar agora: {currentFarmEvent(events, now)?.name || 'Paleta permanente'}
        </p>
      </div>
      <div className="mt-4 grid grid-cols-1 items-start gap-5 lg:grid-cols-[20rem_minmax(0,1fr)]">
        <div className="grid grid-cols-1 gap-3">
          <ChoiceButton chosen={selectedId === null} onClick={() => setSelectedId(null)}>
            Paleta permanente
          </ChoiceButton>
          <div className="flex items-center justify-between">
            <h4>Fila de eventos</h4>
            <Button size="sm" variant="outline" data-quick-presses="one" onClick={addEvent}>
              Adicionar
            </Button>
          </div>
          <ul ref={keepFocusInList} className="grid grid-cols-1 gap-2">
            {events.map((event, index) => (
              <li
                key={event.id}
                className={`flex items-center gap-1 rounded-xl border p-1.5 ${event === selected ? 'border-primary bg-soft' : ''}`}
              >
                <button
                  type="button"
                  className="min-h-10 min-w-0 flex-1 text-start"
                  onClick={() => setSelectedId(event.id)}
                >
                  <b className="block truncate">{event.name}</b>
                  <small className="text-muted">{eventStatus(event, events, now)}</small>
                </button>
                <RowButton
                  title="Subir prioridade"
                  label={`Subir ${event.name}`}
                  disabled={index === 0}
                  onClick={() => editEvents((list) => moveEvent(list, index, -1))}
                >
                  <ArrowUp aria-hidden size={16} />
                </RowButton>
                <RowButton
                  title="Descer prioridade"
                  label={`Descer ${event.name}`}
                  disabled={index === events.length - 1}
                  onClick={() => editEvents((list) => moveEvent(list, index, 1))}
                >
                  <ArrowDown aria-hidden size={16} />
                </RowButton>
                <RowButton
                  title="Excluir evento"
                  label={`Excluir ${event.name}`}
                  onClick={() => removeEvent(event)}
                >
                  <X aria-hidden size={16} />
                </RowButton>
              </li>
            ))}
          </ul>
          <div className="flex gap-2">
            <ChoiceButton chosen={!pixel} onClick={() => setPixel(false)}>
              Vetor
            </ChoiceButton>
            <ChoiceButton chosen={pixel} onClick={() => setPixel(true)}>
              Pixel Art
            </ChoiceButton>
          </div>
          <FarmPreview palette={shown} pixel={pixel} />
        </div>
        <div className="grid gap-4">
          {selected && (
            <div className="grid gap-3 sm:grid-cols-2">
              <label className="grid gap-1 text-sm">
                Nome do evento
                <TextInput
                  maxLength={80}
                  value={selected.name}
                  onChange={(name) => editSelected(() => ({ name }))}
                />
              </label>
              <label className="grid gap-1 text-sm">
                Válido até · São Paulo
                <TextInput
                  type="datetime-local"
                  max="9999-12-31T23:59"
                  value={isoToBrasilia(selected.endsAt)}
                  onChange={(text) => {
                    // The field can be cleared or hold an unfinished date. If the conversion gives
                    // nothing, the stored end stays unchanged.
                    const endsAt = brasiliaToIso(text)
                    if (endsAt) editSelected(() => ({ endsAt }))
                  }}
                />
              </label>
            </div>
          )}
          {isGone && (
            <p role="alert" className="font-semibold">
              O evento que estava aqui não existe mais neste canal.
            </p>
          )}
          {(isGone ? [] : farmPaletteGroups).map(({ label: group, colours }) => (
            <div key={group}>
              <h4 className="text-sm">{group}</h4>
              <div className="mt-1 grid gap-x-4 sm:grid-cols-2 xl:grid-cols-3">
                {colours.map(([key, label]) => (
                  <ColourOverrideField
                    key={key}
                    label={label}
                    value={layer[key]}
                    base={palette[key]}
                    onChange={(colour) => setColour(key, colour)}
                    resetTitle="Restaurar cor"
                    resetLabel={`Restaurar ${label}`}
                  />
                ))}
              </div>
            </div>
          ))}
        </div>
      </div>
    </section>
  )
}

/**
 * A small icon button. `title` is the general tooltip, while `label` also names the event, so that
 * screen readers can tell the rows apart.
 */
function RowButton({
  label,
  ...attributes
}: {
  label: string
  title: string
  disabled?: boolean
  onClick: () => void
  children: ReactNode
}) {
  return <Button variant="ghost" size="sm" aria-label={label} {...attributes} />
}

/**
 * Draws the farm with the given overrides on a canvas.
 */
function FarmPreview({ palette, pixel }: { palette: FarmOverrides; pixel: boolean }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  // The parent builds a new palette object on every render, at least once a second because of the
  // clock. Comparing it as a string makes the effect redraw only when a colour or the style has
  // really changed.
  const colours = JSON.stringify(palette)
  // A layout effect draws before the browser paints, so a new palette doesn't flash an empty or
  // outdated canvas first.
  useLayoutEffect(() => {
    const ctx = canvas.current!.getContext('2d')
    if (!ctx) return
    // The canvas keeps its earlier pixels between draws. The size must match the `width` and
    // `height` attributes below.
    ctx.clearRect(0, 0, 480, 360)
    drawFarmBackdrop(ctx, 310, 360, 0, 480, false, pixel, 0, JSON.parse(colours))
  }, [colours, pixel])
  return (
    <canvas
      ref={canvas}
      width={480}
      height={360}
      role="img"
      aria-label="Prévia da paleta da fazenda"
      className="w-full rounded-xl border bg-[#d8ecf6]"
    />
  )
}

/** Returns the current time, updated every second. */
function useClock(): number {
  const [now, setNow] = useState(() => Date.now())
  useEffect(() => {
    // Each tick renders the calling component again, so an event that runs out changes its status
    // without any input. The cleanup stops the timer on unmount.
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [])
  return now
}
