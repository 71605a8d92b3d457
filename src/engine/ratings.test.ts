/*
 * Checks the score, the rating of each use and the overall verdict with fixed metrics, without any
 * network. Most cases start from `good` and change one or two metrics, so that a different level
 * can be traced to them.
 */
import { expect, test } from 'vitest'
import { judgeResult, overallVerdictText, type RatingLevel, rateUseProfiles } from './ratings.ts'
import { computeScore } from './score.ts'

/**
 * Reaches level 5 in three profiles. Its upload of 20 limits home office to 4, and its download of
 * 100 limits many devices to 3.
 */
const good = { download: 100, upload: 20, ping: 20, jitter: 2, packetLoss: 0, stability: 95 }
const unmeasured = {
  download: null,
  upload: null,
  ping: null,
  jitter: null,
  packetLoss: null,
  stability: null,
}

test.each([
  [good, 84],
  [{ download: 500, upload: 200, ping: 10, jitter: 0, packetLoss: 0, stability: 100 }, 100],
  [{ download: 0.2, upload: 1, ping: 900, jitter: 90, packetLoss: 50, stability: 0 }, 0],
  [{ ...unmeasured, download: 100, ping: 20 }, null],
  [{ ...unmeasured, download: 100, ping: 20, packetLoss: 0 }, 86],
])('%j scores %s', (metrics, score) => {
  expect(computeScore(metrics)).toBe(score)
})

/**
 * Keeps only the level, the weakest metric and the partial flag, by profile id.
 */
const ratingsOf = (metrics: Parameters<typeof rateUseProfiles>[0]) =>
  Object.fromEntries(
    rateUseProfiles(metrics).map(({ id, level, weakest, partial }) => [id, [level, weakest, partial]]),
  )

test('each use is limited by its weakest critical metric, or by the first of equally weak ones', () => {
  expect(ratingsOf(good)).toEqual({
    jogos: [5, null, false],
    streaming: [5, null, false],
    videochamadas: [5, null, false],
    homeoffice: [4, 'upload', false],
    dispositivos: [3, 'download', false],
  })
  expect(ratingsOf({ ...good, packetLoss: 0.1 }).jogos).toEqual([4, 'packetLoss', false])
})

test('a very poor metric that is not critical lowers a rating by one level, but never below 1', () => {
  expect(ratingsOf({ ...good, download: 3 }).jogos).toEqual([4, 'download', false])
  // A ping of 200 is already at level 1, so the penalty for the download changes nothing, and the
  // critical metric stays the named one.
  expect(ratingsOf({ ...good, ping: 200, download: 3 }).jogos).toEqual([1, 'ping', false])
})

test('missing metrics make a rating partial or impossible', () => {
  const ratings = ratingsOf({ ...good, download: null, stability: null })
  // Only packet loss is left for streaming, and it isn't critical, so there is no level.
  expect(ratings.streaming).toEqual([null, null, true])
  expect(ratings.jogos).toEqual([5, null, true])
})

test.each([
  ['upload', [5, 5, null, null, null]],
  ['download', [null, null, null, null, null]],
])('a missing %s doesn’t improve any rating', (metric, levels) => {
  // Gaming and streaming have no rule for upload and keep their level. Download appears in all
  // five profiles.
  const { ratings, verdict } = judgeResult({ ...good, [metric]: null }, 'en')
  expect(ratings.map(({ level }) => level)).toEqual(levels)
  expect(verdict.tone).toBe(0)
})

test('a complete result is judged by all ratings together', () => {
  expect(judgeResult(good, 'en')).toEqual({
    ratings: rateUseProfiles(good),
    verdict: { tone: 4, title: 'Your internet is very good' },
  })
})

// The means are 4.4, 4.6, 3.8, 2 and 1.5. A mean of 3.8 would reach tone 4, but not with a level
// below 3. Null levels are left out of the mean.
test.each<[(RatingLevel | null)[], number, string]>([
  [[5, 5, 5, 4, 3], 4, 'Your internet is very good'],
  [[5, 5, 5, 5, 3], 5, 'Your internet is great for what you do'],
  [[5, 5, 5, 2, 2], 3, 'Your internet is good, with a few points to watch'],
  [[2, 2, null, 2], 2, 'Your internet is fair'],
  [[1, 2], 1, 'Your internet is struggling'],
  [[null, null], 0, "We couldn't evaluate your connection"],
])('ratings of %j have the tone %d', (levels, tone, title) => {
  // Only the level affects the verdict, so any real rating can supply the other fields.
  const [rating] = rateUseProfiles(good)
  expect(
    overallVerdictText(
      levels.map((level) => ({ ...rating!, level })),
      'en',
    ),
  ).toEqual({ tone, title })
})
