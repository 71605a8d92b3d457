import { hashKey } from '@tanstack/react-query'
import { currencies } from '#game/model/cost.ts'
import { isOneOf } from '#game/model/rawData.ts'

type Members = Readonly<Record<string, unknown>>

/**
 * Brings into the newest version what was changed here since `base`. What somebody else changed meanwhile stays, unless
 * it is the very same thing.
 */
export function mergeChanges<T>(base: T, changed: T, newest: T): T {
  return merge(base, changed, newest) as T
}

/** Whether two documents say the same, whatever the order of their members. Absent members are no members. */
export function isSameDocument(a: unknown, b: unknown): boolean {
  return a === b || hashKey([a ?? null]) === hashKey([b ?? null])
}

function merge(base: unknown, changed: unknown, newest: unknown): unknown {
  if (isSameDocument(changed, base)) return newest
  if (isSameDocument(newest, base) || isIndivisible(changed)) return changed
  if (isMembers(changed) && isMembers(newest))
    return mergeMembers(isMembers(base) ? base : {}, changed, newest)
  if (isListOfMade(changed) && isListOfMade(newest)) {
    return mergeMade(isListOfMade(base) ? base : [], changed, newest)
  }
  return changed
}

function mergeMembers(base: Members, changed: Members, newest: Members): Members {
  const names = new Set([...Object.keys(newest), ...Object.keys(changed)])
  const merged = Array.from(names, (name) => [name, merge(base[name], changed[name], newest[name])] as const)
  return Object.fromEntries(merged.filter(([, value]) => value !== undefined))
}

interface Made {
  id: string
}

/** The letters of a drawing name colours of its own palette, and a price is due in all its currencies. */
function isIndivisible(value: unknown): boolean {
  if (!isMembers(value)) return false
  const names = Object.keys(value)
  return (
    ('palette' in value && 'data' in value) ||
    (names.length > 0 && names.every((name) => isOneOf(currencies, name)))
  )
}

/**
 * What operators make has an id, and so is merged one by one. The order is that of the newest, with what is new here
 * last, or the other way round where it was changed here.
 */
function mergeMade(
  base: readonly Made[],
  changed: readonly Made[],
  newest: readonly Made[],
): readonly Made[] {
  const byId = (list: readonly Made[]) => new Map(list.map((made) => [made.id, made]))
  const [before, here, there] = [byId(base), byId(changed), byId(newest)]
  const isReordered = !isSameDocument(
    [...before.keys()].filter((id) => here.has(id)),
    [...here.keys()].filter((id) => before.has(id)),
  )
  const [first, last] = isReordered ? [here, there] : [there, here]
  const ids = new Set([...first.keys(), ...last.keys()])
  return Array.from(ids, (id) => merge(before.get(id), here.get(id), there.get(id)) as Made).filter(Boolean)
}

function isMembers(value: unknown): value is Members {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

function isListOfMade(value: unknown): value is readonly Made[] {
  return Array.isArray(value) && value.every((made) => isMembers(made) && typeof made.id === 'string')
}
