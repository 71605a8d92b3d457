import { isSameDocument } from '#admin/config/mergeChanges.ts'
import type { BuilderContent } from '#game/model/live/state.ts'

/** One thing in which two versions differ. Colours tell the version's value and the present one. */
export interface BuilderDiff {
  area: 'sprites' | 'cards' | 'skins' | 'farm' | 'elements'
  id: string
  field?: string
  from?: string
  to?: string
}

type Colours = Readonly<Record<string, string | undefined>>

export function diffBuilderData(
  version: BuilderContent | null | undefined,
  current: BuilderContent | null | undefined,
): BuilderDiff[] {
  const [before, now] = [version ?? {}, current ?? {}]
  const areas = ['cards', 'skins'] as const
  return [
    ...changed(byId(before.elements), byId(now.elements)).map((id) => ({ area: 'elements' as const, id })),
    ...changed(before.sprites, now.sprites).map((id) => ({ area: 'sprites' as const, id })),
    ...areas.flatMap((area) =>
      changed(before[area], now[area]).flatMap((id) =>
        changedColours(before[area]?.[id], now[area]?.[id]).map((change) => ({ area, id, ...change })),
      ),
    ),
    ...changedColours(before.farm, now.farm).map(({ field, ...change }) => ({
      area: 'farm' as const,
      id: field,
      ...change,
    })),
    ...changedEvents(before, now),
  ]
}

/** The names under which two records hold different things, in their order as texts. */
function changed(
  before: Readonly<Record<string, unknown>> = {},
  now: Readonly<Record<string, unknown>> = {},
): string[] {
  const names = [...new Set([...Object.keys(before), ...Object.keys(now)])].sort()
  return names.filter((name) => !isSameDocument(before[name], now[name]))
}

function changedColours(before: Colours = {}, now: Colours = {}) {
  return changed(before, now).map((field) => ({ field, from: before[field], to: now[field] }))
}

/** Their order decides which one is on air. */
function changedEvents({ farmEvents: before = [] }: BuilderContent, now: BuilderContent): BuilderDiff[] {
  const present = now.farmEvents ?? []
  const ids = new Set([...before, ...present].map(({ id }) => id))
  const place = (events: typeof before, id: string) => events.findIndex((event) => event.id === id)
  return [...ids]
    .filter((id) => {
      const [then, here] = [place(before, id), place(present, id)]
      return then !== here || !isSameDocument(before[then], present[here])
    })
    .map((id) => ({ area: 'farm', id, field: 'programação' }))
}

function byId<T extends { id: string }>(list: readonly T[] = []): Record<string, T> {
  return Object.fromEntries(list.map((entry) => [entry.id, entry]))
}
