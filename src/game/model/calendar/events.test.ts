/*
 * Checks the calendar against fixed moments: conversion to and from Brasília time, movable feasts,
 * the window of each event, operators' overrides and the countdown text. The moment is passed in
 * wherever a function would otherwise use the clock, so the results don't depend on the day the
 * tests run. Expected moments are in UTC, and Brasília is three hours behind it, so a local day
 * starts at 03:00Z.
 */
import { expect, test } from 'vitest'
import { brasiliaToIso, isoToBrasilia } from './brasiliaTime.ts'
import {
  EVENT_CALENDAR,
  eventTimeLeft,
  eventWindow,
  eventWindowEnd,
  isEventActive,
  isEventDecorActive,
} from './events.ts'
import { carnivalDate, easterDate, thanksgivingDate } from './feasts.ts'

test('converts between a moment and the time in Brasília', () => {
  // Brasília is three hours behind UTC, so 12:30 there is 15:30Z.
  expect(brasiliaToIso('2025-03-01T12:30')).toBe('2025-03-01T15:30:00.000Z')
  // Seconds, a space instead of the `T` and an empty text all fail the pattern. Month 13 passes
  // it, and is only rejected because it parses to an invalid date.
  expect(['2025-03-01T12:30:00', '2025-03-01 12:30', '2025-13-01T12:30', ''].map(brasiliaToIso)).toEqual(
    Array(4).fill(undefined),
  )
  // Three hours earlier is still the previous day, here in the previous month. The result is cut
  // to 16 characters, since the field takes no seconds.
  expect(isoToBrasilia('2025-03-01T02:00:00.000Z')).toBe('2025-02-28T23:00')
  // `toISOString` throws for an invalid date, so the conversion must check for one first and fall
  // back to an empty field.
  expect(isoToBrasilia('tomorrow')).toBe('')
})

test('finds the dates of movable holidays', () => {
  // For 2026, the algorithm gets h = 12, l = 2 and m = 0, so 12 + 2 + 114 = 128. Dividing by 31
  // gives month 4 with remainder 4, and adding 1 makes it April 5.
  expect([2026, 2027, 2028].map(easterDate)).toEqual([
    [4, 5],
    [3, 28],
    [4, 16],
  ])
  // Each date is 47 days before the Easter above. 2028 is a leap year, so counting back from April
  // 16 must land on February 29, which is why `addDays` needs the year.
  expect([2026, 2027, 2028].map(carnivalDate)).toEqual([
    [2, 17],
    [2, 9],
    [2, 29],
  ])
  // November 2026 starts on a Sunday, so its first Thursday is the 5th and the fourth is the 26th.
  // In 2027 it starts on a Monday, which makes them the 4th and the 25th.
  expect([2026, 2027].map(thanksgivingDate)).toEqual([
    [11, 26],
    [11, 25],
  ])
})

// The second date is exclusive. For a holiday, the window starts 30 days before and ends at
// midnight two days after, so the day after the holiday still counts: October 31 gives October 1
// to November 2. The dates are written out rather than derived from the calendar, so a new event
// needs its own row.
test.each([
  ['halloween', '2026-10-01', '2026-11-02'],
  ['criancas', '2026-09-12', '2026-10-14'],
  ['gracas', '2026-10-27', '2026-11-28'],
  ['blackfriday', '2026-10-28', '2026-11-29'],
  ['natal', '2026-11-25', '2026-12-27'],
  ['anonovo', '2026-12-01', '2027-01-02'],
  ['verao', '2026-01-16', '2026-03-21'],
  ['carnaval', '2026-01-18', '2026-02-19'],
  ['pascoa', '2026-03-06', '2026-04-07'],
  ['aniversario', '2026-05-01', '2026-06-01'],
  ['namorados', '2026-05-13', '2026-06-14'],
  ['junina', '2026-05-25', '2026-06-26'],
  ['julho4', '2026-06-04', '2026-07-06'],
  ['inverno', '2026-07-20', '2026-08-23'],
  ['independencia', '2026-08-08', '2026-09-09'],
  ['primavera', '2026-09-22', '2026-10-23'],
])('%s runs from %s until %s, midnight in Brasília', (id, first, end) => {
  const [start, over] = [new Date(`${first}T03:00Z`), new Date(`${end}T03:00Z`)]
  expect(eventWindow(id, start)).toEqual([start, over])
  // The last millisecond still belongs to the event. For `anonovo` it falls in January 2027, so
  // the window is only found because `eventWindow` also tries the year before.
  expect(eventWindow(id, new Date(over.getTime() - 1))).toEqual([start, over])
  expect(eventWindow(id, new Date(start.getTime() - 1))).toBeUndefined()
  // The end itself is outside, so an event is over exactly at midnight.
  expect(eventWindow(id, over)).toBeUndefined()
})

test('lets New Year last into January, and a day longer on the farm, where it starts after Christmas', () => {
  // Returns the ids of the active events and of those that decorate the farm, both in calendar
  // order. The overrides are null, so the dates alone decide.
  const open = (time: string) => {
    const now = new Date(time)
    const ids = EVENT_CALENDAR.map((event) => event.id)
    return [
      ids.filter((id) => isEventActive(id, null, now)),
      ids.filter((id) => isEventDecorActive(id, null, now)),
    ]
  }
  // One second before January 2 in Brasília, the event is still on. It began in the previous year.
  expect(open('2026-01-02T02:59:59Z')).toEqual([['anonovo'], ['anonovo']])
  // The event ends as January 2 begins, but its `decorWindow` lasts until January 3.
  expect(open('2026-01-02T03:00:00Z')).toEqual([[], ['anonovo']])
  expect(open('2026-01-03T03:00:00Z')).toEqual([[], []])
  // Both events are open on December 26, but New Year's decorations wait until the 27th. Christmas
  // has no `decorWindow`, so its decorations follow the event itself.
  expect(open('2026-12-26T12:00:00Z')).toEqual([['natal', 'anonovo'], ['natal']])
})

test('lets operators switch events on and off without changing their windows', () => {
  const july = new Date('2026-07-15T12:00Z')
  const october = new Date('2026-10-13T12:00Z')
  // October 13 is within the Halloween window, so only the override can switch it off. `false`
  // must count as a choice, not as a missing value.
  expect(isEventActive('halloween', { halloween: false }, october)).toBe(false)
  expect(isEventActive('verao', { verao: true }, july)).toBe(true)
  // An event that is switched on outside its dates has no end, and therefore no countdown either.
  expect(eventWindowEnd('verao', july)).toBeUndefined()
  expect(eventTimeLeft('verao', 'pt', july)).toBeUndefined()
  // The override is consulted before the calendar, so it even works for an id that the calendar
  // doesn't contain.
  expect(isEventActive('unheard-of', { 'unheard-of': true }, july)).toBe(true)
  // Looking up `constructor` in an empty object finds an inherited function. Only booleans count
  // as overrides, so it is ignored, and the calendar has no such event.
  expect(isEventActive('constructor', {}, july)).toBe(false)
})

test('says how much time is left', () => {
  // Counts back from the end of Christmas, midnight in Brasília on December 27, so that exactly
  // `ms` milliseconds are left.
  const timeLeft = (ms: number, lang: 'pt' | 'en' | 'es' = 'pt') =>
    eventTimeLeft('natal', lang, new Date(Date.parse('2026-12-27T03:00Z') - ms))
  const day = 86_400_000
  // Exactly one day isn't more than a day, so it is shown as hours, which can therefore reach 24.
  expect(timeLeft(day)).toBe('24h 00m')
  // Days are rounded up: one millisecond over a day already gives 2. The number of days is thus
  // never 1, and the words need no singular.
  expect([timeLeft(day + 1), timeLeft(day + 1, 'en'), timeLeft(2 * day + 1, 'es')]).toEqual([
    '2 dias',
    '2 days',
    '3 días',
  ])
  // 90 minutes are split into one hour and 30 minutes, both padded to two digits.
  expect(timeLeft(90 * 60_000)).toBe('01h 30m')
})
