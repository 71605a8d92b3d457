import { shareImageDate } from '#shell/heads.ts'
import { lazyCode } from '#shell/LazyPart.tsx'
import { fetchFromHost, waitUntilSiteReachable } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/** The URL of the game's logo. Not imported, because an import would add another file to load. */
const wordmark = () => new URL('../../game/kit/zorbo-climb-wordmark.png', import.meta.url).href

/**
 * Loads the code, logo and font that the game needs to open. Anything fetched later would have to wait until the speed
 * test's current measurement ends. The logo is fetched first, to check that the site responds: if code or fonts fail to
 * load, Firefox and Safari don't retry them until the page is closed.
 */
const gameCode = lazyCode(async () => {
  const picture = await fetchFromHost(wordmark())
  if (!picture.ok) throw new Error(`Status ${picture.status}`)
  const [{ GameScreen }] = await Promise.all([
    import('#game/screen/GameScreen.tsx'),
    picture.blob(),
    document.fonts.load('1em "Lilita One"').catch(() => {}),
  ])
  return GameScreen
})

/** Whether the game's code couldn't be loaded. It is fetched again once the site responds. */
export const isSiteUnreachable = createObservable(false)

/** The game on the home page. If its code can't be loaded, it is fetched again once the site responds. */
export const gameScreen = {
  ...gameCode,
  fetch() {
    const { signal } = closing
    return gameCode.fetch().catch(() => fetchWhenSiteResponds(signal))
  },
}

/** Aborted when the game closes. */
let closing = new AbortController()

export function stopWaitingForSite(): void {
  closing.abort()
  closing = new AbortController()
  isSiteUnreachable.set(false)
}

async function fetchWhenSiteResponds(signal: AbortSignal): Promise<void> {
  if (signal.aborted) return
  isSiteUnreachable.set(true)
  await waitUntilSiteReachable(signal)
  if (signal.aborted) return
  isSiteUnreachable.set(false)
  await whenNoTestRuns()
  await gameCode.fetch()
}

/**
 * The size of the game's files. The download time of the smaller `sample` is used to estimate how long they would take
 * to load.
 */
const gameBytes = 400_000
const sample = { path: `/zorbotest-share-${shareImageDate}.jpg`, bytes: 63_000 }

/**
 * Fetches the game if a sample download suggests that the game will arrive in time. Once started, fetching it can't be
 * cancelled and would disturb the next measurement. Resolves with whether the game has loaded.
 */
export async function fetchGameWithin(ms: number): Promise<boolean> {
  if (gameCode.view()) return true
  if (!(await canLoadWithin(ms))) return false
  return gameCode.fetch().then(
    () => true,
    () => false,
  )
}

/**
 * Estimates whether the game would load in time. A busy or slow device counts as a slow connection, since the test
 * needs all of its power.
 */
async function canLoadWithin(ms: number): Promise<boolean> {
  const signal = AbortSignal.timeout(ms * (sample.bytes / gameBytes))
  try {
    const response = await fetch(sample.path, { cache: 'no-store', signal })
    await response.arrayBuffer()
    return response.ok && !signal.aborted
  } catch {
    return false
  }
}
