import type { PlayStep } from './music.ts'
import type { Voices } from './voices.ts'

/**
 * Stands in for the arrangements: writes down each step, and plays a beep as long as a step, so that what
 * falls silent or piles up can be heard.
 */
export const playedSteps: { song: number; idx: number; time: number; bus: AudioNode }[] = []

export function createPlayStep({ tone }: Voices): PlayStep {
  return (song, idx, time, bus) => {
    playedSteps.push({ song, idx, time, bus })
    tone(time, 300, 0.11, 'sine', 0.5, bus)
  }
}
