/*
 * Plays the three songs that need more than a `Band`. Each step function derives the bar and the
 * step within it from the index, plays the melody, chords and bass, and adds ornaments in chosen
 * bars. Most notes pass through `pan`, which gives each its own panner and removes it later.
 * Nothing is remembered between steps, so any step can be played on its own, provided that the
 * index is right.
 */
import { clamp } from '#game/model/numbers.ts'
import { type SongStep, STEP_SECONDS, slowSong, stepSeconds } from './music.ts'
import { type NoteName, noteFreq, transpose } from './notes.ts'
import { SLOW_STEPS_PER_BAR, STEPS_PER_BAR, songSteps } from './songSteps.ts'
import type { Voices } from './voices.ts'

type PlayThemeStep = (step: SongStep, index: number, time: number, bus: AudioNode) => void

const slowStepSeconds = stepSeconds(slowSong)
/** Panners are disconnected after this many seconds. By then, every note that uses them has ended. */
const pannerSeconds = 4

/** A run of quick notes that moves from the left speaker to the right. */
interface Flourish {
  /**
   * The semitones are counted from this note, not from the note before.
   */
  root: NoteName
  semitones: readonly number[]
  secondsApart: number
  /** The stereo position of the first note. `by` is the change from each note to the next. */
  from: number
  /**
   * The last position is `from` plus `by` times one less than the number of notes. For
   * `slowFlourish` that is -0.8 + 6 × 0.27 = 0.82.
   */
  by: number
}

const slowFlourish: Flourish = {
  root: 'D6',
  semitones: [0, 2, 4, 7, 9, 12, 14],
  secondsApart: 0.09,
  from: -0.8,
  by: 0.27,
}
const lobbyFlourish: Flourish = {
  root: 'C6',
  semitones: [0, 4, 7, 12],
  secondsApart: STEP_SECONDS,
  from: -0.5,
  by: 0.33,
}
const resultsFlourish: Flourish = {
  root: 'D6',
  semitones: [0, 2, 4, 7, 9, 12, 14, 16],
  secondsApart: STEP_SECONDS / 2,
  from: -0.8,
  by: 0.23,
}
/**
 * Climbs two octaves, from D5 to D7, and moves from -0.6 to 0.6.
 */
const finalFlourish: Flourish = {
  root: 'D5',
  semitones: [0, 4, 7, 12, 16, 19, 24],
  secondsApart: STEP_SECONDS / 2,
  from: -0.6,
  by: 0.2,
}

/**
 * Creates the functions that play the three most elaborate songs. They use stereo, and add ornaments in certain bars.
 */
export function createThemeSteps(
  voices: Voices,
): Record<'slowStep' | 'themeStep' | 'goalsStep', PlayThemeStep> {
  const { context, tone, bell, softVoice, harp, marimba, flute, drum } = voices

  /** Returns a destination that plays a voice at a stereo position between left (−1) and right (1). */
  function pan(time: number, position: number, destination: AudioNode): AudioNode {
    // Without stereo support, the note still plays, but unpanned.
    if (!context.createStereoPanner) return destination
    const panner = context.createStereoPanner()
    panner.pan.value = clamp(position, -1, 1)
    panner.connect(destination)
    // Notes are scheduled ahead, so the wait starts at the note's own time. A note due in 0.2
    // seconds keeps its panner for 4.2 seconds. A panned note that lasts longer than
    // `pannerSeconds` would be cut off.
    const secondsAhead = Math.max(0, time - context.currentTime)
    setTimeout(() => panner.disconnect(), 1000 * (secondsAhead + pannerSeconds))
    return panner
  }

  function playFlourish(
    { root, semitones, secondsApart, from, by }: Flourish,
    time: number,
    bus: AudioNode,
    strike: (time: number, frequency: number, destination: AudioNode) => void,
  ): void {
    for (const [k, above] of semitones.entries()) {
      const at = time + k * secondsApart
      strike(at, transpose(noteFreq(root), above), pan(at, from + by * k, bus))
    }
  }

  /** Plays one step of the slow theme, with harps and pads. */
  const slowStep: PlayThemeStep = ({ lead, bass, chord, arp }, index, time, bus) => {
    // With 12 steps to a bar, index 29 is step 5 of bar 2. Both count from 0.
    const bar = Math.floor(index / SLOW_STEPS_PER_BAR)
    const step = index % SLOW_STEPS_PER_BAR
    if (lead) {
      harp(time, lead, 0.09, pan(time, -0.15, bus))
      bell(time + 0.02, 2 * lead, 0.9, 0.02, pan(time, 0.25, bus))
      // Bars 4, 12, 20 and so on, if a lead note falls on their first step. The call comes from
      // the left in bar 4 and from the right later.
      if (step === 0 && bar % 8 === 4) fluteCall(lead, time, bar === 4 ? -0.45 : 0.45, bus)
    }
    softVoice(time, bass, 12 * slowStepSeconds, 0.2, 'sine', bus, 0.25)
    for (const [j, note] of (chord ?? []).entries()) {
      // One step longer than a bar of 12 steps, so a chord held for a bar overlaps the next one.
      const seconds = 13 * slowStepSeconds
      softVoice(time, note, seconds, 0.04, 'triangle', pan(time, -0.55, bus), 0.9)
      // The right copy is 0.4% sharp, which makes the pair sound wide. Each further chord note
      // also fades in 0.05 seconds slower on this side.
      softVoice(time, 1.004 * note, seconds, 0.04, 'triangle', pan(time, 0.55, bus), 0.9 + 0.05 * j)
    }
    if (arp) {
      const direction = bar % 2 === 0 ? 1 : -1
      // Over steps 0 to 11 the harp moves from -0.6 to 0.6 in even bars, and back in odd bars.
      harp(time, arp, 0.1, pan(time, direction * (-0.6 + (step / 11) * 1.2), bus))
    }
    slowOrnaments(index - step, bar, step, time, bus)
  }

  /** Plays five notes that start an octave below the lead, rise, and fall again. */
  function fluteCall(lead: number, time: number, position: number, bus: AudioNode): void {
    // The multiples are close to 0, 2 and 4 semitones. A lead of 698 Hz gives about 349, 392, 440,
    // 392 and 349 Hz.
    for (const [k, multiple] of [1, 1.122, 1.26, 1.122, 1].entries()) {
      const at = time + 0.11 * k
      flute(at, (lead / 2) * multiple, k === 4 ? 0.9 : 0.12, 0.045, pan(at, position, bus))
    }
  }

  function slowOrnaments(barStart: number, bar: number, step: number, time: number, bus: AudioNode): void {
    // Reads the chord from the bar's first step, because the ornaments also fall on later steps,
    // which needn't carry a chord.
    const tones = songSteps(slowSong)[barStart]?.chord ?? []
    const top = tones.at(-1) ?? 0
    if (bar % 4 === 3 && [1, 4, 7].includes(step)) {
      bell(time, 4 * top, 1.4, 0.045, pan(time, step === 4 ? 0.7 : -0.7, bus))
    }
    if (bar % 4 === 1 && [3, 5, 9].includes(step)) {
      // Step 5 takes the chord's third note, and steps 3 and 9 its fourth. A chord with too few
      // notes falls back to its highest.
      marimba(time, 2 * (tones[step === 5 ? 2 : 3] ?? top), 0.08, pan(time, 0.4, bus))
    }
    if (bar % 8 === 7 && step === 0) {
      playFlourish(slowFlourish, time, bus, (at, note, side) => bell(at, note, 1.2, 0.028, side))
    }
  }

  /** Plays one step of the lobby's theme. */
  const themeStep: PlayThemeStep = ({ lead, bass, chord, arp, drum: kind }, index, time, bus) => {
    const bar = Math.floor(index / STEPS_PER_BAR)
    const step = index % STEPS_PER_BAR
    if (lead) {
      const echo = time + 3 * STEP_SECONDS
      tone(time, lead, 0.16, 'square', 0.028, pan(time, -0.12, bus))
      tone(time, lead, 0.22, 'triangle', 0.09, pan(time, 0.1, bus))
      // The panner gets the echo's time, not the step's, so that it stays connected until the echo
      // has ended.
      bell(echo, lead, 0.35, 0.018, pan(echo, 0.45, bus))
    }
    for (const [j, note] of (chord ?? []).entries()) {
      // One step shorter than a bar of 16 steps, which leaves a small gap before a chord in the
      // next bar.
      const seconds = 15 * STEP_SECONDS
      const attack = 0.08 + 0.02 * j
      softVoice(time, note, seconds, 0.012, 'triangle', pan(time, -0.5, bus), attack)
      softVoice(time, 1.003 * note, seconds, 0.012, 'triangle', pan(time, 0.5, bus), attack)
    }
    tone(time, bass, 0.18, 'triangle', 0.28, bus)
    tone(time, bass, 0.14, 'sine', 0.16, bus)
    if (step % 2 === 0) marimba(time, arp, 0.032, pan(time, step < 8 ? 0.35 : -0.35, bus))
    // Steps 6 and 14 of these bars, first on the left and then on the right.
    if ([17, 19, 21, 23].includes(bar) && step % 8 === 6) {
      bell(time, 2 * arp, 0.5, 0.012, pan(time, step === 6 ? -0.6 : 0.6, bus))
    }
    if (bar === 27 && step === 12) {
      playFlourish(lobbyFlourish, time, bus, (at, note, side) => bell(at, note, 0.6, 0.008, side))
    }
    if (kind) drum(kind, time, bus)
  }

  /** Plays one step of the results screen's theme. */
  const goalsStep: PlayThemeStep = ({ lead, bass, arp, drum: kind }, index, time, bus) => {
    const bar = Math.floor(index / STEPS_PER_BAR)
    const step = index % STEPS_PER_BAR
    if (lead) {
      const echo = time + 3 * STEP_SECONDS
      tone(time, lead, 0.13, 'square', 0.05, pan(time, -0.2, bus))
      tone(time, 1.004 * lead, 0.13, 'square', 0.03, pan(time, 0.2, bus))
      tone(time, lead / 2, 0.1, 'triangle', 0.06, bus)
      bell(echo, lead, 0.3, 0.02, pan(echo, 0.55, bus))
    }
    // The sawtooth is given a glide target 1.5% below the note, while the sine beneath it gets
    // none and holds the pitch.
    tone(time, bass, 0.11, 'sawtooth', 0.1, bus, 0.985 * bass)
    tone(time, bass, 0.15, 'sine', 0.24, bus)
    if (step % 2 === 1) marimba(time, 2 * arp, 0.035, pan(time, step < 8 ? 0.45 : -0.45, bus))
    if (bar % 2 === 1 && step % 8 === 6) {
      const side = step === 6 ? -0.7 : 0.7
      // These two notes are fixed and don't follow the harmony, so a change of key in the song
      // would need new ones.
      bell(time, noteFreq('E7'), 0.35, 0.02, pan(time, side, bus))
      bell(time + 0.06, noteFreq('A7'), 0.35, 0.015, pan(time + 0.06, side, bus))
    }
    if (bar % 4 === 3 && step === 8) {
      playFlourish(resultsFlourish, time, bus, (at, note, side) => bell(at, note, 0.5, 0.012, side))
    }
    // Bar 11 also meets the condition above, so both flourishes start together here, bells over
    // square waves.
    if (bar === 11 && step === 8) {
      playFlourish(finalFlourish, time, bus, (at, note, side) => tone(at, note, 0.12, 'square', 0.025, side))
    }
    if (kind) drum(kind, time, bus)
  }

  return { slowStep, themeStep, goalsStep }
}
