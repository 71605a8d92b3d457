import type { BuilderContent } from '#game/model/live/state.ts'
import { asRecord } from '#game/model/rawData.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { sameContent } from '#shell/sameJson.ts'

/**
 * A difference between a version and the current content. For colours, `from` is the version's colour and `to` the
 * current one.
 */
export interface BuilderDiff {
  area: 'sprites' | 'cards' | 'skins' | 'farm' | 'elements' | 'missions' | 'customCards'
  id: string
  field?: string
  from?: string
  to?: string
}

const creationAreas = ['elements', 'missions', 'customCards'] as const
type Colours = Readonly<Record<string, string | undefined>>

/** Returns everything that would change in the editor if the version were restored. */
export function diffBuilderData(
  version: BuilderContent | null | undefined,
  current: BuilderContent | null | undefined,
): BuilderDiff[] {
  const [before, now] = [version ?? {}, current ?? {}]
  const areas = ['cards', 'skins'] as const
  const [elements, ...others] = creationAreas.map((area) => diffCreations(area, before, now))
  return [
    ...elements!,
    ...changedKeys(before.sprites, now.sprites).map((id) => ({ area: 'sprites' as const, id })),
    ...areas.flatMap((area) =>
      changedKeys(before[area], now[area]).flatMap((id) =>
        diffColours(before[area]?.[id], now[area]?.[id]).map((change) => ({ area, id, ...change })),
      ),
    ),
    ...diffColours(before.farm, now.farm).map(({ field, ...change }) => ({
      area: 'farm' as const,
      id: field,
      ...change,
    })),
    ...diffFarmEvents(before, now),
    ...others.flat(),
  ]
}

/** Compares lists of creations, including their order: the game ignores creations beyond a maximum number. */
function diffCreations(
  area: (typeof creationAreas)[number],
  before: BuilderContent,
  now: BuilderContent,
): BuilderDiff[] {
  const [oldById, newById] = [byId(before[area]), byId(now[area])]
  const listSharedIds = (a: object, b: object) => Object.keys(a).filter((id) => id in b)
  const isReordered = !sameContent(listSharedIds(oldById, newById), listSharedIds(newById, oldById))
  return [
    ...changedKeys(oldById, newById).map((id) => ({ area, id, ...titleAsField(oldById[id] ?? newById[id]) })),
    ...(isReordered ? [{ area, id: 'ordem' }] : []),
  ]
}

/** Returns the names of the properties that differ, sorted. */
function changedKeys(
  before: Readonly<Record<string, unknown>> = {},
  now: Readonly<Record<string, unknown>> = {},
): string[] {
  const names = [...new Set([...Object.keys(before), ...Object.keys(now)])].sort()
  return names.filter((name) => !sameContent(before[name], now[name]))
}

function diffColours(before: Colours = {}, now: Colours = {}) {
  return changedKeys(before, now).map((field) => ({ field, from: before[field], to: now[field] }))
}

/** Compares the farm's events, including their order, which decides which event is active. */
function diffFarmEvents({ farmEvents: before = [] }: BuilderContent, now: BuilderContent): BuilderDiff[] {
  const current = now.farmEvents ?? []
  const ids = new Set([...before, ...current].map(({ id }) => id))
  const indexIn = (events: typeof before, id: string) => events.findIndex((event) => event.id === id)
  return [...ids]
    .filter((id) => {
      const [oldIndex, newIndex] = [indexIn(before, id), indexIn(current, id)]
      return oldIndex !== newIndex || !sameContent(before[oldIndex], current[newIndex])
    })
    .map((id) => ({ area: 'farm', id, field: 'programação' }))
}

/** Returns the title of a goal or card. Operators see it instead of the id. */
function titleAsField(creation: unknown): Pick<BuilderDiff, 'field'> {
  const { text, name } = creation as { text?: Partial<LocalizedString>; name?: unknown }
  const title = text?.pt ?? asRecord(name).pt
  return typeof title === 'string' ? { field: title } : {}
}

function byId(list: readonly unknown[] = []): Record<string, unknown> {
  return Object.fromEntries((list as readonly { id: string }[]).map((entry) => [entry.id, entry]))
}
