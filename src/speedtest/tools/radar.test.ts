/*
 * Checks the radar at three levels: the median for one target, the order and concurrency of a
 * whole run, and what is reported when the connection or the site fails. Requests, probes and the
 * site check are passed in as functions, so no network is involved. `simulateRadar` also fakes the
 * timers, so an outage is played through by advancing the clock. The last cases test the latency
 * labels at their limits.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { pause } from '#engine/request.ts'
import { gamePingLabel, rateLatency } from './latencyLabels.ts'
import { probeTarget, runRadar } from './radar.ts'
import { radarTargets } from './radarTargets.data.ts'

const target = radarTargets[0]!
const never = new AbortController().signal

// The first response is the warm-up and isn't counted: without the 1, the median of 10 to 50 is
// 30. Of four times, index floor(4 / 2) = 2 is taken, which is 50 in 20, 30, 50, 90.
test.each([
  ['the middle of five', [1, 50, 10, 20, 40, 30], 30, 6],
  ['the third smallest of four', [1, 90, 20, null, 50, 30], 50, 6],
  ['too few answers', [1, 20, 30, null, null, null], null, 6],
  ['a failed warm-up, after which nothing more is sent', [null], null, 1],
])('the latency of a target comes from %s', async (_, responses, latency, requests) => {
  let sent = 0
  const request = async () => responses[sent++] ?? null
  expect(await probeTarget(target, never, request)).toBe(latency)
  expect(sent).toBe(requests)
})

test('the radar measures three targets at a time, in order, and none after it is cancelled', async () => {
  const run = new AbortController()
  const started: string[] = []
  let running = 0
  let mostRunning = 0
  const results: string[] = []
  await runRadar(
    radarTargets,
    run.signal,
    (id) => results.push(id),
    () => {},
    async ({ id }) => {
      started.push(id)
      mostRunning = Math.max(mostRunning, ++running)
      // Lets the other workers start before this probe ends. Without the wait, each probe would
      // finish before the next begins, and `mostRunning` would stay at 1.
      await Promise.resolve()
      running -= 1
      if (started.length >= 7) run.abort()
      return 10
    },
  )
  expect(mostRunning).toBe(3)
  expect(started).toEqual(radarTargets.slice(0, started.length).map(({ id }) => id))
  // Probes that are running when the abort comes still report, because a measured latency is
  // passed on even then.
  expect(results.toSorted()).toEqual(started.toSorted())
  expect(started.length).toBeLessThan(10)
})

/** Runs the radar over a connection that can fail, and records the reported results. */
function simulateRadar(line: { isDead: boolean; siteIsDown?: boolean }, silent: readonly string[]) {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const told = new Map<string, number | null>()
  const offline: boolean[] = []
  const caller = new AbortController()
  const run = runRadar(
    radarTargets,
    caller.signal,
    (id, latency) => told.set(id, latency),
    (isOffline) => offline.push(isOffline),
    async ({ id }, signal) => {
      await pause(100, signal)
      return line.isDead || signal.aborted || silent.includes(id) ? null : 10
    },
    async () => !line.isDead && !line.siteIsDown,
  )
  return { run, told, offline, cancel: () => caller.abort() }
}
const unansweredIds = ({ told }: ReturnType<typeof simulateRadar>) =>
  [...told].filter(([, latency]) => latency === null).map(([id]) => id)

test('if the connection drops, the services are measured when it is back, not shown as unavailable', async () => {
  const line = { isDead: false }
  const radar = simulateRadar(line, ['xbox', 'zoom'])
  await vi.advanceTimersByTimeAsync(250)
  line.isDead = true
  await vi.advanceTimersByTimeAsync(20_000)
  // Three probes of 100 ms run at a time, so two rounds are over after 250 ms. Xbox is among these
  // six with a null, since the site still responded at that point.
  expect(radar.told.size).toBe(6)
  expect(radar.offline.at(-1)).toBe(true)
  line.isDead = false
  await vi.advanceTimersByTimeAsync(5000)
  await radar.run
  expect(radar.told.size).toBe(radarTargets.length)
  expect(unansweredIds(radar)).toEqual(['xbox', 'zoom'])
  expect(radar.offline.at(-1)).toBe(false)
})

// The second group is the start of the list, so the service first pinged as a reference is silent
// too. The radar then assumes an outage and moves the reference on until a service responds. Only
// after that are the silent ones measured again and reported as null.
test.each([[['xbox', 'zoom']], [['steam', 'riot', 'roblox', 'epic']]])(
  "if the site is down, the device doesn't count as offline while services other than %s respond",
  async (silent) => {
    const radar = simulateRadar({ isDead: false, siteIsDown: true }, silent)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(unansweredIds(radar)).toEqual(silent)
    expect(radar.told.size).toBe(radarTargets.length)
    // The list stays empty if no outage was ever assumed, so undefined is as good as false here.
    expect(radar.offline.at(-1)).not.toBe(true)
  },
)

test('a radar that is cancelled while offline reports no service as unavailable', async () => {
  const radar = simulateRadar({ isDead: true }, [])
  await vi.advanceTimersByTimeAsync(5000)
  radar.cancel()
  await radar.run
  // The probes that failed during the outage are neither reported nor repeated after the abort.
  expect(radar.told.size).toBe(0)
})

test.each([
  [39.9, 'Excelente', 5, 'Competitivo'],
  [40, 'Boa', 4, 'Fluido'],
  [149, 'Regular', 3, 'Aceitável'],
  [150, 'Alta', 1, 'Desvantagem'],
])('%d ms counts as %s (level %d), and in games as %s', (ms, label, level, game) => {
  expect(rateLatency(ms, 'pt')).toEqual({ label, level })
  expect(gamePingLabel(ms, 'pt')).toBe(game)
})
