import { expect, test } from 'vitest'
import { gamePingLabel, rateLatency } from './latencyLabels.ts'
import { probeTarget, runRadar } from './radar.ts'
import { radarTargets } from './radarTargets.data.ts'

const target = radarTargets[0]!
const never = new AbortController().signal

test.each([
  ['the middle of five', [1, 50, 10, 20, 40, 30], 30, 6],
  ['the third smallest of four', [1, 90, 20, null, 50, 30], 50, 6],
  ['too few answers', [1, 20, 30, null, null, null], null, 6],
  ['a failed warm-up, after which nothing more is sent', [null], null, 1],
])('a target is rated by %s', async (_, answers, latency, requests) => {
  let sent = 0
  const request = async () => answers[sent++] ?? null
  expect(await probeTarget(target, never, request)).toBe(latency)
  expect(sent).toBe(requests)
})

test('at most three targets are measured at once, in order, and a cancel leaves the rest untouched', async () => {
  const run = new AbortController()
  const started: string[] = []
  let atOnce = 0
  let mostAtOnce = 0
  const results: string[] = []
  await runRadar(
    radarTargets,
    run.signal,
    (id) => results.push(id),
    async ({ id }) => {
      started.push(id)
      mostAtOnce = Math.max(mostAtOnce, ++atOnce)
      await Promise.resolve()
      atOnce -= 1
      if (started.length >= 7) run.abort()
      return 10
    },
  )
  expect(mostAtOnce).toBe(3)
  expect(started).toEqual(radarTargets.slice(0, started.length).map(({ id }) => id))
  expect(results.toSorted()).toEqual(started.toSorted())
  expect(started.length).toBeLessThan(10)
})

test.each([
  ['neither services nor the site answer', [], false, true],
  ['only the site answers', [], true, false],
  ['one service answers', ['roblox'], false, false],
])(
  'the device counts as offline only without any answer: %s',
  async (_, answering, siteAnswers, isOffline) => {
    const told: string[] = []
    const { offline } = await runRadar(
      radarTargets,
      never,
      (id) => told.push(id),
      async ({ id }) => (answering.includes(id) ? 10 : null),
      async () => siteAnswers,
    )
    expect(offline).toBe(isOffline)
    if (!isOffline) expect(told).toHaveLength(radarTargets.length)
  },
)

test.each([
  [39.9, 'Excelente', 5, 'Competitivo'],
  [40, 'Boa', 4, 'Fluido'],
  [149, 'Regular', 3, 'Aceitável'],
  [150, 'Alta', 1, 'Desvantagem'],
])('%d ms are %s (level %d), in a game %s', (ms, label, level, game) => {
  expect(rateLatency(ms, 'pt')).toEqual({ label, level })
  expect(gamePingLabel(ms, 'pt')).toBe(game)
})
