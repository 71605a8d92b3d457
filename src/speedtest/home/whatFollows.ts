import { fetchGameWithin } from './gameCode.ts'
import { partCode } from './LaterPart.tsx'
import { loadEngine } from './testController.ts'

// What follows a test is fetched before anything is measured, and not with the first page.
export const resultView = partCode(async () => (await import('./ResultView.tsx')).ResultView)
export const feedbackCard = partCode(async () => (await import('./FeedbackCard.tsx')).FeedbackCard)

/** The game comes early only where it can while Zorbo still jumps off: no test begins later for it. */
const longestGameFetchMs = 450

let gameOnItsWay: Promise<unknown> | undefined

/**
 * Called while he jumps. Whoever opens the game when a download holds all connections then has it at once; on slower
 * lines it comes in the test's next pause.
 */
export function loadEarly(): void {
  gameOnItsWay = fetchGameWithin(longestGameFetchMs)
  loadWhatFollows().catch(() => {})
}

export function loadWhatFollows(): Promise<unknown> {
  return Promise.all([loadEngine(), resultView.preload(), feedbackCard.preload(), gameOnItsWay])
}
