/*
 * Checks the pure functions behind the dashboard's numbers with small lists of events, runs and
 * sessions. The helpers `event` and `session` fill in the fields that a test doesn't care about.
 * Dates and the current time are passed in, so the results don't depend on the day on which the
 * tests run.
 */
import { expect, test } from 'vitest'
import type { SiteEventRow } from '#admin/shell/siteEvents.ts'
import {
  type CrmRow,
  countReturningVisitors,
  crmPeriod,
  formatFigure,
  groupCount,
  retention,
  visitorDays,
} from './crmFigures.ts'
import { dayBars } from './dayBars.ts'
import { medianHeight, type RankedRun, runsByBand, runsByRelic, runsByStyle } from './gameHealth.ts'
import { eventsOfPlatform, siteFigures } from './siteFigures.ts'

/**
 * Passing `undefined` picks the default event or source, while a `null` source stays `null` and
 * stands for a row without a recorded source.
 */
const event = (
  visitor_id: string,
  event = 'page_view',
  source: string | null = 'Direto',
  more: Partial<SiteEventRow> = {},
): SiteEventRow => ({ event, visitor_id, source, created_at: '2026-03-02T12:00:00Z', channel: null, ...more })

test('counts visitors, engaged visitors, and the sources they came from', () => {
  const figures = siteFigures([
    event('looked once', undefined, 'Google'),
    event('looked twice'),
    event('looked twice', undefined, 'Google'),
    event('tested', undefined, null),
    event('tested', 'test_started', null),
    event('only played', 'game_start', null),
  ])
  // Engaged are `looked twice` by a second view, and `tested` and `only played` by another event.
  // The four page views come from three visitors, because `looked twice` has two of them.
  expect([figures.engaged, figures.rows.get('page_view'), figures.visitors.get('page_view')]).toEqual([
    3, 4, 3,
  ])
  // `looked twice` came from both Direto and Google and counts once for each. The shares therefore
  // refer to the sum of 4 and not to the 3 visitors: 2 of 4 is 50%.
  expect(figures.sources).toEqual([
    { source: 'Google', visitors: 2, share: 50 },
    { source: 'Direto', visitors: 1, share: 25 },
    { source: 'Sem registro (antigo)', visitors: 1, share: 25 },
  ])
  expect(siteFigures([]).sources).toEqual([])
})

test('counts rows without a channel as visits to the web', () => {
  const rows = [event('a'), event('b', undefined, null, { channel: 'itch' })]
  // The row without a channel counts for `web` but not for `itch`, and a platform without rows
  // gives an empty list.
  expect(['all', 'web', 'itch', 'steam'].map((of) => eventsOfPlatform(rows, of as 'all').length)).toEqual([
    2, 1, 1, 0,
  ])
})

test("counts events per day in the operator's time zone", () => {
  // Builds times from local date parts, so that the expected days hold in whatever time zone the
  // tests run. Months count from 0: 2 is March.
  const at = (month: number, day: number, hour: number) => ({
    created_at: new Date(2026, month, day, hour).toISOString(),
  })
  const events = [
    event('a', 'page_view', null, at(2, 1, 0)),
    event('a', 'page_view', null, at(2, 1, 23)),
    event('b', 'page_view', null, at(1, 24, 5)),
    event('c', 'page_view', null, at(1, 23, 23)),
    event('c', 'game_start', null, at(2, 1, 5)),
  ]
  // The seven days end with 2 March and so begin on 24 February. The view at 23:00 on 23 February
  // is one hour too early and is left out. Visitor `a` came twice on 1 March but counts once.
  const bars = dayBars(7, events, 'page_view', { countsVisitors: true, now: new Date(2026, 2, 2, 9) })
  expect(bars.map(({ label, value }) => `${label}: ${value}`).join(', ')).toBe(
    '24/2: 1, 25/2: 0, 26/2: 0, 27/2: 0, 28/2: 0, 1/3: 1, 2/3: 0',
  )
  // Without `countsVisitors`, both views on 1 March count. Index 5 is that day, the last but one.
  expect(dayBars(7, events, 'page_view', { now: new Date(2026, 2, 2, 9) })[5]?.value).toBe(2)
  // Periods 0 and 1 both give a single bar, and a long period is cut to 30 bars.
  expect([0, 1, 365].map((period) => dayBars(period as 0, [], 'page_view').length)).toEqual([1, 1, 30])
})

test('counts where runs end, in which style, and with which relics', () => {
  const run = (height: number, more: Partial<RankedRun> = {}): RankedRun => ({
    ...{ height, style: null, relics: [], adv: false, created_at: '' },
    ...more,
  })
  // The heights sit on the edges of bands: 99.9 is still in the first, while exactly 100 and 7000
  // belong to the bands that they open. The last run has relics that aren't a list, which must be
  // ignored.
  const runs = [
    run(99.9),
    run(100, { style: 'off', relics: ['relic_dice'] }),
    run(7000, { style: 'crt', relics: ['relic_star', 'relic_dice'] }),
    run(90_000, { relics: 'none' }),
  ]
  expect(runsByBand(runs).filter(([, count]) => count > 0)).toEqual([
    ['0–100 m', 1],
    ['100–250 m', 1],
    ['7000+ m', 2],
  ])
  // With an even number of runs, the median is the upper of the two middle heights, here 7000 and
  // not the mean of 100 and 7000. No runs give 0.
  expect([medianHeight(runs), medianHeight([])]).toEqual([7000, 0])
  // The two runs without a style count as `off`, together with the one that names it.
  expect(runsByStyle(runs).map(([, count]) => count)).toEqual([3, 0, 1, 0])
  expect(runsByRelic(runs)).toEqual([
    ['dice', 2],
    ['star', 1],
  ])
})

/**
 * Uses a timestamp with microseconds and an offset, of which the figures read only the first ten
 * characters as the day.
 */
const session = (visitor_id: string, day: string): CrmRow => ({
  ...{ event: 'session', visitor_id, session_id: day, country: null, payload: {} },
  created_at: `${day}T12:00:00.000001+00:00`,
})

test('counts visitors who came back, and retention only for days that are over', () => {
  const now = new Date('2026-03-20T15:00:00Z')
  const sessions = [
    session('old', '2026-02-25'),
    session('old', '2026-03-18'),
    session('next day', '2026-03-15'),
    session('next day', '2026-03-16'),
    session('a week later', '2026-03-15'),
    session('yesterday', '2026-03-19'),
    session('yesterday', '2026-03-20'),
  ]
  const days = visitorDays(sessions)
  // Leaves out the February session of `old`, which is still in `days`. That earlier day makes
  // `old` a returning visitor, along with `next day` and `yesterday`.
  const inPeriod = sessions.slice(1)
  expect(countReturningVisitors(inPeriod, days)).toBe(3)
  // `old` first came before the period, and the day after the first visit of `yesterday` is today,
  // which isn't over. That leaves two new visitors, of whom only `next day` came back on 16 March.
  expect(retention(days, crmPeriod(7, now), 1)).toBe('50% (1/2)')
  // Nobody is left to measure here: the others began before this period, and the next day of
  // `yesterday` is still running.
  expect(retention(days, crmPeriod(1, now), 1)).toBe('Sem coorte madura')
})

test('formats figures in Brazilian notation, and lists at most twelve labels', () => {
  expect([formatFigure(12_345.678, ' Mbps'), formatFigure(null, '%')]).toEqual([
    '12.345,7 Mbps',
    'Não disponível',
  ])
  // There are 22 different labels, of which 12 remain. `b` comes before the others that occur
  // once, because sorting keeps the order of first occurrence for equal counts.
  const labels = ['b', 'a', 'a', ...Array.from({ length: 20 }, (_, at) => `x${at}`)]
  const groups = groupCount(labels, String)
  expect([groups.length, groups[0], groups[1]]).toEqual([12, ['a', 2], ['b', 1]])
})
