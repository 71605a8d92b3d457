import { lazyCode } from '#shell/LazyPart.tsx'
import { siteAnswers } from '#shell/network.ts'
import { fetchGameWithin } from './gameCode.ts'
import { loadEngine } from './testController.ts'

// What follows a test is fetched before anything is measured, and not with the first page.
export const resultView = lazyCode(async () => (await import('./ResultView.tsx')).ResultView)
export const feedbackCard = lazyCode(async () => (await import('./FeedbackCard.tsx')).FeedbackCard)

/** The game comes early only where it can while Zorbo still jumps off: no test begins later for it. */
const gameFetchTimeoutMs = 450

let gameOnItsWay: Promise<unknown> | undefined

/**
 * Called while he jumps. Whoever opens the game when a download holds all connections then has it at once; on slower
 * lines it comes in the test's next pause.
 */
export function loadEarly(): void {
  gameOnItsWay = fetchGameWithin(gameFetchTimeoutMs)
  loadWhatFollows().catch(() => {})
}

export function loadWhatFollows(): Promise<unknown> {
  codeOnItsWay ??= loadCode().catch((error) => {
    codeOnItsWay = undefined
    throw error
  })
  return Promise.all([codeOnItsWay, gameOnItsWay])
}

let codeOnItsWay: Promise<unknown> | undefined

/** Firefox and Safari never ask again for code that once didn't come, so the site has to answer first. */
async function loadCode(): Promise<unknown> {
  if (!(await siteAnswers())) throw new Error('The site is away')
  return Promise.all([loadEngine(), resultView.fetch(), feedbackCard.fetch()])
}
