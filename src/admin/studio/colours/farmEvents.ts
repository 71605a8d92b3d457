/*
 * Creates, reorders and describes the events in the farm's queue, without changing the lists
 * passed in.
 */
import { currentFarmEvent, type FarmEvent } from '#game/model/farm/palette.ts'
import { randomUuid } from '#shell/uuid.ts'

const dayMs = 86_400_000

const endFormat = new Intl.DateTimeFormat('pt-BR', {
  dateStyle: 'short',
  timeStyle: 'short',
  timeZone: 'America/Sao_Paulo',
})

export function newFarmEvent(now: number): FarmEvent {
  // Ends 24 hours after `now` and overrides no colours yet.
  return { id: randomUuid(), name: 'Novo evento', endsAt: new Date(now + dayMs).toISOString(), colors: {} }
}

/** Swaps an event with its neighbour. The order matters: the first event that hasn't ended is the active one. */
export function moveEvent(events: readonly FarmEvent[], index: number, offset: -1 | 1): readonly FarmEvent[] {
  const [event, neighbour] = [events[index], events[index + offset]]
  // At either end of the list the neighbour is undefined, and the same list is returned.
  return event && neighbour ? events.with(index, neighbour).with(index + offset, event) : events
}

/**
 * `event` must be an element of `events`, because the active one is recognised by identity.
 */
export function eventStatus(event: FarmEvent, events: readonly FarmEvent[], now: number): string {
  const end = Date.parse(event.endsAt)
  const state = end <= now ? 'Encerrado' : currentFarmEvent(events, now) === event ? 'No ar agora' : 'Na fila'
  // Formatting an invalid date would throw, so only the state is shown.
  return Number.isNaN(end) ? state : `${state} · ${endFormat.format(end)}`
}
