import { hashKey } from '@tanstack/react-query'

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
  if (isSameDocument(newest, base)) return changed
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

/** What operators make has an id, and so is merged one by one. The order is that of the newest, with what is new here last. */
function mergeMade(
  base: readonly Made[],
  changed: readonly Made[],
  newest: readonly Made[],
): readonly Made[] {
  const byId = (list: readonly Made[]) => new Map(list.map((made) => [made.id, made]))
  const [before, here, there] = [byId(base), byId(changed), byId(newest)]
  const ids = new Set([...there.keys(), ...here.keys()])
  return Array.from(ids, (id) => merge(before.get(id), here.get(id), there.get(id)) as Made).filter(Boolean)
}

function isMembers(value: unknown): value is Members {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

function isListOfMade(value: unknown): value is readonly Made[] {
  return Array.isArray(value) && value.every((made) => isMembers(made) && typeof made.id === 'string')
}
