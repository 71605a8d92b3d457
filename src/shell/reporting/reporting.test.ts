/*
 * Checks the pure functions behind the reports: traffic source, visit filter, user agent and
 * statistics. The tables for sources and visits list only what differs from an ordinary visit, and
 * each row is spread over those defaults.
 */
import { expect, test } from 'vitest'
import { parseUserAgent } from './clientInfo.ts'
import { summarize } from './summary.ts'
import { isTrackableVisit } from './trackable.ts'
import { classifySource } from './trafficSource.ts'

const arrival = { query: '', referrer: '', hostName: 'www.zorbotest.com', standalone: false }

// Click identifiers and campaign parameters are tried along with referrers. An `fbclid` alone
// doesn't make an ad: with the medium `social`, the referrer decides. `netflix.com` ends in
// `x.com`, but must not match it, since domains match whole labels only.
test.each([
  [{}, 'Direto'],
  [{ standalone: true }, 'App instalado'],
  [{ query: '?gclid=1&utm_source=x' }, 'Anúncio Google'],
  [{ query: '?fbclid=1&utm_medium=Paid' }, 'Anúncio Meta'],
  [{ query: '?fbclid=1&utm_medium=social', referrer: 'https://l.facebook.com/' }, 'Facebook'],
  [{ query: '?utm_source=news&utm_medium=email' }, 'Campanha: news'],
  [{ query: '?utm_source=news&utm_medium=cpc' }, 'Anúncio: news'],
  [{ query: `?utm_source=${'x'.repeat(80)}` }, `Campanha: ${'x'.repeat(50)}`],
  [{ referrer: 'https://www.google.com.br/' }, 'Google'],
  [{ referrer: 'https://notgoogle.com/' }, 'notgoogle.com'],
  [{ referrer: 'https://netflix.com/' }, 'netflix.com'],
  [{ referrer: 'https://t.co/a' }, 'X / Twitter'],
  [{ referrer: 'https://zorbotest.com/faq' }, 'Direto'],
])('a visit with %o came from "%s"', (visit, label) => {
  expect(classifySource({ ...arrival, ...visit })).toBe(label)
})

// A framed visit is left out unless it comes through the `itch` channel.
test.each([
  [{}, true],
  [{ automated: true }, false],
  [{ userAgent: 'HeadlessChrome' }, false],
  [{ hostName: 'localhost' }, false],
  [{ hostName: '192.168.0.2' }, false],
  [{ framed: true }, false],
  [{ framed: true, channel: 'itch' as const }, true],
])('a visit with %o counts: %s', (visit, counts) => {
  const person = { automated: false, userAgent: 'Firefox/1', hostName: 'zorbotest.com', framed: false }
  expect(isTrackableVisit({ ...person, channel: 'web', ...visit })).toBe(counts)
})

// The first row contains the marks of three browsers, and the iPad row also contains `Mac`, so
// these depend on the order of the tables.
test.each([
  ['Mozilla (Windows NT 10) Chrome/1 Safari/1 Edg/1', 'Edge', 'Windows', 'desktop'],
  ['Mozilla (Linux; Android 14) Chrome/1 Mobile Safari/1', 'Chrome', 'Android', 'mobile'],
  ['Mozilla (iPad; CPU OS 17 like Mac OS X) Safari/1', 'Safari', 'iOS', 'tablet'],
  ['curious', 'Outro', 'Outro', 'desktop'],
])('%s is read as %s on %s, a %s', (userAgent, browser, os, device) => {
  expect(parseUserAgent(userAgent)).toEqual({ browser, os, device })
})

test('a summary counts only finite numbers', () => {
  // Leaves 1, 2, 3 and 4 after sorting. The mean is 10 / 4, and the median is halfway between the
  // middle values 2 and 3.
  expect(summarize([4, 1, 'x', 3, Number.NaN, 2])).toEqual({ count: 4, mean: 2.5, median: 2.5 })
  // `null` is dropped and not counted as 0.
  expect(summarize([null])).toEqual({ count: 0, mean: null, median: null })
})
