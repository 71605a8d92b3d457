/*
 * Checks the labels in three languages around the limits between today, yesterday, days and full
 * dates.
 */
import { expect, test } from 'vitest'
import { relativeDateLabel } from './relativeDateLabel.ts'

/**
 * Months count from 0, so this is 8 March. 6 February is 30 days earlier, the last date labelled
 * in days.
 */
const now = new Date(2026, 2, 8, 9)

test.each([
  [new Date(2026, 2, 8, 0, 1), 'Hoje', 'Today', 'Hoy'],
  [new Date(2026, 2, 9), 'Hoje', 'Today', 'Hoy'],
  [new Date(2026, 2, 7, 23), 'Ontem', 'Yesterday', 'Ayer'],
  [new Date(2026, 1, 6), 'há 30 dias', '30 days ago', 'hace 30 días'],
  [new Date(2026, 1, 5), '5/fev/2026', 'Feb 5, 2026', '5/feb/2026'],
])('labels %s by its calendar day', (date, ...labels) => {
  const time = date.toISOString()
  expect((['pt', 'en', 'es'] as const).map((lang) => relativeDateLabel(time, lang, now))).toEqual(labels)
})

test('is empty for an entry without a date', () => {
  expect(relativeDateLabel('', 'pt')).toBe('')
})
