import { clamp } from '#game/model/numbers.ts'

/** Far deeper than anything the site stores. Thousands of levels would overflow the database's stack. */
const maxDepth = 100
/**
 * Larger numbers are reduced to this one, because the database would write out all 300 digits of 1e300. Numbers closer
 * to 0 than `minNumber` become 0.
 */
const maxNumber = Number.MAX_SAFE_INTEGER
const minNumber = 1e-20

/** Parses untrusted JSON into a value that can be stored. Throws if it is invalid or nested too deeply. */
export function parseJson(text: string): unknown {
  return storable(JSON.parse(text))
}

/** Returns a copy whose strings and numbers the database accepts. Store this copy, never the original. */
export function storable(value: unknown, levels = maxDepth): unknown {
  if (typeof value === 'string') return storableText(value)
  if (typeof value === 'number') return storableNumber(value)
  if (typeof value !== 'object' || value === null) return value
  if (levels === 0) throw new SyntaxError('JSON nested too deeply')
  if (Array.isArray(value)) return value.map((entry) => storable(entry, levels - 1))
  const entries = Object.entries(value)
  return Object.fromEntries(entries.map(([name, entry]) => [storableText(name), storable(entry, levels - 1)]))
}

/** Replaces NUL and unpaired surrogates, which remain when a string is cut in the middle of an emoji. */
function storableText(text: string): string {
  return text.toWellFormed().replaceAll('\0', '\ufffd')
}

function storableNumber(number: number): number {
  return Math.abs(number) < minNumber ? 0 : clamp(number, -maxNumber, maxNumber)
}
