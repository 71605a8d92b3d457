import { sameJson } from '#shell/sameJson.ts'

/**
 * Returns whether two responses of the backend have the same JSON. If both contain the very same object, its content
 * isn't compared, which makes comparing a year of rows fast.
 */
export function sameResponse(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((entry, at) => sameResponse(entry, other[at]))
  }
  if (!isRecord(one) || !isRecord(other)) return sameJson(one, other)
  const [names, otherNames] = [Object.keys(one), Object.keys(other)]
  return (
    names.length === otherNames.length &&
    names.every((name, at) => name === otherNames[at] && sameResponse(one[name], other[name]))
  )
}

function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype
}
