import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { dayMs, fromBrasilia, toBrasilia } from './brasilia.ts'
import { addDays, carnivalDate, easterDate, type MonthDay, thanksgivingDate } from './feasts.ts'

/** The first day, and the day on which the event is over; that one may lie in the year after. */
type EventDays = readonly [first: MonthDay, end: MonthDay]

export interface SeasonEvent {
  id: string
  name: LocalizedString
  window: (year: number) => EventDays
  /** When the farm is decorated for the event, if that is not its whole window. */
  decorWindow?: (year: number) => EventDays
}

/**
 * The year's events. Every list of active events keeps this order. Goals are drawn by the days of all events so far:
 * other days, or another event, begin with a later year, or players lose what they have reached.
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
    // Christmas has the farm first.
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

/** Operators' choices by event id: on or off whatever the date says. */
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

/** The window in which the date lies, from its first moment to the first one after it. Overrides don't count. */
export function eventWindow(id: string, date: Date, decor = false): readonly [Date, Date] | undefined {
  const event = eventById(id)
  if (!event) return undefined
  const days = (decor && event.decorWindow) || event.window
  const year = toBrasilia(date).getUTCFullYear()
  // A window that opened last year may still be open.
  return [year - 1, year, year + 1]
    .map((startYear) => windowOf(days(startYear), startYear))
    .find(([start, end]) => start <= date && date < end)
}

export function eventWindowEnd(id: string, now = new Date()): Date | undefined {
  return eventWindow(id, now)?.[1]
}

/** What is left of the event as a short text; undefined while it is not on. */
export function eventTimeLeft(id: string, lang: Lang, now = new Date()): string | undefined {
  const end = eventWindowEnd(id, now)
  return end && countdownLabel(end.getTime(), lang, now.getTime())
}

/** The time until a moment as a short text: whole days, then hours and minutes. */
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

/** The thirty days before the holiday, the holiday and the day after it. */
function aroundHoliday(holiday: (year: number) => MonthDay): (year: number) => EventDays {
  return (year) => [addDays(year, holiday(year), -30), addDays(year, holiday(year), 2)]
}

function everyYear(first: MonthDay, end: MonthDay): (year: number) => EventDays {
  return () => [first, end]
}
