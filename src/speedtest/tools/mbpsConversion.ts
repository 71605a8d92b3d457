import { type Lang, trilingual } from '#shell/languages.ts'

const bitsPerByte = 8
const megabitsPerGigabyte = 8000
const noNumber = '—'

const written = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2, useGrouping: false })

/** Match numbers with thousands separators, such as "1.500" or "1,500", at the start of a string. */
const withPoints = /^\s*-?[1-9]\d{0,2}(\.\d{3})+(?!\d)/
const withCommas = /^\s*-?[1-9]\d{0,2}(,\d{3})+(?!\d)/
const groupedThousands = trilingual(withPoints, withCommas, withPoints)

/**
 * Returns the number at the start of a string, or NaN. A comma or point that isn't a thousands separator is the decimal
 * separator.
 */
export function readNumber(text: string, lang: Lang): number {
  const plain = text.replace(groupedThousands[lang], (whole) => whole.replace(/[.,]/g, ''))
  return Number.parseFloat(plain.replace(',', '.'))
}

/** Formats a number for the fields and the table, the same in every language. */
export function formatNumber(value: number): string {
  return Number.isFinite(value) ? written.format(value) : noNumber
}

export const toMegabytes = (mbps: number) => mbps / bitsPerByte
export const toMegabits = (megabytesPerSecond: number) => megabytesPerSecond * bitsPerByte

/** Returns how long a download of 1 GB takes under ideal conditions. */
export function gigabyteTime(mbps: number): string {
  if (!(mbps > 0)) return noNumber
  const seconds = megabitsPerGigabyte / mbps
  if (seconds < 60) return `${Math.round(seconds)} s`
  const whole = Math.round(seconds)
  return `${Math.floor(whole / 60)} min ${whole % 60} s`
}
