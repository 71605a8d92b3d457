/*
 * Runs the benchmarks one after another, prints their figures as tables and sets the exit code to
 * 1 if a limit was missed. The game and the saves come first. Pings and speed tests follow,
 * sharing one busy host and one browser that stay open until the `finally` block. Speed test
 * results are compared with the known speed of a simulated line or, without a limit, with a bare
 * page that downloads from the same host. Misses add up in `failures`, whereas the saves are only
 * printed.
 */
import { downloadFigures } from '#engine/figures.ts'
import { openBusyHost } from './bench/busyHost.ts'
import { benchFrames } from './bench/frames.ts'
import { measurePing } from './bench/pings.ts'
import { openQuietBrowser } from './bench/quietBrowser.ts'
import { measureSaves } from './bench/saves.ts'
import { openSlowLine } from './bench/slowLine.ts'
import { runSpeedTest, startLineProcess } from './bench/speedTest.ts'
import { benchWorldSteps } from './bench/worldSteps.ts'
import { provideBuild } from './provideBuild.ts'

/** Simulated connections with their speeds in Mbps, to check the speed test's accuracy. */
const lines = [
  { down: 10, up: 10 },
  { down: 100, up: 100 },
  { down: 1000, up: 1000 },
  { down: 300, up: 150, latencyMs: 80 },
]
/**
 * A relative deviation in either direction: a line of 100 Mbps may measure between 97 and 103.
 */
const maxError = 0.03
/**
 * A lower bound only: on a line of 10 Mbps, the upload must reach 7.5.
 */
const minShareOfUpload = 0.75
const minShareOfBarePage = 0.9
/** A slow phone and its connection in Mbps. Somebody plays the game on it during the speed test. */
const phone = { timesSlower: 12, down: 100, up: 50 }
const maxPhoneError = 0.06
/**
 * How many times to run the speed test on a connection without a speed limit. Other programs slow some runs down, so
 * only the best results count.
 */
const unlimitedRounds = 3
/** How many milliseconds other people's pages and queries may add to a visitor's ping. */
const maxAddedPingMs = 3

let failures = benchWorldSteps() + (await benchFrames())
await provideBuild()
const saves = await measureSaves()
print('Saves', 'one host', 'on a server', 'two hosts there')
print('per second', saves.embedded, saves.oneHost, saves.twoHosts)
print()
const host = await openBusyHost()
const browser = await openQuietBrowser()
try {
  print('Ping in ms', 'idle host', 'page views', 'a big query')
  const events = `${host.url}/rest/v1/site_events?order=created_at`
  const idle = await measurePing(host.url)
  // One request every 50 ms makes 20 page views per second, whether or not the earlier ones were
  // answered.
  const besidePages = await measurePing(host.url, { url: `${host.url}/en`, everyMs: 50 })
  // Without `everyMs`, the next query starts as soon as the previous one is answered, so one is
  // nearly always running.
  const besideQuery = await measurePing(host.url, { url: events, headers: await host.signIn() })
  print('95 of 100', idle, besidePages, besideQuery)
  // The worse of the two loads decides, so both together count as one failure at most. With an
  // idle ping of 2 ms, neither may exceed 5 ms.
  if (Math.max(besidePages, besideQuery) > idle + maxAddedPingMs) failures += 1

  print()
  print('Mbps', 'download', 'of the line', 'bare page', 'upload', 'of the line')
  for (const { down, up, latencyMs } of lines) {
    const line = await openSlowLine(host.port, down, up, latencyMs)
    const { download, upload } = await runSpeedTest(browser, line.port)
    // Only printed for comparison here. The check below uses the line's nominal speed.
    const bare = await measureBarePage(line.port)
    line.close()
    const title = latencyMs ? `${down}, ${latencyMs} ms` : `${down}`
    print(title, download, share(download, down), bare, upload, share(upload, up))
    // A line adds one failure even if both directions miss. For 300 down and 150 up, the download
    // must lie between 291 and 309, and the upload must reach 112.5.
    if (Math.abs(download / down - 1) > maxError || upload / up < minShareOfUpload) failures += 1
  }

  print()
  print('While playing', 'download', 'of the line', '', 'upload', 'of the line')
  const { timesSlower, down, up } = phone
  const line = await startLineProcess(host.port, down, up)
  const { download, upload, wasPlayed } = await runSpeedTest(browser, line.port, { timesSlower, plays: true })
  line.close()
  const note = wasPlayed ? '' : 'nobody played'
  print('on a phone', download, share(download, down), note, upload, share(upload, up))
  // An accurate result still fails if nobody played, because then the phone wasn't under the
  // intended load. The upload is printed but not checked.
  if (!wasPlayed || Math.abs(download / down - 1) > maxPhoneError) failures += 1

  print()
  print('No limit', 'download', 'of bare page', 'bare page', 'upload')
  const best = { download: 0, upload: 0, bare: 0 }
  for (let round = 1; round <= unlimitedRounds; round += 1) {
    // Each round measures both pages in close succession, so a slow spell of the machine is likely
    // to affect both.
    const bare = await measureBarePage(host.port)
    const { download, upload } = await runSpeedTest(browser, host.port)
    print(`Round ${round}`, download, share(download, bare), bare, upload)
    // Each maximum is kept on its own, so the last row may combine figures from different rounds.
    best.download = Math.max(best.download, download)
    best.upload = Math.max(best.upload, upload)
    best.bare = Math.max(best.bare, bare)
  }
  print('Quickest', best.download, share(best.download, best.bare), best.bare, best.upload)
  if (best.download / best.bare < minShareOfBarePage) failures += 1
} finally {
  await browser.close()
  await host.close()
}
console.log(`
Pings may rise by ${maxAddedPingMs} ms during 20 page views per second, or during an operator's query over 100,000 events.
Downloads must come within ${maxError * 100} % of the line's speed, or ${maxPhoneError * 100} % while somebody plays on a phone ${phone.timesSlower} times slower. Without a limit, they must reach ${minShareOfBarePage * 100} % of the bare page's speed.
Uploads only count finished requests, so they always come out somewhat low. They must reach ${minShareOfUpload * 100} % of the line's speed.
${failures === 0 ? 'All limits are met.' : `Limits missed: ${failures}.`}`)
process.exitCode = failures === 0 ? 0 : 1

/** Measures the download speed of a page that draws nothing and discards the data, for comparison. */
async function measureBarePage(port: number): Promise<number> {
  // Any small response from the host will do: it gives the page the host's origin, so the relative
  // URLs below work.
  const page = await browser.open(`http://127.0.0.1:${port}/api/test/ping`)
  try {
    // This function is sent to the page as source text. It can therefore use only its argument,
    // not variables or imports of this module.
    return await page.run(async ({ streams, duration, warmUp, requestBytes }) => {
      const controller = new AbortController()
      let bytes = 0
      // Marks where measuring begins, so the slower start of the connections is left out. `warmUp`
      // must be shorter than `duration`, or this mark would still be zero at the end.
      let warm = { time: 0, bytes: 0 }
      async function readOn() {
        // Requests follow one another until the abort makes `fetch` or `read` reject, which is the
        // normal way out of this loop.
        for (;;) {
          const url = `/api/test/download?bytes=${requestBytes}&r=${Math.random()}`
          const { body } = await fetch(url, { cache: 'no-store', signal: controller.signal })
          const reader = body!.getReader({ mode: 'byob' })
          let buffer = new ArrayBuffer(262_144)
          for (;;) {
            const { done, value } = await reader.read(new Uint8Array(buffer))
            if (done) break
            // A BYOB read takes ownership of the buffer and leaves the old reference detached. The
            // next read must use the one that comes back, which also avoids allocating new memory
            // for every chunk.
            buffer = value.buffer
            bytes += value.length
          }
        }
      }
      setTimeout(() => {
        warm = { time: performance.now(), bytes }
      }, warmUp)
      setTimeout(() => controller.abort(), duration)
      // The abort rejects every stream that is still running, so `Promise.all` would throw here
      // instead of waiting for them.
      await Promise.allSettled(Array.from({ length: streams }, readOn))
      // Bits per millisecond divided by 1000 are Mbps. For example, 125,000,000 bytes in 10,000 ms
      // are 1,000,000,000 bits, which gives 100.
      return ((bytes - warm.bytes) * 8) / 1000 / (performance.now() - warm.time)
    }, downloadFigures)
  } finally {
    await page.close()
  }
}

function share(part: number, whole: number): string {
  return `${((part / whole) * 100).toFixed(1)} %`
}

/**
 * Numbers get one decimal, and text stays as it is. Cells are padded to 14 characters but never
 * cut, so a longer one shifts the rest of its row.
 */
function print(...cells: (string | number)[]) {
  console.log(cells.map((cell) => (typeof cell === 'number' ? cell.toFixed(1) : cell).padEnd(14)).join(''))
}
