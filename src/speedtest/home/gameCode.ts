import { shareImageDate } from '#shell/heads.ts'
import { lazyCode } from '#shell/LazyPart.tsx'
import { untilSiteAnswers } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/** The picture's URL. An import would have to load first, or would add a file to the first page. */
const wordmark = () => new URL('../../game/kit/zorbo-climb-wordmark.png', import.meta.url).href

/**
 * Everything the game shows first. A file that was still missing would have to wait for the end of a measurement. In
 * Firefox and Safari, code and fonts that failed to load once stay missing until the page closes, so a picture is
 * fetched first.
 */
const gameCode = lazyCode(async () => {
  const picture = await fetch(wordmark())
  if (!picture.ok) throw new Error(`Status ${picture.status}`)
  const [{ GameScreen }] = await Promise.all([
    import('#game/screen/GameScreen.tsx'),
    picture.blob(),
    document.fonts.load('1em "Lilita One"').catch(() => {}),
  ])
  return GameScreen
})

/** Whether the game's code can't be loaded until the site responds again. */
export const isSiteAway = createObservable(false)

/** The game on the start page. If its code can't be loaded, it is fetched again once the site responds. */
export const gameScreen = {
  ...gameCode,
  fetch: () => gameCode.fetch().catch(fetchOnceBack),
}

/** Aborted when the game closes. */
let closing = new AbortController()

export function stopWaitingForSite(): void {
  closing.abort()
  closing = new AbortController()
  isSiteAway.set(false)
}

async function fetchOnceBack(): Promise<void> {
  const { signal } = closing
  isSiteAway.set(true)
  await untilSiteAnswers(signal)
  if (signal.aborted) return
  isSiteAway.set(false)
  await whenNoTestRuns()
  await gameCode.fetch()
}

/** The total size of the game's files, and a picture that is fetched first to estimate the line's speed. */
const gameBytes = 400_000
const sample = { path: `/zorbotest-share-${shareImageDate}.jpg`, bytes: 63_000 }

/**
 * Fetches the game if a sample suggests that it will arrive in time. A fetch in progress can't be cancelled and would
 * disturb the next measurement. Resolves with whether the game has loaded.
 */
export async function fetchGameWithin(ms: number): Promise<boolean> {
  if (gameCode.view()) return true
  if (!(await couldComeWithin(ms))) return false
  return gameCode.fetch().then(
    () => true,
    () => false,
  )
}

/**
 * Estimates whether the game would arrive in time. A busy or slow device counts as a slow line, since the test needs
 * all of it.
 */
async function couldComeWithin(ms: number): Promise<boolean> {
  const signal = AbortSignal.timeout(ms * (sample.bytes / gameBytes))
  try {
    const response = await fetch(sample.path, { cache: 'no-store', signal })
    await response.arrayBuffer()
    return response.ok && !signal.aborted
  } catch {
    return false
  }
}
