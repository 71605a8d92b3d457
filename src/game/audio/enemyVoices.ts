import { whenNoTestRuns } from '#shell/testRunning.ts'
import { begin, hold, nearSilence } from './audioParams.ts'
import type { AudioGraph } from './graph.ts'

export const enemySounds = ['sniffer', 'orbital', 'noise', 'packet', 'satellite'] as const
export type EnemySound = (typeof enemySounds)[number]

/** A report on one enemy, which the game world sends regularly. */
export interface EnemySoundCue {
  /** Identifies the enemy: the same object in every report. */
  ref: object
  sound: EnemySound
  /** Whether the enemy has hit the hero or become harmless. */
  hit: boolean
  onScreen: boolean
}

interface EnemyVoice {
  src: AudioBufferSourceNode
  lowPass: BiquadFilterNode
  gain: GainNode
  /** Whether the enemy was on screen at the last report. */
  on: boolean
  /** Whether the sound is fading out. Later reports about this enemy are ignored. */
  leaving: boolean
}

const maxVoices = 4
const muffled = 350
const open = 3200

/**
 * Creates the looping sounds of enemies: muffled while an enemy approaches, clear once it is on screen, and fading out
 * when it leaves.
 */
export function createEnemyVoices({ context, sfxGain }: AudioGraph) {
  const enemyBufs = new Map<EnemySound, AudioBuffer>()
  const voices = new Map<object, EnemyVoice>()
  let enemyLoading = false

  function enemies(cues: readonly EnemySoundCue[]): void {
    loadEnemySounds()
    for (const cue of cues) {
      const voice = voices.get(cue.ref)
      if (cue.hit) {
        if (voice && !voice.leaving) endVoice(voice, 0.06)
      } else if (!voice) {
        if (!cue.onScreen && voices.size < maxVoices) startVoice(cue)
      } else if (!voice.leaving && cue.onScreen !== voice.on) {
        voice.on = cue.onScreen
        if (voice.on) glide(voice, open, 0.16, 0.35)
        else fadeOutVoice(voice)
      }
    }
    if (!voices.size) return
    const listed = new Set(cues.map((cue) => cue.ref))
    for (const [ref, voice] of voices) {
      if (listed.has(ref)) continue
      if (!voice.leaving) endVoice(voice, 1.2)
      voices.delete(ref)
    }
  }

  function stopEnemies(): void {
    for (const voice of voices.values()) endVoice(voice, 0.15)
    voices.clear()
  }

  /**
   * Loads the enemies' sounds once, as soon as no speed test is running. Sounds that can't be fetched or decoded stay
   * silent.
   */
  async function loadEnemySounds(): Promise<void> {
    if (enemyLoading) return
    enemyLoading = true
    await whenNoTestRuns()
    for (const sound of enemySounds) {
      // One after another: together, they would hold up all other requests on a slow line or a dead connection.
      await fetch(`/sfx/enemy-${sound}.wav`)
        .then((response) => response.arrayBuffer())
        .then((file) => context.decodeAudioData(file))
        .then((buffer) => enemyBufs.set(sound, buffer))
        .catch(() => {})
    }
  }

  function startVoice({ ref, sound }: EnemySoundCue): void {
    const buffer = enemyBufs.get(sound)
    // Don't start sounds while the audio context is suspended: they would all be heard at once when it resumes.
    if (!buffer || context.state !== 'running') return
    const now = context.currentTime
    const src = context.createBufferSource()
    src.buffer = buffer
    src.loop = true
    const lowPass = context.createBiquadFilter()
    lowPass.type = 'lowpass'
    lowPass.Q.value = 0.7
    begin(context, lowPass.frequency, muffled, now)
    const gain = context.createGain()
    begin(context, gain.gain, nearSilence, now)
    gain.gain.exponentialRampToValueAtTime(0.05, now + 1.2)
    src.connect(lowPass)
    lowPass.connect(gain)
    gain.connect(sfxGain)
    src.onended = () => gain.disconnect()
    src.start(now, Math.random() * buffer.duration)
    voices.set(ref, { src, lowPass, gain, on: false, leaving: false })
  }

  function fadeOutVoice(voice: EnemyVoice): void {
    voice.leaving = true
    glide(voice, muffled, 0.045, 0.4)
    const now = context.currentTime
    voice.gain.gain.exponentialRampToValueAtTime(nearSilence, now + 2)
    voice.src.stop(now + 2.05)
  }

  function endVoice(voice: EnemyVoice, seconds: number): void {
    voice.leaving = true
    glide(voice, muffled, nearSilence, seconds)
    voice.src.stop(context.currentTime + seconds + 0.05)
  }

  function glide({ lowPass, gain }: EnemyVoice, cutoff: number, level: number, seconds: number): void {
    const end = context.currentTime + seconds
    hold(context, lowPass.frequency, 100)
    lowPass.frequency.exponentialRampToValueAtTime(cutoff, end)
    hold(context, gain.gain, nearSilence)
    gain.gain.exponentialRampToValueAtTime(level, end)
  }

  return { enemies, stopEnemies }
}
