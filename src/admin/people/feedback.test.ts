/*
 * Checks the averages, the filters and the exported cells against four sample rows, two of them
 * without a game rating.
 */
import { expect, test } from 'vitest'
import { columnAverage, type FeedbackRow, feedbackColumns, feedbackFilters } from './feedback.ts'

const row = (
  test_rating: number,
  site_rating: number,
  game_rating: number | null,
  comment = '',
): FeedbackRow => ({
  ...{ id: '1', created_at: '2026-03-02T12:00:00Z', lang: 'pt', player_id: null },
  ...{ test_rating, site_rating, game_rating, comment },
})
const rows = [row(4, 4, 4), row(3, 3, null, 'ok'), row(1, 2, 5), row(5, 2, null)]

test('averages the ratings, and filters by them', () => {
  // The two null ratings are skipped, so the average is (4 + 5) / 2.
  expect([columnAverage(rows, 'game_rating'), columnAverage([], 'game_rating')]).toEqual(['4.5', '–'])
  const kept = Object.values(feedbackFilters).map(({ keeps }) => rows.filter(keeps).length)
  // The row averages are 4, 3, 2.67 and 3.5: exactly 3 is not yet a criticism.
  expect(kept).toEqual([4, 1, 1, 1])
})

test('the export shows who has not played', () => {
  const cells = Object.fromEntries(feedbackColumns.map(({ title, value }) => [title, value(rows[3]!)]))
  expect(cells).toMatchObject({ 'Zorbo Climb': 'Não jogou', Média: 3.5 })
})
