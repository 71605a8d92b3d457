/*
 * Checks the arrangements without making sound. `listen` passes `createPlayStep` fake voices that
 * only record their calls, then runs through the steps of a song, and the tests compare voices,
 * frequencies, steps and times. Each step is played at time 0, so a recorded time is the note's
 * delay within its step.
 */
import { expect, test } from 'vitest'
import { createPlayStep } from './arrangements.ts'
import { STEP_SECONDS } from './music.ts'
import { noteFreq, transpose } from './notes.ts'
import { songSteps } from './songSteps.ts'
import type { Voices } from './voices.ts'

interface PlayedNote {
  voice: string
  step: number
  time: number
  frequency: number
}

const instruments = ['tone', 'bell', 'softVoice', 'harp', 'marimba', 'flute'] as const

/** Returns the notes that each instrument plays between two steps of a song, in a browser without stereo panners. */
function listen(song: number, from = 0, to = songSteps(song).length): PlayedNote[] {
  const played: PlayedNote[] = []
  // The fake voices read this variable when they are called, so the loop below must advance this
  // same variable.
  let step = from
  const voices = Object.fromEntries(
    instruments.map((voice) => [
      voice,
      (time: number, frequency: number) => {
        // Rests reach the voices as frequency 0 and are left out here.
        if (frequency > 0) played.push({ voice, step, time, frequency })
      },
    ]),
  )
  const drum = (kind: string, time: number) =>
    played.push({ voice: `drum ${kind}`, step, time, frequency: 0 })
  // Without `createStereoPanner`, panned voices get the bus itself, so an empty object can serve
  // as the bus.
  const playStep = createPlayStep({ ...voices, drum, context: { currentTime: 0 } } as unknown as Voices)
  for (; step < to; step++) playStep(song, step, 0, {} as AudioNode)
  return played
}

const parts = (played: PlayedNote[]) =>
  played.map(({ voice, frequency }) => `${voice} ${Math.round(frequency)}`)

test('The first song begins with a bell, a bass on two waves, a marimba and a kick', () => {
  expect(parts(listen(0, 0, 1))).toEqual(['bell 659', 'tone 65', 'tone 65', 'marimba 523', 'drum k 0'])
  // The marimba is missing because this song's arpeggio plays on even steps only.
  expect(parts(listen(0, 1, 2))).toEqual(['bell 659', 'tone 65', 'tone 65', 'drum h 0'])
  expect(parts(listen(0, 4, 5))).toEqual(['tone 131', 'tone 131', 'marimba 523', 'drum s 0'])
})

test('The fourth song echoes each note three steps later', () => {
  const bells = listen(3, 0, 1).filter(({ voice }) => voice === 'bell')
  expect(bells.map(({ time }) => time)).toEqual([0, 3 * STEP_SECONDS])
})

test('The flute calls once in the slow song, an octave below the melody', () => {
  const call = listen(6).filter(({ voice }) => voice === 'flute')
  // Bar 12 of 12 steps each, so step 144. The set merges the call's five notes, which all belong
  // to that step.
  expect(new Set(call.map(({ step }) => step))).toEqual(new Set([12 * 12]))
  const f4 = noteFreq('F4')
  expect(call.map(({ frequency }) => Math.round(12 * Math.log2(frequency / f4)))).toEqual([0, 2, 4, 2, 0])
})

// `top` is the run's last interval in semitones, and `at` is the step of the bar on which the run
// starts.
test.each([
  { song: 6, root: 'D6', top: 14, bars: [7, 15], stepsPerBar: 12, at: 0 },
  { song: 11, root: 'C6', top: 12, bars: [27], stepsPerBar: 16, at: 12 },
  { song: 12, root: 'D6', top: 16, bars: [3, 7, 11], stepsPerBar: 16, at: 8 },
])('Bells run up at the ends of phrases in song $song', ({ song, root, top, bars, stepsPerBar, at }) => {
  const highest = transpose(noteFreq(root), top)
  // A run's highest note comes last, well after its step begins. The time limit drops bells of the
  // same pitch that are struck on the step itself.
  const runs = listen(song).filter(
    ({ voice, time, frequency }) => voice === 'bell' && time > 0.3 && Math.abs(frequency - highest) < 0.01,
  )
  // Late echoes of the melody can have the same pitch, so only the step on which runs start
  // counts.
  const places = runs.map(({ step }) => step).filter((step) => step % stepsPerBar === at)
  expect(places.map((step) => Math.floor(step / stepsPerBar))).toEqual(bars)
})
