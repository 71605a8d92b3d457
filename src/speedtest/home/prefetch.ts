import { lazyCode } from '#shell/LazyPart.tsx'
import { isSiteReachable } from '#shell/network.ts'
import { fetchGameWithin } from './gameCode.ts'
import { loadEngine } from './testController.ts'

// The components that are shown after a test. Their code is fetched just before the test starts to measure, not with
// the first page.
export const resultView = lazyCode(async () => (await import('./ResultView.tsx')).ResultView)
export const feedbackCard = lazyCode(async () => (await import('./FeedbackCard.tsx')).FeedbackCard)

/**
 * The game is fetched before a test only if it will probably load within this time, while Zorbo jumps. Otherwise, it
 * would delay the test.
 */
const gameFetchTimeoutMs = 450

let gameFetch: Promise<unknown> | undefined

/**
 * Fetches the test's code, and on fast connections also the game, while Zorbo jumps off the start button. The game can
 * then open even while the test's download uses all connections. On slow connections, the game loads during the test's
 * next pause.
 */
export function prefetch(): void {
  gameFetch = fetchGameWithin(gameFetchTimeoutMs)
  prefetchTestCode().catch(() => {})
}

export function prefetchTestCode(): Promise<unknown> {
  codeFetch ??= loadCode().catch((error) => {
    codeFetch = undefined
    throw error
  })
  return Promise.all([codeFetch, gameFetch])
}

let codeFetch: Promise<unknown> | undefined

/** Loads the code only if the site responds, because Firefox and Safari never retry code that failed to load. */
async function loadCode(): Promise<unknown> {
  if (!(await isSiteReachable())) throw new Error("The site doesn't respond")
  return Promise.all([loadEngine(), resultView.fetch(), feedbackCard.fetch()])
}
