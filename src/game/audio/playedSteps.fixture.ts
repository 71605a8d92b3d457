import type { PlayStep } from './music.ts'
import type { Voices } from './voices.ts'

/**
 * The song steps played in a test. This module replaces `arrangements.ts`: it records each step, and plays a beep as
 * long as the step, so that gaps and overlaps can be heard.
 */
export const playedSteps: { song: number; idx: number; time: number; bus: AudioNode }[] = []

export function createPlayStep({ tone }: Voices): PlayStep {
  return (song, idx, time, bus) => {
    playedSteps.push({ song, idx, time, bus })
    tone(time, 300, 0.11, 'sine', 0.5, bus)
  }
}
