import { lazyCode } from '#shell/LazyPart.tsx'
import { siteAnswers } from '#shell/network.ts'
import { fetchGameWithin } from './gameCode.ts'
import { loadEngine } from './testController.ts'

// Shown after a test. Fetched before the test measures anything, not with the first page.
export const resultView = lazyCode(async () => (await import('./ResultView.tsx')).ResultView)
export const feedbackCard = lazyCode(async () => (await import('./FeedbackCard.tsx')).FeedbackCard)

/** The game is fetched early only if it can load while Zorbo jumps off, so that it never delays a test. */
const gameFetchTimeoutMs = 450

let gameOnItsWay: Promise<unknown> | undefined

/**
 * Called while Zorbo jumps. On fast lines, the game is then ready even if it is opened during a download, which uses
 * all connections. On slower lines, it loads during the test's next pause.
 */
export function prefetch(): void {
  gameOnItsWay = fetchGameWithin(gameFetchTimeoutMs)
  prefetchAfterTest().catch(() => {})
}

export function prefetchAfterTest(): Promise<unknown> {
  codeOnItsWay ??= loadCode().catch((error) => {
    codeOnItsWay = undefined
    throw error
  })
  return Promise.all([codeOnItsWay, gameOnItsWay])
}

let codeOnItsWay: Promise<unknown> | undefined

/** Waits for the site to respond first, because Firefox and Safari never retry code that failed to load. */
async function loadCode(): Promise<unknown> {
  if (!(await siteAnswers())) throw new Error("The site doesn't answer")
  return Promise.all([loadEngine(), resultView.fetch(), feedbackCard.fetch()])
}
