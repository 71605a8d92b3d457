/*
 * Runs from the command line and has each song mixed inside the game's page, which hands the
 * samples back as base64 text. Here they are decoded, written as two WAV files per song, the whole
 * and the melody, and measured. The accompaniment is computed from these two, and only its
 * loudness is kept.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { withGamePage } from './gamePage.ts'
import { encodeWav } from './sounds/encodeWav.ts'
import { loudness } from './sounds/loudness.ts'

/**
 * Records the game's songs as WAV files, to judge them by ear. Prints the loudness of each song, of its melody and of
 * its accompaniment.
 *
 *   node tools/songs.ts FOLDER [SONG …]
 */
const [folder, ...chosen] = process.argv.slice(2)
if (!folder) {
  console.error('node tools/songs.ts FOLDER [SONG …]')
  process.exit(2)
}
mkdirSync(folder, { recursive: true })

await withGamePage(async (page) => {
  const songs = chosen.length > 0 ? chosen.map(Number) : Array.from({ length: 13 }, (_, song) => song)
  for (const song of songs) {
    // The callback runs in the page and can't see this module's variables, so it gets the path and
    // the song as arguments.
    const { sampleRate, recordings } = await page.evaluate(
      async ({ module, song }) => {
        const { mixdown, sampleRate } = (await import(module)) as typeof import('./sounds/mixdown.ts')
        return { sampleRate, recordings: await mixdown(song) }
      },
      { module: '/tools/sounds/mixdown.ts', song },
    )
    const [whole, melody] = recordings.map((sides) => sides.map(toSamples)) as [
      Float32Array[],
      Float32Array[],
    ]
    // Taking the melody out of the whole, sample by sample on each side, leaves the rest: 0.5 -
    // 0.2 = 0.3. Both recordings must be aligned and equally long; a missing melody sample would
    // give NaN.
    const rest = whole.map((samples, side) => samples.map((sample, i) => sample - melody[side]![i]!))
    writeFileSync(join(folder, `song-${song}.wav`), encodeWav(whole, sampleRate))
    writeFileSync(join(folder, `song-${song}-melody.wav`), encodeWav(melody, sampleRate))
    const [all, lead, others] = [whole, melody, rest].map((sound) => loudness(sound, sampleRate).toFixed(1))
    console.log(`Song ${song}: ${all} LUFS, melody ${lead}, the rest ${others}`)
  }
})

function toSamples(base64: string): Float32Array {
  const bytes = Buffer.from(base64, 'base64')
  // Four bytes per sample, little-endian: 12 bytes give 3 samples.
  return Float32Array.from({ length: bytes.length / 4 }, (_, i) => bytes.readFloatLE(4 * i))
}
