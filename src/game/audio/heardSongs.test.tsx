/*
 * Renders the first two seconds of each song offline, through the same graph and voices that live
 * playback takes, and measures the samples. All steps are queued before rendering starts: 18 of
 * about 0.114 s, or 8 of 0.25 s in the slow song.
 */
import { expect, test } from 'vitest'
import { createPlayStep } from './arrangements.ts'
import { buildGraph } from './graph.ts'
import { SONG_COUNT, stepSeconds } from './music.ts'

const sampleRate = 24_000
const wideSongs = [6, 11, 12]

test.each(Array.from({ length: SONG_COUNT }, (_, song) => song))(
  'Song %i is heard and never clips',
  async (song) => {
    const context = new OfflineAudioContext(2, 2 * sampleRate, sampleRate)
    const graph = buildGraph(context as unknown as AudioContext, { music: 1, sfx: 1, muted: false })
    const playStep = createPlayStep(graph.voices)
    for (let step = 0; step * stepSeconds(song) < 2; step++) {
      playStep(song, step, step * stepSeconds(song), graph.musicIn)
    }
    const sound = await context.startRendering()
    const [left, right] = [sound.getChannelData(0), sound.getChannelData(1)]
    const peak = left.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
    expect(peak).toBeGreaterThan(0.05)
    expect(peak).toBeLessThan(0.9)
    // The largest difference between the channels tells stereo from mono. Songs missing from
    // `wideSongs` must stay within 0.005.
    const width = left.reduce((most, sample, i) => Math.max(most, Math.abs(sample - right[i]!)), 0)
    expect(width > 0.005).toBe(wideSongs.includes(song))
  },
)
