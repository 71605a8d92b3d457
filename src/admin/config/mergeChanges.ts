import { type CostRecord, currencies } from '#game/model/cost.ts'
import { isOneOf } from '#game/model/rawData.ts'
import { contentText, sameContent } from '#shell/sameJson.ts'

type Members = Readonly<Record<string, unknown>>

/**
 * Brings into the newest version what was changed here since `base`. What somebody else changed meanwhile stays, unless
 * it is the very same thing.
 */
export function mergeChanges<T>(base: T, changed: T, newest: T): T {
  return merge(base, changed, newest) as T
}

function merge(base: unknown, changed: unknown, newest: unknown, name = ''): unknown {
  if (isSame(changed, base)) return newest
  if (isSame(newest, base) || isIndivisible(changed)) return changed
  // Whoever took a whole collection away did so with what he saw in it, and not with what the other one put in.
  const [here, there] = [changed ?? emptyCollection(name, newest), newest ?? emptyCollection(name, changed)]
  if (isMembers(here) && isMembers(there)) return mergeMembers(isMembers(base) ? base : {}, here, there)
  if (Array.isArray(here) && Array.isArray(there)) {
    return mergeLists(Array.isArray(base) ? base : [], here, there)
  }
  return changed
}

/** An amount of 0 says as much as none. */
function isSame(a: unknown, b: unknown): boolean {
  if (isAmounts(a) && isAmounts(b)) return currencies.every((each) => (a[each] || 0) === (b[each] || 0))
  return sameContent(a, b)
}

function mergeMembers(base: Members, changed: Members, newest: Members): Members {
  const names = new Set([...Object.keys(newest), ...Object.keys(changed)])
  const merged = Array.from(
    names,
    (name) => [name, merge(base[name], changed[name], newest[name], name)] as const,
  )
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined))
}

/** Records whose members each stand for themselves. Any other one is there as a whole, or not at all. */
const collections = [
  ...['tabs', 'seasons', 'items', 'daily', 'ach', 'cards', 'howto', 'edit'],
  ...['builder', 'sprites', 'skins', 'farm'],
]

function emptyCollection(name: string, other: unknown): unknown {
  if (Array.isArray(other)) return []
  return isMembers(other) && isOneOf(collections, name) ? {} : undefined
}

/** The letters of a drawing name colours of its own palette, and a price is due in all its currencies. */
function isIndivisible(value: unknown): boolean {
  return (
    isMembers(value) && (('palette' in value && 'data' in value) || (isAmounts(value) && !isEmpty(value)))
  )
}

type List = readonly unknown[]
type Keyed = ReadonlyMap<string, unknown>

/** Lists are merged entry by entry, except pairs of numbers, which are the ends of a range. */
function mergeLists(base: List, changed: List, newest: List): List {
  const lists = [base, changed, newest]
  const haveAll = (is: (entry: unknown) => boolean) => lists.every((list) => list.every(is))
  if (haveAll((entry) => typeof entry === 'number')) return changed
  if (haveAll(isAmounts)) {
    // The days of a week.
    const [before, here, there] = lists.map((list) => new Map(list.map((entry, day) => [String(day), entry])))
    return mergeKeyed(before!, here!, there!)
  }
  if (haveAll(isMade)) {
    const [before, here, there] = lists.map(
      (list) => new Map((list as Made[]).map((made) => [made.id, made])),
    )
    return mergeKeyed(before!, here!, there!)
  }
  return mergeKeyed(recognized(base, base), recognized(changed, base), recognized(newest, base))
}

/**
 * The order is that of the newest, with what is new here last, or the other way round where it was changed here.
 */
function mergeKeyed(before: Keyed, here: Keyed, there: Keyed): List {
  const isReordered = !sameContent(
    [...before.keys()].filter((id) => here.has(id)),
    [...here.keys()].filter((id) => before.has(id)),
  )
  const [first, last] = isReordered ? [here, there] : [there, here]
  const ids = new Set([...first.keys(), ...last.keys()])
  return Array.from(ids, (id) => merge(before.get(id), here.get(id), there.get(id))).filter(
    (entry) => entry !== undefined,
  )
}

/**
 * Entries without an id go by the place that they had in the list of before: that of the same entry, else that of the
 * one which is most alike. Others are new, and known by what they say.
 */
function recognized(list: List, base: List): Keyed {
  const free = new Map(base.entries())
  const take = (place: number | undefined) => {
    if (place !== undefined) free.delete(place)
    return place
  }
  const same = list.map((entry) => take([...free.keys()].find((at) => isSame(free.get(at), entry))))
  const keyed = new Map<string, unknown>()
  for (const [at, entry] of list.entries()) {
    const [alike] = Array.from(free, ([place, before]) => ({ place, share: likeness(entry, before) }))
      .filter(({ share }) => share > 0.5)
      .sort((a, b) => b.share - a.share || Math.abs(a.place - at) - Math.abs(b.place - at))
    const place = same[at] ?? take(alike?.place)
    let key = place === undefined ? contentText([entry]) : String(place)
    while (keyed.has(key)) key += '+'
    keyed.set(key, entry)
  }
  return keyed
}

/** The share of their texts and numbers in which two entries agree. One text may stand in another's place. */
function likeness(a: unknown, b: unknown): number {
  if (typeof a === 'string' && typeof b === 'string') return 1
  const [here, there] = [leaves(a), leaves(b)]
  return here.filter((leaf) => there.includes(leaf)).length / Math.max(here.length, there.length, 1)
}

function leaves(value: unknown, path = ''): string[] {
  if (typeof value !== 'object' || value === null) return [`${path}=${value}`]
  return Object.entries(value).flatMap(([name, member]) => leaves(member, `${path}.${name}`))
}

interface Made {
  id: string
}

function isMade(entry: unknown): entry is Made {
  return isMembers(entry) && typeof entry.id === 'string'
}

function isAmounts(value: unknown): value is CostRecord {
  return isMembers(value) && Object.keys(value).every((name) => isOneOf(currencies, name))
}

function isEmpty(value: object): boolean {
  return Object.keys(value).length === 0
}

function isMembers(value: unknown): value is Members {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
