/*
 * Pins when the operators' notice shows at a fixed moment: an end time one second ahead shows it,
 * one equal to `now` already hides it.
 */
import { expect, test } from 'vitest'
import { isNoticeActive } from './notice.ts'

const now = Date.parse('2026-06-01T12:00Z')
const text = { pt: 'Olá' }

test.each([
  [undefined, false],
  [{ on: false, text }, false],
  [{ on: true, text }, true],
  [{ on: true, text: { pt: ' ', es: '' } }, false],
  [{ on: true, text, until: '2026-06-01T12:00:01Z' }, true],
  [{ on: true, text, until: '2026-06-01T12:00:00Z' }, false],
  [{ on: true, text, until: 'soon' }, false],
])('%j is shown: %s', (notice, active) => {
  expect(isNoticeActive(notice, now)).toBe(active)
  // `now` goes through Number, so a Date must behave like its timestamp.
  expect(isNoticeActive(notice, new Date(now))).toBe(active)
})
