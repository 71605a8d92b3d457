import { noteFreq } from './notes.ts'
import type { Voices } from './voices.ts'

export type SfxName =
  | 'jump'
  | 'rocket'
  | 'rocketEnd'
  | 'shieldOn'
  | 'shieldBreak'
  | 'boost'
  | 'sling'
  | 'warp'
  | 'warpIn'
  | 'carrot'
  | 'perfect'
  | 'star'
  | 'magnet'
  | 'gun'
  | 'chaos'
  | 'life'
  | 'hit'
  | 'milestone'
  | 'reward'
  | 'buy'
  | 'claim'
  | 'share'
  | 'over'
  | 'ui'

/** The instruments for one effect. Times are relative to the effect's start, and the output is the effects bus. */
interface EffectVoices {
  tone: (
    after: number,
    frequency: number,
    length: number,
    wave: OscillatorType,
    peak: number,
    glide?: number,
  ) => void
  bell: (after: number, frequency: number, length: number, peak: number) => void
  marimba: (after: number, frequency: number, peak: number) => void
  sweep: (
    after: number,
    length: number,
    peak: number,
    fromFrequency: number,
    toFrequency: number,
    type: BiquadFilterType,
  ) => void
  burst: (after: number, length: number, peak: number, frequency: number, type: BiquadFilterType) => void
}

export function effectVoices(voices: Voices, now: number, bus: AudioNode): EffectVoices {
  return {
    tone: (after, frequency, length, wave, peak, glide) =>
      voices.tone(now + after, frequency, length, wave, peak, bus, glide),
    bell: (after, frequency, length, peak) => voices.bell(now + after, frequency, length, peak, bus),
    marimba: (after, frequency, peak) => voices.marimba(now + after, frequency, peak, bus),
    sweep: (after, length, peak, from, to, type) =>
      voices.sweep(now + after, length, peak, from, to, type, bus),
    burst: (after, length, peak, frequency, type) =>
      voices.burst(now + after, length, peak, frequency, type, bus),
  }
}

export const effects: Readonly<Record<SfxName, (voices: EffectVoices) => void>> = {
  jump({ tone }) {
    tone(0, 360, 0.12, 'sine', 0.26, 760)
    tone(0, 720, 0.06, 'triangle', 0.08, 1200)
  },
  rocket({ tone, sweep, bell }) {
    sweep(0, 0.6, 0.35, 300, 4000, 'bandpass')
    tone(0, 220, 0.5, 'sawtooth', 0.12, 1760)
    bell(0.35, noteFreq('E6'), 0.4, 0.14)
  },
  rocketEnd({ tone }) {
    tone(0, 900, 0.35, 'sine', 0.1, 300)
  },
  shieldOn({ tone, sweep, bell }) {
    tone(0, 260, 0.5, 'sine', 0.24, 1040)
    tone(0.02, 390, 0.5, 'triangle', 0.1, 1560)
    sweep(0, 0.45, 0.14, 6000, 1500, 'bandpass')
    bell(0.3, noteFreq('C6'), 0.4, 0.1)
    bell(0.38, noteFreq('G6'), 0.4, 0.1)
  },
  shieldBreak({ tone, burst }) {
    burst(0, 0.25, 0.4, 3000, 'highpass')
    tone(0, 1600, 0.08, 'square', 0.08, 800)
    tone(0.05, 1200, 0.08, 'square', 0.08, 600)
    tone(0.1, 800, 0.08, 'square', 0.08, 400)
    tone(0, 1200, 0.4, 'sine', 0.12, 200)
  },
  boost({ tone }) {
    tone(0, 90, 0.12, 'sine', 0.32, 45)
    for (let k = 0; k < 4; k++) {
      tone(0.06 * k, 160 + 70 * k, 0.12, 'square', 0.1 - 0.015 * k, 420 + 160 * k)
    }
    tone(0, 180, 0.45, 'triangle', 0.22, 900)
    tone(0.25, noteFreq('G5'), 0.18, 'square', 0.05)
  },
  sling({ tone, bell }) {
    for (let k = 0; k < 5; k++) tone(0.035 * k, 420 + 180 * k, 0.05, 'square', 0.09, 620 + 220 * k)
    tone(0.05, 500, 0.32, 'sine', 0.2, 2400)
    bell(0.2, noteFreq('B6'), 0.25, 0.08)
  },
  warp({ tone }) {
    const notes = ['A4', 'E4', 'B3', 'F#3', 'C#3', 'G#2']
    for (const [k, note] of notes.entries()) tone(0.08 * k, noteFreq(note), 0.075, 'square', 0.11)
    tone(0, 520, 0.55, 'triangle', 0.12, 70)
  },
  warpIn({ tone, bell }) {
    const notes = ['G#2', 'C#3', 'F#3', 'B3', 'E4', 'A4']
    for (const [k, note] of notes.entries()) tone(0.07 * k, noteFreq(note), 0.09, 'square', 0.09)
    tone(0, 90, 0.5, 'triangle', 0.12, 620)
    bell(0.34, noteFreq('E5'), 0.28, 0.08)
  },
  carrot({ marimba }) {
    marimba(0, 1047, 0.2)
    marimba(0.06, 1568, 0.18)
  },
  perfect({ tone }) {
    tone(0, 880, 0.1, 'sine', 0.2, 1320)
    tone(0.06, 1320, 0.16, 'triangle', 0.14, 1760)
  },
  star({ tone }) {
    tone(0, noteFreq('D6'), 0.05, 'square', 0.16)
    tone(0.05, noteFreq('A6'), 0.14, 'square', 0.15)
    tone(0.13, noteFreq('D7'), 0.07, 'square', 0.06)
  },
  magnet({ tone }) {
    for (let k = 0; k < 3; k++) tone(0.07 * k, 300 + 120 * k, 0.08, 'square', 0.08, 900 + 200 * k)
    tone(0.2, noteFreq('A6'), 0.08, 'triangle', 0.1)
  },
  gun({ tone, burst }) {
    burst(0, 0.03, 0.2, 2500, 'bandpass')
    burst(0.06, 0.03, 0.2, 3500, 'bandpass')
    tone(0.1, 1800, 0.14, 'square', 0.09, 500)
  },
  chaos({ tone, bell }) {
    tone(0, noteFreq('E5'), 0.07, 'square', 0.07)
    tone(0.06, noteFreq('G5'), 0.07, 'square', 0.07)
    tone(0.12, noteFreq('B5'), 0.07, 'square', 0.07)
    tone(0.2, noteFreq('G5'), 0.07, 'square', 0.07)
    tone(0.26, noteFreq('E5'), 0.07, 'square', 0.07)
    bell(0.32, noteFreq('B6'), 0.35, 0.09)
  },
  life({ bell }) {
    bell(0, noteFreq('C6'), 0.5, 0.12)
    bell(0.08, noteFreq('E6'), 0.5, 0.12)
    bell(0.16, noteFreq('G6'), 0.5, 0.12)
  },
  hit({ tone, bell, sweep }) {
    tone(0, 520, 0.18, 'sine', 0.4, 130)
    bell(0, 1850, 0.22, 0.12)
    sweep(0, 0.2, 0.18, 2500, 600, 'bandpass')
  },
  milestone({ tone }) {
    const notes = ['A4', 'C#5', 'E5', 'A5']
    for (const [k, note] of notes.entries()) tone(0.09 * k, noteFreq(note), 0.16, 'square', 0.2)
  },
  reward({ tone, burst }) {
    const notes = ['D5', 'F#5', 'A5', 'D6']
    for (const [k, note] of notes.entries()) tone(0.06 * k, noteFreq(note), 0.14, 'triangle', 0.22)
    burst(0, 0.22, 0.1, 5000, 'highpass')
  },
  buy({ tone, bell }) {
    const notes = ['E6', 'G#6', 'B6', 'E7']
    for (const [k, note] of notes.entries()) tone(0.05 * k, noteFreq(note), 0.1, 'square', 0.14)
    bell(0.2, 2637, 0.25, 0.08)
  },
  claim({ tone, bell, burst }) {
    const notes = ['C5', 'E5', 'G5', 'C6', 'E6']
    for (const [k, note] of notes.entries()) tone(0.08 * k, noteFreq(note), 0.18, 'triangle', 0.2)
    bell(0.36, 2093, 0.4, 0.1)
    burst(0.3, 0.25, 0.08, 6000, 'highpass')
  },
  share({ bell, burst }) {
    burst(0, 0.04, 0.18, 3000, 'bandpass')
    bell(0.06, 2489, 0.3, 0.1)
  },
  over({ tone }) {
    tone(0, noteFreq('A5'), 0.3, 'triangle', 0.26)
    tone(0.16, noteFreq('F#5'), 0.3, 'triangle', 0.26)
    tone(0.32, noteFreq('D5'), 0.3, 'triangle', 0.26)
    tone(0.5, noteFreq('A4'), 0.3, 'triangle', 0.26)
  },
  ui({ tone }) {
    tone(0, 700, 0.05, 'square', 0.1, 900)
  },
}

/** Plays the splash at the end of a fall. The higher the intensity, from 0 to 1, the lower, longer and louder it is. */
export function splash({ tone, burst }: EffectVoices, intensity: number): void {
  const pitch = 1 - 0.45 * intensity
  burst(0, 0.07, 0.22, 2600, 'bandpass')
  burst(0.05, 0.06, 0.18, 1800, 'bandpass')
  tone(0.04, 220 * pitch, 0.32 + 0.15 * intensity, 'triangle', 0.3, 70 * pitch)
  tone(0.06, 110 * pitch, 0.28 + 0.2 * intensity, 'square', 0.08 + 0.06 * intensity, 45)
  burst(0.12, 0.3 + 0.2 * intensity, 0.12 + 0.08 * intensity, 900 * pitch, 'lowpass')
}
