/*
 * Runs complete speed tests against a simulated network on a fake clock. `start` launches a run
 * and records its requests, phases and live values, then each test advances the clock and checks
 * how the run ended. Faults are timed against `downloadBegins` and `uploadBegins`, so a change to
 * the length of a phase also shifts what these tests cover. Most failure cases demand an error
 * instead of a doubtful figure, and also that it comes soon enough.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { loadInNextBreak, markTestRunning } from '#shell/testRunning.ts'
import { TestCancelledError } from './request.ts'
import { runSpeedTest } from './runSpeedTest.ts'
import { defaultServer } from './servers.ts'
import { type Line, simulateNetwork } from './simulatedNetwork.fixture.ts'
import { TestProblem } from './testProblem.ts'

const server = { ...defaultServer, endpoint: 'https://a.example' }

// A fixed start date keeps the clock the same in each test.
beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  // Restores `console.warn`, which some tests silence.
  vi.restoreAllMocks()
})

/**
 * Returns while the run is still in progress. The arrays fill up as the clock advances, so tests
 * and network callbacks can read the current phase from them.
 */
function start(line: Line) {
  const requests = simulateNetwork(line)
  const phases: string[] = []
  const live: [string, number][] = []
  const caller = new AbortController()
  const result = runSpeedTest(server, caller.signal, {
    onPhase: (phase) => phases.push(phase),
    onLive: (...value) => live.push(value),
  })
  // Keeps a rejection that occurs while the clock advances from being reported as unhandled.
  // `result` itself still rejects for whoever awaits it later.
  result.catch(() => {})
  return { requests, phases, live, caller, result }
}

test('a run measures latency, download and upload in turn and scores them', async () => {
  // The first eight responses get faster and the rest take 10 ms, which is the ping expected in
  // the result.
  const latencies = [90, 80, 70, 60, 50, 40, 30, 20]
  const run = start({ latency: () => latencies.shift() ?? 10, mbps: () => 200 })
  await vi.advanceTimersByTimeAsync(25_000)
  const result = await run.result
  expect(run.phases).toEqual(['latency', 'download', 'upload', 'analyzing'])
  expect(result).toMatchObject({ server: { id: 'edge-principal' }, ping: 10, packetLoss: 0 })
  expect(result.download).toBeCloseTo(200, -1)
  expect(result.upload).toBeGreaterThan(150)
  // The last live value equals the final one, so the figure on display doesn't jump at the end.
  expect(run.live.at(-1)).toEqual(['upload', result.upload])
  expect(result.score).toBeGreaterThan(80)
  expect(new Date(result.date).getTime()).toBe(Number(result.id))
  // The live ping may only fall or stay the same, so sorting it in descending order must change
  // nothing.
  const pings = run.live.flatMap(([label, value]) => (label === 'ping' ? value : []))
  expect(pings).toEqual(pings.toSorted((a, b) => b - a))
})

test('the download waits for anything opened during the pings to load, up to a limit', async () => {
  const markOver = markTestRunning()
  const run = start({})
  // This load never finishes, so only the time limit can let the download begin.
  loadInNextBreak(() => new Promise(() => {}))
  const moved = () => run.requests.some(({ path }) => path === '/api/test/download')
  await vi.advanceTimersByTimeAsync(9000)
  // Normally the download would have begun after about two seconds. It is still held back at 9 s,
  // but not at 15 s.
  expect([run.phases, moved()]).toEqual([['latency'], false])
  await vi.advanceTimersByTimeAsync(6000)
  expect([run.phases, moved()]).toEqual([['latency', 'download'], true])
  // The run is still downloading, so it is stopped here to leave nothing behind.
  run.caller.abort()
  markOver()
})

test('if every ping fails, the run ends before any transfer', async () => {
  const run = start({ fault: () => 'refuse' })
  await vi.advanceTimersByTimeAsync(5000)
  await expect(run.result).rejects.toThrow('Servidor não respondeu às medições de latência.')
  expect(run.phases).toEqual(['latency'])
  expect(run.requests).toHaveLength(23)
})

test('one successful ping and no download still give a result, but no score', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // Only request 5 gets a successful ping. The expected loss of 95% corresponds to one answer in
  // twenty, and a single time isn't enough for jitter.
  const run = start({
    fault: (path, n) =>
      path.endsWith('download') || (path.endsWith('ping') && n !== 5) ? 'refuse' : undefined,
  })
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await run.result).toMatchObject({
    download: null,
    ping: 20,
    jitter: null,
    packetLoss: 95,
    stability: null,
    score: null,
  })
})

// Each row has the simulated upload rate and the expected reading, where null means too slow to be
// measured.
test.each([
  [0.1, null],
  [0.25, 0.25],
  [0.4, 0.4],
  [0.5, 0.5],
])(
  'a weak connection that uploads %d Mbps reads %s, and never scores better than a stronger one',
  async (mbps, read) => {
    const runAtUploadRate = async (uploadMbps: number) => {
      // The callback reads `run`, which exists only once `start` has returned, so the network must
      // not ask for the rate earlier. Everything but the upload runs at 5 Mbps, so only the upload
      // can make the scores differ.
      const run = start({ mbps: () => (run.phases.at(-1) === 'upload' ? uploadMbps : 5) })
      await vi.advanceTimersByTimeAsync(40_000)
      return run.result
    }
    const { upload, score } = await runAtUploadRate(mbps)
    if (read === null) expect(upload).toBeNull()
    else expect(Math.abs(upload! - read)).toBeLessThan(0.1)
    // A run without a score counts as 0 here. The stronger connection uploads 1 Mbps and must have
    // a score.
    expect(score ?? 0).toBeLessThanOrEqual((await runAtUploadRate(1)).score!)
  },
)

test('fast pings without any transfer get no score', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const run = start({ fault: (path) => (path.endsWith('ping') ? undefined : 'refuse') })
  await vi.advanceTimersByTimeAsync(25_000)
  expect(await run.result).toMatchObject({ download: null, upload: null, ping: 20, score: null })
})

/** When each phase of a run begins, in milliseconds. */
const downloadBegins = 2060
/**
 * Ten seconds after the download begins, provided that nothing delays or ends it.
 */
const uploadBegins = 12_060

// Each row has the time of the drop, the phase it falls in, the longest wait for the error, and
// the figures that the message must still mention.
test.each([
  [800, 'latency', 6500, null],
  [downloadBegins + 100, 'download', 18_500, 'ping 20 ms'],
  [downloadBegins + 4000, 'download', 5500, 'ping 20 ms'],
  [downloadBegins + 9000, 'download', 9500, 'ping 20 ms'],
  [uploadBegins + 300, 'upload', 17_500, 'ping 20 ms, download 50.0 Mbps'],
  [uploadBegins + 5000, 'upload', 4000, 'ping 20 ms, download 50.0 Mbps'],
  [uploadBegins + 8000, 'upload', 10_000, 'ping 20 ms, download 50.0 Mbps'],
])(
  'a connection that drops after %d ms, in the %s, gives no result',
  async (time, phase, maxMs, measured) => {
    vi.spyOn(console, 'warn').mockReturnValue()
    // The fake performance clock needn't be at zero, so the moment is computed from its current
    // value.
    const diesAt = performance.now() + time
    const run = start({ mbps: () => 50, isDead: () => performance.now() >= diesAt })
    const outcome = run.result.catch((problem) => problem)
    await vi.advanceTimersByTimeAsync(time + maxMs)
    // If the run hasn't ended, the plain string wins the race and the test fails at once instead
    // of hanging. A settled outcome wins because it comes first.
    const problem = await Promise.race([outcome, 'still running'])
    expect(problem).toBeInstanceOf(TestProblem)
    expect(problem.texts.en).toMatch(/^A network failure happened/)
    // The message has non-breaking spaces, which are replaced for the comparison. Without any
    // figures the split has no second part, and null is expected.
    const figures = problem.texts.en.replaceAll('\u00a0', ' ').split('Measured before that: ')[1]
    expect(figures ?? null).toBe(measured && `${measured}.`)
    expect(run.phases.at(-1)).toBe(phase)
  },
)

test.each([
  ['before the first byte of the download', downloadBegins - 40],
  ['in the download', downloadBegins + 3000],
  ['before the first upload', uploadBegins - 10],
  ['in the upload', uploadBegins + 2000],
  ['towards the end of the upload', uploadBegins + 4500],
])('a connection that drops for four seconds %s gives no result, even if it comes back', async (_, time) => {
  const dropsAt = performance.now() + time
  const isDead = () => performance.now() >= dropsAt && performance.now() < dropsAt + 4000
  const run = start({ mbps: () => 50, isDead })
  // The expectation is attached before the clock moves, so the rejection is already handled when
  // it occurs.
  const outcome = expect(run.result).rejects.toThrow('Houve uma falha de rede')
  await vi.advanceTimersByTimeAsync(30_000)
  await outcome
})

const networkChangeMessage = 'A conexão caiu por um instante ou trocou de rede'

// The last column says whether the change also breaks open connections. In the tunnel case they
// survive, so only the silence and the lower speed can reveal it.
test.each([
  ['in the download', downloadBegins + 4000, true],
  ['in the download, through a tunnel that survives it', downloadBegins + 4000, false],
  ['in the upload', uploadBegins + 4000, true],
])('a change to a slower network %s doesn’t give a mixture of both', async (_, time, breaks) => {
  const changesAt = performance.now() + time
  const run = start({
    mbps: (now) => (now < changesAt ? 50 : 8),
    breaksAt: breaks ? changesAt : undefined,
    // Both kinds of change include 1.5 seconds without any traffic.
    isDead: () => performance.now() >= changesAt && performance.now() < changesAt + 1500,
  })
  await vi.advanceTimersByTimeAsync(25_000)
  await expect(run.result).rejects.toThrow(networkChangeMessage)
})

test.each([4000, 9800])(
  'a connection that drops after %d ms and stays away doesn’t count as another network',
  async (time) => {
    const breaksAt = performance.now() + downloadBegins + time
    // Connections break as in a network change, but nothing works afterwards, so the message must
    // speak of a failure instead.
    const run = start({ mbps: () => 50, breaksAt, isDead: () => performance.now() >= breaksAt })
    const outcome = run.result.catch(({ message }) => message)
    await vi.advanceTimersByTimeAsync(downloadBegins + time + 4000)
    expect(await Promise.race([outcome, 'still running'])).toMatch('Houve uma falha de rede')
  },
)

test('an uplink too weak for a single request gives a result without an upload, even if a response arrives late', async () => {
  const passesAt = performance.now() + uploadBegins + 24_000
  // The latency shrinks as time passes, so that all responses to the upload arrive at the same
  // moment, 24 seconds after it begins.
  const latency = () => (run.phases.at(-1) === 'upload' ? passesAt - performance.now() : 20)
  const run = start({ latency })
  await vi.advanceTimersByTimeAsync(45_000)
  expect(await run.result).toMatchObject({ upload: null, ping: 20, download: expect.any(Number) })
})

test('a phone that reports another network ends the run immediately', async () => {
  const connection = { type: 'wifi' }
  vi.stubGlobal('navigator', { onLine: true, connection })
  const run = start({})
  await vi.advanceTimersByTimeAsync(downloadBegins + 4000)
  // Changes the object that the stubbed navigator already holds. The simulated line stays as fast
  // as before, so only the reported type gives the change away.
  connection.type = 'cellular'
  await vi.advanceTimersByTimeAsync(500)
  await expect(run.result).rejects.toThrow(networkChangeMessage)
})

test.each([500, downloadBegins + 4000, uploadBegins + 4000])(
  'a device that sleeps after %d ms ends the run as soon as it wakes',
  async (time) => {
    const run = start({ mbps: () => 50 })
    await vi.advanceTimersByTimeAsync(time)
    vi.stubGlobal('document', { hidden: true })
    // The date jumps while the page is hidden and no timers fire, which is how sleep looks to the
    // run.
    vi.setSystemTime(Date.now() + 60_000)
    await vi.advanceTimersByTimeAsync(500)
    await expect(run.result).rejects.toThrow('a tela apagou')
    const sent = run.requests.length
    await vi.advanceTimersByTimeAsync(20_000)
    // Twenty more seconds without a request show that nothing goes on in the background.
    expect(run.requests).toHaveLength(sent)
  },
)

test('setting the clock an hour ahead doesn’t count as a device that slept', async () => {
  const run = start({ mbps: () => 50 })
  await vi.advanceTimersByTimeAsync(downloadBegins + 4000)
  // The page isn't hidden here, and timers go on as usual, so the jump in the date alone must not
  // end the run.
  vi.setSystemTime(Date.now() + 3_600_000)
  await vi.advanceTimersByTimeAsync(25_000)
  expect((await run.result).download).toBeCloseTo(50, 0)
})

test('a browser that goes offline ends the run immediately', async () => {
  const run = start({})
  await vi.advanceTimersByTimeAsync(downloadBegins + 4000)
  // The simulated network still works, so the run can only learn of this from the browser's own
  // flag.
  vi.stubGlobal('navigator', { onLine: false })
  await vi.advanceTimersByTimeAsync(500)
  await expect(run.result).rejects.toThrow('Houve uma falha de rede')
})

test('a slow connection is measured correctly, even if it is silent for long', async () => {
  // Simulates responses that have to wait for data in transit during the upload.
  const latency = () => (run.phases.at(-1) === 'upload' ? 3500 : 300)
  const run = start({ mbps: () => 1.5, latency })
  await vi.advanceTimersByTimeAsync(45_000)
  const { download, upload } = await run.result
  expect(download).toBeGreaterThan(1.4)
  expect(download).toBeLessThanOrEqual(1.5)
  expect(upload).toBeGreaterThan(0.3)
  // The readings may fall short of the real 1.5 Mbps, and the upload by a lot because of the long
  // waits, but they must never exceed it.
  expect(upload).toBeLessThanOrEqual(1.5)
})

test.each([
  [1000, 'latency'],
  [5000, 'download'],
  [15_000, 'upload'],
])('a run cancelled after %d ms ends in the phase %s', async (time, phase) => {
  const run = start({})
  await vi.advanceTimersByTimeAsync(time)
  run.caller.abort()
  await expect(run.result).rejects.toThrow(TestCancelledError)
  expect(run.phases.at(-1)).toBe(phase)
  // A few timers may remain, but a cancelled run must not leave one for each request.
  expect(vi.getTimerCount()).toBeLessThan(10)
})
