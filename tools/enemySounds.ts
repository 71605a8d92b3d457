import { mkdirSync, writeFileSync } from 'node:fs'
import type { EnemySound } from '#game/audio/enemyVoices.ts'
import { encodeWav } from './sounds/encodeWav.ts'
import { bandPass, filter } from './sounds/filters.ts'
import { loudness } from './sounds/loudness.ts'

// Regenerates the sounds of the game's enemies: node tools/enemySounds.ts

/** In hertz. A higher rate would be wasted, since the game filters out everything above 3.2 kHz. */
const sampleRate = 16_000
/** The length of each loop. Waves with a whole number of cycles in it loop without a click. */
const seconds = 2
const length = seconds * sampleRate
const turn = 2 * Math.PI

const random = seededRandom()
const hiss = Float64Array.from({ length }, () => 2 * random() - 1)
const breath = band(1250, 2)
const crackling = band(1500, 0.6)
const jumps = Array.from({ length: 20 * seconds }, () => random() ** 2)
const bits = Array.from({ length: 16 * seconds }, () => random() < 0.5)

/**
 * The two parts of an enemy's sound. While the enemy is out of view, only the body is heard, muffled. The voice joins
 * when the enemy comes into view.
 */
interface SoundParts {
  body: (time: number) => number
  voice: (time: number, sample: number) => number
  /** The loudness of the voice, in LUFS. */
  voiceLoudness?: number
}

const enemies: Record<EnemySound, SoundParts> = {
  // A small drone: a fluttering rotor, a whine, and quick pairs of sniffs.
  sniffer: {
    body: (t) => (1 + 0.5 * wave(19, t)) * buzz(131 * t + 0.9 * wave(1, t), 4),
    voice: (t, i) =>
      0.2 * (1 + 0.5 * wave(19, t)) * buzz(655 * t + 4.5 * wave(1, t), 2) +
      5 * breath[i]! * (swell((t % 1) - 0.2, 0.16) + swell((t % 1) - 0.42, 0.16)),
  },
  // Two humming tones that beat against each other, and a call that rises and falls above them.
  orbital: {
    body: (t) => wave(98, t) + wave(99.5, t) + 0.6 * wave(147, t) + 0.6 * wave(196.5, t),
    voice: (t) => (1 + 0.4 * wave(5, t)) * Math.sin(turn * (588 * t + 14 * wave(1.5, t))),
  },
  // Mains hum and crackling static, quieter than the other voices because otherwise it would drown out any melody.
  noise: {
    voiceLoudness: -24,
    body: (t) => (0.7 + crackle(t)) * buzz(120 * t, 3),
    voice: (t, i) => (0.2 + crackle(t)) * crackling[i]!,
  },
  // A fast pulse, and random bits that chirp at two pitches.
  packet: {
    body: (t) => (0.3 + swell(t % 0.125, 0.12)) * buzz(168 * t, 2),
    voice: (t) => swell(t % 0.0625, 0.06) * wave(bits[Math.floor(16 * t)] ? 1424 : 1072, t),
  },
  // A deep, slow drone, and the beeps of its telemetry.
  satellite: {
    body: (t) => (1 + 0.3 * wave(1, t)) * (wave(110, t) + 0.7 * wave(165.5, t) + 0.6 * wave(220, t)),
    voice: (t) => beep(t - 0.1, 0.35, 1320) + beep(t - 0.45, 0.35, 1320) + beep(t - 1.1, 0.8, 990),
  },
}

const folder = new URL('../public/sfx/', import.meta.url)
mkdirSync(folder, { recursive: true })
for (const [name, { body, voice, voiceLoudness = -15 }] of Object.entries(enemies)) {
  const low = levelled(sound(body), -14.5)
  const high = levelled(sound(voice), voiceLoudness)
  const rounded = low.map((sample, i) => Math.tanh(sample + high[i]!))
  writeFileSync(new URL(`enemy-${name}.wav`, folder), encodeWav([levelled(rounded, -12)], sampleRate))
}

function sound(at: (time: number, sample: number) => number): Float64Array {
  return Float64Array.from({ length }, (_, i) => at(i / sampleRate, i))
}

/** Scales a sound to a loudness in LUFS. */
function levelled(samples: Float64Array, target: number): Float64Array {
  const factor = 10 ** ((target - loudness([samples], sampleRate)) / 20)
  return samples.map((sample) => factor * sample)
}

function wave(frequency: number, time: number): number {
  return Math.sin(turn * frequency * time)
}

/** Returns one sample of a tone with overtones, which get quieter as they get higher. */
function buzz(turns: number, partials: number): number {
  let sum = 0
  for (let n = 1; n <= partials; n++) sum += Math.sin(turn * n * turns) / n
  return sum
}

/** Returns a volume that rises from 0 to 1 and falls back within the duration. */
function swell(time: number, duration: number): number {
  return time > 0 && time < duration ? Math.sin((Math.PI * time) / duration) ** 2 : 0
}

/** Returns the sample at this time of a short tone that fades out. */
function beep(time: number, duration: number, frequency: number): number {
  if (time < 0 || time > duration) return 0
  return Math.min(1, time / 0.005) * (1 - time / duration) ** 2 * wave(frequency, time)
}

/** Returns a random level, which changes 20 times per second. */
function crackle(time: number): number {
  const place = 20 * time
  const [from, to] = [0, 1].map((next) => jumps[(Math.floor(place) + next) % jumps.length]!)
  return from! + (to! - from!) * Math.min(1, 4 * (place % 1))
}

/** Filters two repetitions of the noise and returns the second one, which loops without a click. */
function band(centre: number, q: number): Float64Array {
  const twice = filter([...hiss, ...hiss], bandPass(centre, q, sampleRate))
  return twice.subarray(length)
}

/** Returns a random generator with a fixed seed, so that files change only when the sounds do. */
function seededRandom(): () => number {
  let state = 7
  return () => {
    state = (state * 48_271) % 2_147_483_647
    return state / 2_147_483_647
  }
}
