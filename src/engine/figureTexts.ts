/*
 * Turns durations in milliseconds into text in three languages. The unit is chosen by size, and
 * the list of stability durations is built once, when the module loads.
 */
import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { stabilityDurations } from './figures.ts'

const units = {
  seconds: { ms: 1000, name: trilingual('segundo', 'second', 'segundo') },
  minutes: { ms: 60_000, name: trilingual('minuto', 'minute', 'minuto') },
}
const orWord = trilingual('ou', 'or', 'o')

/**
 * 59,999 ms still counts as seconds, 60,000 ms as minutes. Returning the shared objects lets
 * `listDurations` compare units by identity.
 */
const unitOf = (durationMs: number) => units[durationMs < units.minutes.ms ? 'seconds' : 'minutes']
const amountOf = (durationMs: number) => durationMs / unitOf(durationMs).ms

export const maxStabilityMinutes = Math.max(...stabilityDurations) / units.minutes.ms

export function durationText(durationMs: number, lang: Lang): string {
  const amount = amountOf(durationMs)
  // Adding "s" forms the plural of both units in all three languages.
  return `${amount} ${unitOf(durationMs).name[lang]}${amount === 1 ? '' : 's'}`
}

/** The stability test's durations, with each unit named once, as in "30 seconds, 1 or 3 minutes". */
export const stabilityDurationsText: LocalizedString = trilingual(
  listDurations('pt'),
  listDurations('en'),
  listDurations('es'),
)

function listDurations(lang: Lang): string {
  const texts = stabilityDurations.map((duration, index) => {
    const next = stabilityDurations[index + 1]
    const nextShowsUnit = next !== undefined && unitOf(next) === unitOf(duration)
    // 60,000 gives just "1" because 180,000 is also in minutes, while 30,000 gives "30 seconds"
    // because the unit changes after it.
    return nextShowsUnit ? String(amountOf(duration)) : durationText(duration, lang)
  })
  return `${texts.slice(0, -1).join(', ')} ${orWord[lang]} ${texts.at(-1)}`
}
