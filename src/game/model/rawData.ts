import { cutText } from '#shell/cutText.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { clamp } from './numbers.ts'

/** Helpers for the normalisers that read stored records and operators' JSON, where any value may be anything. */

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The value as a record; an empty one when it is none. */
export function asRecord(value: unknown): Readonly<Record<string, unknown>> {
  return isRecord(value) ? value : {}
}

export function asList(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : []
}

/** The texts of a list, in their order. */
export function stringList(value: unknown): string[] {
  return asList(value).filter((entry) => typeof entry === 'string')
}

/** The number held between its limits; the fallback for anything that is no finite number. */
export function clampOr(value: unknown, low: number, high: number, fallback: number): number {
  return typeof value === 'number' && Number.isFinite(value) ? clamp(value, low, high) : fallback
}

/** What the value reads as; 0 for no number. Objects are none, and some cannot even be converted. */
export function numberOf(value: unknown): number {
  return typeof value === 'object' ? 0 : Number(value) || 0
}

/** What the value reads as in whole numbers, rounded down and held between the limits; 0 for no number. */
export function wholeNumber(value: unknown, low: number, high: number): number {
  return clamp(Math.floor(numberOf(value)), low, high)
}

/** Operators' texts in every language. A blank one reads as the Portuguese text, and that one as the fallback. */
export function readTexts(raw: unknown, fallback = '', maxLength = Infinity): LocalizedString {
  const texts = asRecord(raw)
  const textOr = (text: unknown, other: string) =>
    typeof text === 'string' && text.trim() ? cutText(text, maxLength) : other
  const pt = textOr(texts.pt, fallback)
  return trilingual(pt, textOr(texts.en, pt), textOr(texts.es, pt))
}

/** Whether the value is one of the texts that are known. */
export function isOneOf<T extends string>(known: readonly T[], value: unknown): value is T {
  return (known as readonly unknown[]).includes(value)
}

/** Whether the value names an entry of the table. */
export function isKeyOf<T extends object>(table: T, value: unknown): value is keyof T {
  return typeof value === 'string' && Object.hasOwn(table, value)
}

/** Whether the value is a colour as `#rrggbb`. */
export function isHexColour(value: unknown): value is string {
  return typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value)
}
