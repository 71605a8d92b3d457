import { cutText } from '#shell/cutText.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { clamp } from './numbers.ts'

/** Helpers for reading stored records and operators' JSON, where values may have any type. */

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** Returns the value if it is a record, otherwise an empty record. */
export function asRecord(value: unknown): Readonly<Record<string, unknown>> {
  return isRecord(value) ? value : {}
}

export function asList(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : []
}

/** Returns the strings in a list, in their order. */
export function stringList(value: unknown): string[] {
  return asList(value).filter((entry) => typeof entry === 'string')
}

/** Returns the number, clamped to the limits, or the fallback if the value isn't a finite number. */
export function clampOr(value: unknown, low: number, high: number, fallback: number): number {
  return typeof value === 'number' && Number.isFinite(value) ? clamp(value, low, high) : fallback
}

/**
 * Converts a value to a number, or to 0 if that isn't possible. Objects always become 0, since converting some of them
 * throws.
 */
export function numberOf(value: unknown): number {
  return typeof value === 'object' ? 0 : Number(value) || 0
}

/** Converts a value to a whole number from 0 to `high`, rounded down. Anything that isn't a number counts as 0. */
export function wholeNumber(value: unknown, high = Number.MAX_SAFE_INTEGER): number {
  return clamp(Math.floor(numberOf(value)), 0, high)
}

/** Like `wholeNumber`, but rounds to the nearest whole number. */
export function nearestWhole(value: unknown, low: number, high: number): number {
  return clamp(Math.round(numberOf(value)), low, high)
}

/**
 * Reads operators' texts in all languages. Blank texts are replaced with the Portuguese one, or with `fallback` if that
 * is blank, too.
 */
export function readTexts(raw: unknown, fallback = '', maxLength = Infinity): LocalizedString {
  const texts = asRecord(raw)
  const textOr = (text: unknown, other: string) =>
    typeof text === 'string' && text.trim() ? cutText(text, maxLength) : other
  const pt = textOr(texts.pt, fallback)
  return trilingual(pt, textOr(texts.en, pt), textOr(texts.es, pt))
}

/** Returns whether the value is one of the known strings. */
export function isOneOf<T extends string>(known: readonly T[], value: unknown): value is T {
  return (known as readonly unknown[]).includes(value)
}

/** Returns whether the value is a key of the table. */
export function isKeyOf<T extends object>(table: T, value: unknown): value is keyof T {
  return typeof value === 'string' && Object.hasOwn(table, value)
}

/** Returns whether the value is a colour in the form `#rrggbb`. */
export function isHexColour(value: unknown): value is string {
  return typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value)
}
