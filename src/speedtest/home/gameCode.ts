import { shareImageDate } from '#shell/heads.ts'
import { lazyCode } from '#shell/LazyPart.tsx'
import { untilSiteAnswers } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/** Its address alone: an import would have to come first, or add a file to the first page. */
const wordmark = () => new URL('../../game/kit/zorbo-climb-wordmark.png', import.meta.url).href

/**
 * All that the game shows at first: a file that is missing then would have to wait for the end of a measurement. Code and
 * fonts that once didn't come are missing until the page's end, in Firefox and Safari, so a picture goes first.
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

/** Whether the game's code waits for the site to answer. */
export const isSiteAway = createObservable(false)

/** The game for its box on the start page. If its code can't be loaded, it is fetched again once the site answers. */
export const gameScreen = {
  ...gameCode,
  fetch: () => gameCode.fetch().catch(fetchOnceBack),
}

async function fetchOnceBack(): Promise<void> {
  isSiteAway.set(true)
  await untilSiteAnswers()
  isSiteAway.set(false)
  await whenNoTestRuns()
  await gameCode.fetch()
}

/** What these files weigh, and the picture that is fetched to learn how quick the line is. */
const gameBytes = 400_000
const sample = { path: `/zorbotest-share-${shareImageDate}.jpg`, bytes: 63_000 }

/**
 * Fetches the game unless that would take longer, which a sample tells beforehand: a file that is on its way can't be
 * called off, and would disturb what is measured next. Answers whether the game is there.
 */
export async function fetchGameWithin(ms: number): Promise<boolean> {
  if (gameCode.view()) return true
  if (!(await couldComeWithin(ms))) return false
  return gameCode.fetch().then(
    () => true,
    () => false,
  )
}

/** A busy or slow device counts as a slow line: it has enough to do with the test. */
async function couldComeWithin(ms: number): Promise<boolean> {
  const signal = AbortSignal.timeout(ms * (sample.bytes / gameBytes))
  try {
    const answer = await fetch(sample.path, { cache: 'no-store', signal })
    await answer.arrayBuffer()
    return answer.ok && !signal.aborted
  } catch {
    return false
  }
}
