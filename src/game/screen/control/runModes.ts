/**
 * The screen's mode. In this order: the lobby, the opening picks of a Roguelike run, the flight from the lobby into the
 * climb, the climb, a card offer, a pause, the results.
 */
export type RunMode = 'ready' | 'start' | 'intro' | 'playing' | 'draft' | 'paused' | 'over'

/** "Ready?", then "Go!", before a climb starts or resumes. */
export type ResumeCountdown = 'ready' | 'go'

export const countdownStepMs = 500

/** How long one run may be paused. */
export const PAUSE_BUDGET_SECONDS = 300

export function nextCountdownStep(step: ResumeCountdown): ResumeCountdown | null {
  return step === 'ready' ? 'go' : null
}

/** Returns whether a climb is under way. It may be paused, or waiting for a card to be picked. */
export function isClimbOn(mode: RunMode): boolean {
  return mode === 'playing' || mode === 'draft' || mode === 'paused'
}

/** Returns whether the playfield uses the pointer. The pointer is then hidden, and the interface can't use it. */
export function isPlayfieldActive(mode: RunMode, countsDown: boolean): boolean {
  return countsDown || mode === 'playing' || mode === 'intro'
}
