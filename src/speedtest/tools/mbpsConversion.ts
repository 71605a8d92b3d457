const bitsPerByte = 8
const megabitsPerGigabyte = 8000
const noNumber = '—'

const written = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2, useGrouping: false })

/** The number a field begins with, with a comma or a point; NaN when it begins with none. */
export function readNumber(text: string): number {
  return Number.parseFloat(text.replace(',', '.'))
}

/** A number as fields and table show it, the same in every language. */
export function writeNumber(value: number): string {
  return Number.isFinite(value) ? written.format(value) : noNumber
}

export const toMegabytes = (mbps: number) => mbps / bitsPerByte
export const toMegabits = (megabytesPerSecond: number) => megabytesPerSecond * bitsPerByte

/** How long 1 GB takes under ideal conditions. */
export function gigabyteTime(mbps: number): string {
  if (!(mbps > 0)) return noNumber
  const seconds = megabitsPerGigabyte / mbps
  if (seconds < 60) return `${Math.round(seconds)} s`
  const whole = Math.round(seconds)
  return `${Math.floor(whole / 60)} min ${whole % 60} s`
}
