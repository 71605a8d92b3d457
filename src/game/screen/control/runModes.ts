/**
 * Where the screen stands: in the lobby, at the opening picks of a Roguelike run, in the flight from the lobby into
 * the climb, climbing, at a card offer, paused, or at the results.
 */
export type RunMode = 'ready' | 'start' | 'intro' | 'playing' | 'draft' | 'paused' | 'over'

/** "Ready?", then "Go!", before a climb goes on. */
export type ResumeCountdown = 'ready' | 'go'

export const countdownStepMs = 500

/** How long one run may be paused. */
export const PAUSE_BUDGET_SECONDS = 300

export function nextCountdownStep(step: ResumeCountdown): ResumeCountdown | null {
  return step === 'ready' ? 'go' : null
}

/** A climb has begun and goes on, though it may wait for a card or for the player. */
export function isClimbOn(mode: RunMode): boolean {
  return mode === 'playing' || mode === 'draft' || mode === 'paused'
}

/** The playfield has the player's hands: no pointer is shown, and none belongs to the interface. */
export function isPlayfieldActive(mode: RunMode, countsDown: boolean): boolean {
  return countsDown || mode === 'playing' || mode === 'intro'
}
