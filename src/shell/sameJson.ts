import { attempt } from './attempt.ts'

/** Whether two values have the same JSON text. An absent value counts as null. */
export function sameJson(a: unknown, b: unknown): boolean {
  return attempt(() => JSON.stringify(a ?? null) === JSON.stringify(b ?? null), false)
}

/** Whether two values are the same JSON, whatever the order of members. */
export function sameContent(a: unknown, b: unknown): boolean {
  return a === b || attempt(() => contentText(a) === contentText(b), false)
}

/** The JSON text of a value with the members of every record in the order of their names. */
export function contentText(value: unknown): string {
  return JSON.stringify(value ?? null, (_, part) => {
    if (typeof part !== 'object' || part === null || Array.isArray(part)) return part
    return Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1)))
  })
}
