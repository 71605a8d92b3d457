/*
 * Turns a song number and a step index into calls to the voices. `playStep` looks up the step,
 * then either plays it through the song's `Band` or hands it to one of the functions from
 * `createThemeSteps`. All notes go to the bus that the caller passes in.
 */
import { type Band, bands, type Part } from './arrangements.data.ts'
import { createThemeSteps } from './arrangementsOfThemes.ts'
import { type PlayStep, type SongStep, STEP_SECONDS } from './music.ts'
import { songNumber } from './songIds.ts'
import { songSteps } from './songSteps.ts'
import type { Voices } from './voices.ts'

/** Returns a function that plays a step of any song on that song's instruments. */
export function createPlayStep(voices: Voices): PlayStep {
  const { tone, bell, marimba, drum } = voices
  const { slowStep, themeStep, goalsStep } = createThemeSteps(voices)
  const themes = new Map([
    [songNumber('grove'), slowStep],
    [songNumber('theme'), themeStep],
    [songNumber('confetti'), goalsStep],
  ])

  const playStep: PlayStep = (song, index, time, bus) => {
    const step = songSteps(song)[index]
    // An index outside the song plays nothing.
    if (!step) return
    const band = bands[song]
    if (band) playBand(band, step, index, time, bus)
    else themes.get(song)?.(step, index, time, bus)
  }

  function playBand(
    { lead, bass, arp }: Band,
    step: SongStep,
    index: number,
    time: number,
    bus: AudioNode,
  ): void {
    // Rests aren't filtered out here: a note of 0 still reaches the voice, with frequency 0.
    for (const part of lead) play(part, step.lead, time, bus)
    for (const part of bass) play(part, step.bass, time, bus)
    if (arp && index % arp.every === arp.step) play(arp.part, step.arp, time, bus)
    if (step.drum) drum(step.drum, time, bus)
  }

  function play(part: Part, note: number, time: number, bus: AudioNode): void {
    const frequency = note * part[1]
    if (part[0] === 'marimba') {
      marimba(time, frequency, part[2], bus)
    } else if (part[0] === 'bell') {
      const [, , seconds, peak, stepsLate = 0] = part
      // The delay is counted in steps, so an echo with `stepsLate` 3 starts three steps after its
      // note.
      bell(time + stepsLate * STEP_SECONDS, frequency, seconds, peak, bus)
    } else {
      const [wave, , seconds, peak, glidesTo = 0] = part
      // The glide's target is a multiple of the note, not of the part's own pitch: 0.97 on a 100
      // Hz note gives 97 Hz.
      tone(time, frequency, seconds, wave, peak, bus, glidesTo * note)
    }
  }

  return playStep
}
