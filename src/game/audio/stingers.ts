import type { Voices } from './voices.ts'

/** The notes of a rising chord, as multiples of its root. */
const rising = [1, 1.26, 1.5, 2, 2.52, 3, 4] as const

/** Introduces a theme with six quick rising notes built on its root, plus a snare and a swish. */
export function playStinger(voices: Voices, root: number, time: number, destination: AudioNode): void {
  for (const [k, multiple] of rising.slice(0, 6).entries()) {
    voices.tone(time + 0.045 * k, 2 * root * multiple, 0.09, 'square', 0.05 + 0.006 * k, destination)
  }
  voices.drum('s', time + 0.18, destination)
  voices.burst(time + 0.27, 0.5, 0.1, 6000, 'highpass', destination)
}

/** Plays one of the sixteen steps of the bridge between two songs of a run, based on the next song's root. */
export function playBridge(
  voices: Voices,
  root: number,
  step: number,
  time: number,
  destination: AudioNode,
): void {
  if (step < 8) {
    if (step % 2) return
    voices.tone(time, root * rising[step / 2]!, 0.16, 'square', 0.06, destination)
    if (step % 4 === 0) voices.drum('k', time, destination)
  } else {
    const multiple = rising[3 + Math.floor((step - 8) / 2)]! * (step % 2 ? 1.5 : 1)
    voices.tone(time, root * multiple, 0.1, 'square', 0.05 + (step - 8) * 0.004, destination)
    voices.drum('s', time, destination)
  }
}
