import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { dayMs, fromBrasilia, toBrasilia } from './brasilia.ts'
import { addDays, carnivalDate, easterDate, type MonthDay, thanksgivingDate } from './feasts.ts'

/** The first day, and the day after the last one, which may be in the next year. */
type EventDays = readonly [first: MonthDay, end: MonthDay]

export interface SeasonEvent {
  id: string
  name: LocalizedString
  window: (year: number) => EventDays
  /** The days on which the farm is decorated. Defaults to the whole event. */
  decorWindow?: (year: number) => EventDays
}

/**
 * The year's events. Lists of active events keep this order. Only change dates or add events for future years: other
 * changes would replace the current goals, and players would lose their progress.
 */
export const EVENT_CALENDAR: readonly SeasonEvent[] = [
  {
    id: 'halloween',
    name: trilingual('Halloween', 'Halloween', 'Halloween'),
    window: aroundHoliday(() => [10, 31]),
  },
  {
    id: 'criancas',
    name: trilingual('Dia das Crianças', "Children's Day", 'Día del Niño'),
    window: aroundHoliday(() => [10, 12]),
  },
  {
    id: 'gracas',
    name: trilingual('Ação de Graças', 'Thanksgiving', 'Acción de Gracias'),
    window: aroundHoliday(thanksgivingDate),
  },
  {
    id: 'blackfriday',
    name: trilingual('Black Friday', 'Black Friday', 'Black Friday'),
    window: aroundHoliday((year) => addDays(year, thanksgivingDate(year), 1)),
  },
  {
    id: 'natal',
    name: trilingual('Natal', 'Christmas', 'Navidad'),
    window: aroundHoliday(() => [12, 25]),
  },
  {
    id: 'anonovo',
    name: trilingual('Ano-Novo', 'New Year', 'Año Nuevo'),
    window: aroundHoliday(() => [12, 31]),
    // These decorations start later than the event: before December 27, the farm still has its Christmas ones.
    decorWindow: everyYear([12, 27], [1, 3]),
  },
  {
    id: 'verao',
    name: trilingual('Verão', 'Summer', 'Verano'),
    window: everyYear([1, 16], [3, 21]),
  },
  {
    id: 'carnaval',
    name: trilingual('Carnaval', 'Carnival', 'Carnaval'),
    window: aroundHoliday(carnivalDate),
  },
  {
    id: 'pascoa',
    name: trilingual('Páscoa', 'Easter', 'Pascua'),
    window: aroundHoliday(easterDate),
  },
  {
    id: 'aniversario',
    name: trilingual('Aniversário do Zorbo Test', 'Zorbo Test Birthday', 'Aniversario de Zorbo Test'),
    window: everyYear([5, 1], [6, 1]),
  },
  {
    id: 'namorados',
    name: trilingual('Dia dos Namorados', "Valentine's", 'San Valentín'),
    window: aroundHoliday(() => [6, 12]),
  },
  {
    id: 'junina',
    name: trilingual('Festa Junina', 'June Festival', 'Fiesta de Junio'),
    window: aroundHoliday(() => [6, 24]),
  },
  {
    id: 'julho4',
    name: trilingual('4 de Julho', '4th of July', '4 de Julio'),
    window: aroundHoliday(() => [7, 4]),
  },
  {
    id: 'inverno',
    name: trilingual('Inverno', 'Winter', 'Invierno'),
    window: everyYear([7, 20], [8, 23]),
  },
  {
    id: 'independencia',
    name: trilingual('Independência do Brasil', 'Brazil Independence', 'Independencia de Brasil'),
    window: aroundHoliday(() => [9, 7]),
  },
  {
    id: 'primavera',
    name: trilingual('Primavera', 'Spring', 'Primavera'),
    window: everyYear([9, 22], [10, 23]),
  },
]

export function eventById(id: string): SeasonEvent | undefined {
  return EVENT_CALENDAR.find((event) => event.id === id)
}

/** Events that operators switched on or off regardless of the date, by id. */
type SeasonOverrides = Readonly<Record<string, boolean | undefined>>

export function isEventActive(id: string, overrides?: SeasonOverrides | null, now = new Date()): boolean {
  return overrideOf(id, overrides) ?? eventWindow(id, now) !== undefined
}

export function isEventDecorActive(
  id: string,
  overrides?: SeasonOverrides | null,
  now = new Date(),
): boolean {
  return overrideOf(id, overrides) ?? eventWindow(id, now, true) !== undefined
}

function overrideOf(id: string, overrides: SeasonOverrides | null | undefined): boolean | undefined {
  const choice = overrides?.[id]
  return typeof choice === 'boolean' ? choice : undefined
}

/** Returns the start and the (exclusive) end of the event if the date is within it. Ignores operators' overrides. */
export function eventWindow(id: string, date: Date, decor = false): readonly [Date, Date] | undefined {
  const event = eventById(id)
  if (!event) return undefined
  const days = (decor && event.decorWindow) || event.window
  const year = toBrasilia(date).getUTCFullYear()
  // Also check the neighbouring years, since an event can extend over New Year.
  return [year - 1, year, year + 1]
    .map((startYear) => windowOf(days(startYear), startYear))
    .find(([start, end]) => start <= date && date < end)
}

export function eventWindowEnd(id: string, now = new Date()): Date | undefined {
  return eventWindow(id, now)?.[1]
}

/** Returns the time left as a short text, or undefined if the event isn't active. */
export function eventTimeLeft(id: string, lang: Lang, now = new Date()): string | undefined {
  const end = eventWindowEnd(id, now)
  return end && countdownLabel(end.getTime(), lang, now.getTime())
}

/** Returns the time until `end` as a short text: in days, or in hours and minutes on the last day. */
export function countdownLabel(end: number, lang: Lang, now = Date.now()): string {
  const left = Math.max(0, end - now)
  if (left > dayMs) return `${Math.ceil(left / dayMs)} ${daysWord[lang]}`
  const minutes = Math.floor(left / 60_000)
  return `${twoDigits(Math.floor(minutes / 60))}h ${twoDigits(minutes % 60)}m`
}

const daysWord = trilingual('dias', 'days', 'días')

function twoDigits(value: number): string {
  return String(value).padStart(2, '0')
}

function windowOf([first, end]: EventDays, year: number): readonly [Date, Date] {
  return [startOfDay(year, first), startOfDay(end[0] < first[0] ? year + 1 : year, end)]
}

function startOfDay(year: number, [month, day]: MonthDay): Date {
  return fromBrasilia(Date.UTC(year, month - 1, day))
}

/** Returns a function that computes an event's days for a year: from 30 days before a holiday to the day after it. */
function aroundHoliday(holiday: (year: number) => MonthDay): (year: number) => EventDays {
  return (year) => [addDays(year, holiday(year), -30), addDays(year, holiday(year), 2)]
}

function everyYear(first: MonthDay, end: MonthDay): (year: number) => EventDays {
  return () => [first, end]
}
