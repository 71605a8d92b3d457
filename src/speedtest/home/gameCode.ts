import { randomToken } from '#speedtest/engine/request.ts'
import { partCode } from './LaterPart.tsx'

/** All that the game shows at first: a file that is missing then would have to wait for the end of a measurement. */
export const gameScreen = partCode(async () => {
  const screen = import('#game/screen/GameScreen.tsx')
  // A face that could not be fetched once is missing until the page's end.
  if (!navigator.onLine) await screen
  const [{ GameScreen }] = await Promise.all([
    screen,
    import('#game/kit/zorbo-climb-wordmark.png')
      .then(({ default: wordmark }) => fetch(wordmark))
      .then((answer) => answer.blob())
      .catch(() => {}),
    document.fonts.load('1em "Lilita One"').catch(() => {}),
  ])
  return GameScreen
}, untilOnline)

async function untilOnline(): Promise<void> {
  if (!navigator.onLine) await new Promise((online) => addEventListener('online', online, { once: true }))
}

/** What these files weigh, and what is fetched to learn how quick the line is. */
const gameBytes = 400_000
const sampleBytes = 30_000
/** The way there and back, which takes its time on quick lines too. */
const roundTripMs = 100

/**
 * Fetches the game unless that would take longer, which a sample tells beforehand: a file that is on its way can't be
 * called off, and would disturb what is measured next. Answers whether the game is there.
 */
export async function fetchGameWithin(ms: number): Promise<boolean> {
  if (gameScreen.isHere()) return true
  try {
    const sampleMs = (await timeOfSample(ms)) - roundTripMs
    if (sampleMs * (gameBytes / sampleBytes) > ms) return false
    await gameScreen.preload()
    return true
  } catch {
    return false
  }
}

async function timeOfSample(patienceMs: number): Promise<number> {
  const url = new URL(`/api/test/download?bytes=${sampleBytes}&r=${randomToken()}`, location.href).href
  const start = performance.now()
  const sample = await fetch(url, { cache: 'no-store', signal: AbortSignal.timeout(patienceMs) })
  await sample.arrayBuffer()
  const elapsed = performance.now() - start
  // The browser's own timing is free of a slow phone's delays.
  const [timing] = performance.getEntriesByName(url) as PerformanceResourceTiming[]
  return timing?.requestStart ? timing.responseEnd - timing.requestStart : elapsed
}
