import { clamp } from '#game/model/numbers.ts'

/** Far deeper than anything the site stores. Thousands of levels would overflow the database's stack. */
const maxDepth = 100
/** The database writes every digit of a number, and 1e300 has 300 of them. No figure of the site is near these. */
const maxNumber = Number.MAX_SAFE_INTEGER
const minNumber = 1e-20

/** Reads JSON from outside, in a form that can be stored. Throws when it is none, or nested too deeply. */
export function parseJson(text: string): unknown {
  return storable(JSON.parse(text))
}

/** The same value with texts and numbers that the database takes. Hand it this, never the text that came. */
export function storable(value: unknown, levels = maxDepth): unknown {
  if (typeof value === 'string') return storableText(value)
  if (typeof value === 'number') return storableNumber(value)
  if (typeof value !== 'object' || value === null) return value
  if (levels === 0) throw new SyntaxError('JSON nested too deeply')
  if (Array.isArray(value)) return value.map((entry) => storable(entry, levels - 1))
  const members = Object.entries(value)
  return Object.fromEntries(
    members.map(([name, member]) => [storableText(name), storable(member, levels - 1)]),
  )
}

/** Without NUL and halves of a pair, such as a text that was cut inside of an emoji ends with. */
function storableText(text: string): string {
  return text.toWellFormed().replaceAll('\0', '\ufffd')
}

function storableNumber(number: number): number {
  return Math.abs(number) < minNumber ? 0 : clamp(number, -maxNumber, maxNumber)
}
