import type { BuilderContent } from '#game/model/live/state.ts'
import { asRecord } from '#game/model/rawData.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { sameContent } from '#shell/sameJson.ts'

/**
 * A difference between a version and the current content. If a colour differs, `from` is the version's and `to` the
 * current one.
 */
export interface BuilderDiff {
  area: 'sprites' | 'cards' | 'skins' | 'farm' | 'elements' | 'missions' | 'customCards'
  id: string
  field?: string
  from?: string
  to?: string
}

const made = ['elements', 'missions', 'customCards'] as const
type Colours = Readonly<Record<string, string | undefined>>

/** Returns everything that would change in the editor if the version were restored. */
export function diffBuilderData(
  version: BuilderContent | null | undefined,
  current: BuilderContent | null | undefined,
): BuilderDiff[] {
  const [before, now] = [version ?? {}, current ?? {}]
  const areas = ['cards', 'skins'] as const
  const [elements, ...others] = made.map((area) => changedMade(area, before, now))
  return [
    ...elements!,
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
    ...others.flat(),
  ]
}

/** Compares lists of creations. Their order matters too, because the game uses only the first ones. */
function changedMade(
  area: (typeof made)[number],
  before: BuilderContent,
  now: BuilderContent,
): BuilderDiff[] {
  const [then, here] = [byId(before[area]), byId(now[area])]
  const orderOf = (a: object, b: object) => Object.keys(a).filter((id) => id in b)
  const isReordered = !sameContent(orderOf(then, here), orderOf(here, then))
  return [
    ...changed(then, here).map((id) => ({ area, id, ...titleOf(then[id] ?? here[id]) })),
    ...(isReordered ? [{ area, id: 'ordem' }] : []),
  ]
}

/** Returns the names of the properties that differ, sorted. */
function changed(
  before: Readonly<Record<string, unknown>> = {},
  now: Readonly<Record<string, unknown>> = {},
): string[] {
  const names = [...new Set([...Object.keys(before), ...Object.keys(now)])].sort()
  return names.filter((name) => !sameContent(before[name], now[name]))
}

function changedColours(before: Colours = {}, now: Colours = {}) {
  return changed(before, now).map((field) => ({ field, from: before[field], to: now[field] }))
}

/** Compares the farm's events. Their order matters too, because it decides which one is active. */
function changedEvents({ farmEvents: before = [] }: BuilderContent, now: BuilderContent): BuilderDiff[] {
  const present = now.farmEvents ?? []
  const ids = new Set([...before, ...present].map(({ id }) => id))
  const place = (events: typeof before, id: string) => events.findIndex((event) => event.id === id)
  return [...ids]
    .filter((id) => {
      const [then, here] = [place(before, id), place(present, id)]
      return then !== here || !sameContent(before[then], present[here])
    })
    .map((id) => ({ area: 'farm', id, field: 'programação' }))
}

/** Returns the title of a goal or card, to show instead of its id, which operators don't know. */
function titleOf(made: unknown): Pick<BuilderDiff, 'field'> {
  const { text, name } = made as { text?: Partial<LocalizedString>; name?: unknown }
  const title = text?.pt ?? asRecord(name).pt
  return typeof title === 'string' ? { field: title } : {}
}

function byId(list: readonly unknown[] = []): Record<string, unknown> {
  return Object.fromEntries((list as readonly { id: string }[]).map((entry) => [entry.id, entry]))
}
