import { type CostRecord, currencies } from '#game/model/cost.ts'
import { isOneOf, isRecord } from '#game/model/rawData.ts'
import { sameContent, toCanonicalJson } from '#shell/sameJson.ts'

type JsonRecord = Readonly<Record<string, unknown>>

/**
 * Returns a three-way merge of `changed` and `newest`, two edited versions of `base`. If both changed the same value,
 * `changed` wins.
 */
export function mergeChanges<T>(base: T, changed: T, newest: T): T {
  return merge(base, changed, newest) as T
}

function merge(base: unknown, changed: unknown, newest: unknown, name = ''): unknown {
  if (isSame(changed, base)) return newest
  if (isSame(newest, base) || isIndivisible(changed, name)) return changed
  // Treat a removed collection as empty, so that entries the other side has added to it are kept.
  const [ours, theirs] = [changed ?? emptyCollection(name, newest), newest ?? emptyCollection(name, changed)]
  if (isRecord(ours) && isRecord(theirs)) return mergeRecords(isRecord(base) ? base : {}, ours, theirs)
  if (Array.isArray(ours) && Array.isArray(theirs)) {
    return mergeLists(Array.isArray(base) ? base : [], ours, theirs)
  }
  return changed
}

/** Returns whether two values are equal. In prices, a missing amount counts as 0. */
function isSame(a: unknown, b: unknown): boolean {
  if (isCostRecord(a) && isCostRecord(b)) return currencies.every((each) => (a[each] || 0) === (b[each] || 0))
  return sameContent(a, b)
}

function mergeRecords(base: JsonRecord, changed: JsonRecord, newest: JsonRecord): JsonRecord {
  const names = new Set([...Object.keys(newest), ...Object.keys(changed)])
  const merged = Array.from(
    names,
    (name) => [name, merge(base[name], changed[name], newest[name], name)] as const,
  )
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined))
}

/**
 * The names of records whose entries are independent: if one side removes such a record, entries added by the other
 * side are kept. Any other record is kept or removed as a whole.
 */
const collections = [
  ...['tabs', 'seasons', 'items', 'daily', 'ach', 'cards', 'howto', 'edit'],
  ...['builder', 'sprites', 'skins', 'farm'],
]

function emptyCollection(name: string, other: unknown): unknown {
  if (Array.isArray(other)) return []
  return isRecord(other) && isOneOf(collections, name) ? {} : undefined
}

/**
 * Returns whether a value can only be replaced as a whole: a notice, the amounts of a price, or a drawing, whose data
 * refers to its palette.
 */
function isIndivisible(value: unknown, name: string): boolean {
  if (!isRecord(value)) return false
  return (
    name === 'notice' || ('palette' in value && 'data' in value) || (isCostRecord(value) && !isEmpty(value))
  )
}

type List = readonly unknown[]
type EntriesByKey = ReadonlyMap<string, unknown>

/**
 * Merges lists entry by entry. Lists of numbers are replaced as a whole, because each contains the two ends of a range.
 */
function mergeLists(base: List, changed: List, newest: List): List {
  const lists = [base, changed, newest]
  const everyEntry = (is: (entry: unknown) => boolean) => lists.every((list) => list.every(is))
  if (everyEntry((entry) => typeof entry === 'number')) return changed
  if (everyEntry(isCostRecord)) {
    // Match daily rewards by their position in the list, which is their day in the seven-day cycle.
    const [before, ours, theirs] = lists.map(
      (list) => new Map(list.map((entry, day) => [String(day), entry])),
    )
    return mergeKeyed(before!, ours!, theirs!)
  }
  if (everyEntry(hasId)) {
    const [before, ours, theirs] = lists.map(
      (list) => new Map((list as WithId[]).map((entry) => [entry.id, entry])),
    )
    return mergeKeyed(before!, ours!, theirs!)
  }
  return mergeKeyed(keyByPosition(base, base), keyByPosition(changed, base), keyByPosition(newest, base))
}

/**
 * Merges the entries with the same key. Uses the order of `theirs` and appends entries that only `ours` has, or the
 * other way round if `ours` was reordered.
 */
function mergeKeyed(before: EntriesByKey, ours: EntriesByKey, theirs: EntriesByKey): List {
  const isReordered = !sameContent(
    [...before.keys()].filter((id) => ours.has(id)),
    [...ours.keys()].filter((id) => before.has(id)),
  )
  const [first, last] = isReordered ? [ours, theirs] : [theirs, ours]
  const ids = new Set([...first.keys(), ...last.keys()])
  return Array.from(ids, (id) => merge(before.get(id), ours.get(id), theirs.get(id))).filter(
    (entry) => entry !== undefined,
  )
}

/**
 * Assigns keys to entries that have no id. An entry's key is the position of the same or the most similar entry in
 * `base`, or its content if it is new.
 */
function keyByPosition(list: List, base: List): EntriesByKey {
  const unmatched = new Map(base.entries())
  const take = (place: number | undefined) => {
    if (place !== undefined) unmatched.delete(place)
    return place
  }
  const same = list.map((entry) => take([...unmatched.keys()].find((at) => isSame(unmatched.get(at), entry))))
  const keyed = new Map<string, unknown>()
  for (const [at, entry] of list.entries()) {
    const [mostSimilar] = Array.from(unmatched, ([place, before]) => ({
      place,
      share: similarity(entry, before),
    }))
      .filter(({ share }) => share > 0.5)
      .sort((a, b) => b.share - a.share || Math.abs(a.place - at) - Math.abs(b.place - at))
    const place = same[at] ?? take(mostSimilar?.place)
    let key = place === undefined ? toCanonicalJson([entry]) : String(place)
    while (keyed.has(key)) key += '+'
    keyed.set(key, entry)
  }
  return keyed
}

/**
 * Returns the share of values that two entries have in common, from 0 to 1. Plain strings always count as alike,
 * because one may have replaced the other.
 */
function similarity(a: unknown, b: unknown): number {
  if (typeof a === 'string' && typeof b === 'string') return 1
  const [ours, theirs] = [leaves(a), leaves(b)]
  return ours.filter((leaf) => theirs.includes(leaf)).length / Math.max(ours.length, theirs.length, 1)
}

function leaves(value: unknown, path = ''): string[] {
  if (typeof value !== 'object' || value === null) return [`${path}=${value}`]
  return Object.entries(value).flatMap(([name, child]) => leaves(child, `${path}.${name}`))
}

interface WithId {
  id: string
}

function hasId(entry: unknown): entry is WithId {
  return isRecord(entry) && typeof entry.id === 'string'
}

function isCostRecord(value: unknown): value is CostRecord {
  return isRecord(value) && Object.keys(value).every((name) => isOneOf(currencies, name))
}

function isEmpty(value: object): boolean {
  return Object.keys(value).length === 0
}
