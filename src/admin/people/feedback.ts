/*
 * Averages visitors' ratings in two directions: across one row, and down one column. The row
 * average decides which rows the good and bad filters keep, and also fills a column of the
 * exported sheet. A missing game rating is left out of both averages instead of counting as zero.
 */
import type { DatedRow } from '#admin/cache/readRows.ts'
import type { SheetColumn } from '#admin/kit/spreadsheet.ts'
import { oneDecimal } from '#shell/kit/sparklinePath.ts'

/** A visitor's ratings of the test, the site and the game. */
export interface FeedbackRow extends DatedRow {
  id: string
  test_rating: number
  site_rating: number
  /** Null if the visitor hasn't played. */
  game_rating: number | null
  comment: string | null
  lang: string | null
  player_id: string | null
}

/**
 * Averages from 3 up to, but not including, 4 match neither `good` nor `bad`. An empty comment
 * counts as none.
 */
export const feedbackFilters = {
  all: { label: 'Todas', keeps: () => true },
  good: { label: 'Elogios (≥4)', keeps: (row: FeedbackRow) => rowAverage(row) >= 4 },
  bad: { label: 'Críticas (<3)', keeps: (row: FeedbackRow) => rowAverage(row) < 3 },
  comment: { label: 'Com observação', keeps: (row: FeedbackRow) => Boolean(row.comment) },
} as const

/**
 * Divides by 2 or 3, never by zero, since two of the ratings are required: 5 and 2 without a game
 * rating give 3.5.
 */
export function rowAverage({ test_rating, site_rating, game_rating }: FeedbackRow): number {
  const ratings = [test_rating, site_rating, ...(game_rating === null ? [] : [game_rating])]
  return ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length
}

/** Returns a column's average, skipping visitors who didn't rate it, or a dash if there are no ratings. */
export function columnAverage(
  rows: readonly FeedbackRow[],
  column: 'test_rating' | 'site_rating' | 'game_rating',
): string {
  const ratings = rows.map((row) => row[column]).filter((rating) => rating !== null)
  return ratings.length === 0 ? '–' : oneDecimal(ratings.reduce((a, b) => a + b, 0) / ratings.length)
}

/**
 * The average stays a number, rounded to one decimal: 8 / 3 becomes 27 / 10, or 2.7.
 */
export const feedbackColumns: readonly SheetColumn<FeedbackRow>[] = [
  { title: 'Data', width: 20, value: (row) => new Date(row.created_at).toLocaleString('pt-BR') },
  { title: 'Idioma', width: 8, value: (row) => row.lang },
  { title: 'Precisão do teste', width: 16, value: (row) => row.test_rating },
  { title: 'Visual e facilidade', width: 18, value: (row) => row.site_rating },
  { title: 'Zorbo Climb', width: 12, value: (row) => row.game_rating ?? 'Não jogou' },
  { title: 'Média', width: 8, value: (row) => Math.round(10 * rowAverage(row)) / 10 },
  { title: 'Observações', width: 60, value: (row) => row.comment },
  { title: 'ID', value: (row) => row.player_id },
]
