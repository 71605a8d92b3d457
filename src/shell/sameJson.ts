import { attempt } from './attempt.ts'

/** Returns whether two values have the same JSON. An undefined value counts as null. */
export function sameJson(a: unknown, b: unknown): boolean {
  return attempt(() => JSON.stringify(a ?? null) === JSON.stringify(b ?? null), false)
}

/** Returns whether two values have the same JSON, regardless of the order of their properties. */
export function sameContent(a: unknown, b: unknown): boolean {
  return a === b || attempt(() => toCanonicalJson(a) === toCanonicalJson(b), false)
}

/** Returns a value's JSON, with the properties of every record sorted by name. */
export function toCanonicalJson(value: unknown): string {
  return JSON.stringify(value ?? null, (_, part) => {
    if (typeof part !== 'object' || part === null || Array.isArray(part)) return part
    return Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1)))
  })
}
