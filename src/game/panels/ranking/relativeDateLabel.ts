import { type Lang, type Localized, trilingual } from '#shell/languages.ts'

const months: Localized<string> = trilingual(
  'jan fev mar abr mai jun jul ago set out nov dez',
  'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec',
  'ene feb mar abr may jun jul ago sep oct nov dic',
)
const today = trilingual('Hoje', 'Today', 'Hoy')
const yesterday = trilingual('Ontem', 'Yesterday', 'Ayer')
const daysAgo = trilingual('há {n} dias', '{n} days ago', 'hace {n} días')

/** Formats a date as "3 days ago", or as a full date if it is more than 30 days ago. */
export function relativeDateLabel(time: string, lang: Lang, now = new Date()): string {
  const date = new Date(time)
  if (Number.isNaN(date.getTime())) return ''
  // Rounded, because a day on which the clocks change has 23 or 25 hours.
  const days = Math.round((midnightOf(now) - midnightOf(date)) / 86_400_000)
  if (days <= 0) return today[lang]
  if (days === 1) return yesterday[lang]
  if (days <= 30) return daysAgo[lang].replace('{n}', String(days))
  const [day, year] = [date.getDate(), date.getFullYear()]
  const month = months[lang].split(' ')[date.getMonth()]
  return lang === 'en' ? `${month} ${day}, ${year}` : `${day}/${month}/${year}`
}

function midnightOf(date: Date): number {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime()
}
