import { isKeyOf } from '#game/model/rawData.ts'
import { effects, effectVoices, type SfxName, splash } from './effectRecipes.ts'
import type { AudioGraph } from './graph.ts'
import { createRocketLoop } from './rocketLoop.ts'
import { clampUnit } from './settings.ts'

/**
 * Sounds that wait longer than this for a suspended audio context are dropped: played late, they would confuse players
 * and overlap.
 */
const timeoutMs = 500

/** An effect repeated within this time is skipped: it would only make the first one louder. */
const minSecondsBetween = 0.03

const rocketEndingSounds: readonly SfxName[] = ['rocketEnd', 'warp', 'over']

interface WaitingSound {
  name: string
  until: number
  play: () => void
}

/** Creates the sound effects: those that play once, and the rocket's roar, which lasts until the rocket stops. */
export function createEffects(graph: AudioGraph, stopEnemies: () => void) {
  const { context, sfxGain, voices } = graph
  const rocketLoop = createRocketLoop(graph)
  const lastPlayed = new Map<SfxName, number>()
  let waiting: WaitingSound[] = []

  function sfx(name: SfxName): void {
    if (!isKeyOf(effects, name)) return
    if (rocketEndingSounds.includes(name)) stopEngine()
    if (name === 'over') stopEnemies()
    playWhenAwake(name, () => {
      const now = context.currentTime
      if (now - (lastPlayed.get(name) ?? -1) < minSecondsBetween) return
      lastPlayed.set(name, now)
      effects[name](effectVoices(voices, now, sfxGain))
      if (name === 'rocket') rocketLoop.startEngine(now + 0.2)
    })
  }

  function carrotSplash(intensity: number): void {
    playWhenAwake('splash', () =>
      splash(effectVoices(voices, context.currentTime, sfxGain), clampUnit(intensity)),
    )
  }

  /** Plays five rising notes that ring together while the game opens. */
  function openingCue(): void {
    playWhenAwake('opening', () => {
      for (const [k, frequency] of [130.81, 196, 329.63, 523.25, 783.99].entries()) {
        voices.softVoice(context.currentTime + 0.13 * k, frequency, 2.4, 0.07, 'sine', sfxGain)
      }
    })
  }

  function playWhenAwake(name: string, play: () => void): void {
    if (context.state === 'running') play()
    else waiting = [...unexpiredSounds(), { name, play, until: performance.now() + timeoutMs }]
  }

  /** Plays the sounds that are still waiting. Call this when the audio context has resumed. */
  function playWaiting(): void {
    const sounds = unexpiredSounds()
    waiting = []
    for (const sound of sounds) sound.play()
  }

  function unexpiredSounds(): WaitingSound[] {
    const now = performance.now()
    return waiting.filter((sound) => now <= sound.until)
  }

  function stopEngine(): void {
    waiting = waiting.filter((sound) => sound.name !== 'rocket')
    rocketLoop.stopEngine()
  }

  return { sfx, carrotSplash, openingCue, playWaiting, stopEngine }
}
