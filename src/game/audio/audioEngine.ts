import { announce } from '#game/model/announce.ts'
import type { SfxName } from './effectRecipes.ts'
import { createEffects } from './effects.ts'
import { createEnemyVoices, type EnemySoundCue } from './enemyVoices.ts'
import { type AudioGraph, applySettings, buildGraph } from './graph.ts'
import { Sequencer } from './sequencer.ts'
import {
  type AudioSettings,
  audioSettingsEvent,
  cleanSettings,
  loadAudioSettings,
  saveAudioSettings,
} from './settings.ts'
import { Soundtrack, type ThemeName, type TrackInfo } from './soundtrack.ts'
import { watchVisibility } from './visibilityWatch.ts'

/** The parts that need the browser's audio context. They are created together with it. */
interface Sound {
  graph: AudioGraph
  effects: ReturnType<typeof createEffects>
  enemyVoices: ReturnType<typeof createEnemyVoices>
  visibility: ReturnType<typeof watchVisibility>
}

/**
 * All of the game's sound. Every method can be called at any time: without an audio context, or before the browser
 * allows sound, nothing is heard and nothing fails.
 */
export class AudioEngine {
  private sound: Sound | null = null
  /** Read from storage on first use. */
  private pref: AudioSettings | null = null
  private readonly sequencer = new Sequencer(() => this.open()?.graph ?? null)
  private readonly soundtrack = new Soundtrack(this.sequencer, () => {
    this.sound?.enemyVoices.stopEnemies()
    this.sound?.effects.stopEngine()
  })

  /** Creates or resumes the audio context. Browsers block sound until the first click, tap or key press. */
  unlock(): void {
    this.open()
  }

  getSettings(): AudioSettings {
    return { ...this.settings() }
  }

  setSettings(settings: AudioSettings): void {
    this.pref = cleanSettings(settings)
    saveAudioSettings(this.pref)
    this.apply()
  }

  /** Reloads the settings after other code has stored new ones. Otherwise, the next change would overwrite them. */
  reloadSettings(): void {
    this.pref = null
    announce(audioSettingsEvent)
    this.apply()
  }

  /** Called when a menu opens or closes. Menus don't change the volume, so this only reapplies the settings. */
  setMenuActive(_active: boolean): void {
    this.apply()
  }

  silenceAll(): void {
    this.stopMusic()
    this.sound?.visibility.sleep()
  }

  prepare(): void {
    this.soundtrack.prepare()
  }

  setAdventure(adventure: boolean): void {
    this.soundtrack.setAdventure(adventure)
  }

  setLevel(level: number): void {
    this.soundtrack.setLevel(level)
  }

  startMusic(): void {
    this.soundtrack.startMusic()
  }

  pauseMusic(): void {
    this.soundtrack.pauseMusic()
  }

  stopMusic(): void {
    this.soundtrack.stopMusic()
  }

  playTheme(name: ThemeName | null): void {
    this.soundtrack.playTheme(name)
  }

  playCave(on: boolean): void {
    this.soundtrack.playCave(on)
  }

  previewTrack(song: number | null): void {
    this.soundtrack.previewTrack(song)
  }

  previewPause(paused: boolean): void {
    this.soundtrack.previewPause(paused)
  }

  trackInfo(song: number): TrackInfo {
    return this.soundtrack.trackInfo(song)
  }

  sfx(name: SfxName): void {
    this.open()?.effects.sfx(name)
  }

  carrotSplash(intensity: number): void {
    this.open()?.effects.carrotSplash(intensity)
  }

  openingCue(): void {
    this.open()?.effects.openingCue()
  }

  enemies(cues: readonly EnemySoundCue[]): void {
    this.sound?.enemyVoices.enemies(cues)
  }

  /** Creates the audio context on the first call, and resumes it on every call. */
  private open(): Sound | null {
    this.sound ??= this.build()
    this.sound?.visibility.wake()
    return this.sound
  }

  private build(): Sound | null {
    let context: AudioContext | undefined
    try {
      if (!window.AudioContext) return null
      context = new window.AudioContext()
      const graph = buildGraph(context, this.settings())
      const enemyVoices = createEnemyVoices(graph)
      const effects = createEffects(graph, enemyVoices.stopEnemies)
      const visibility = watchVisibility(context, () => this.sequencer.isPlaying)
      context.onstatechange = () => {
        if (graph.context.state === 'running') effects.playWaiting()
      }
      return { graph, effects, enemyVoices, visibility }
    } catch {
      // Close the unusable context: browsers limit the number of contexts per page. The next sound creates a new one.
      context?.close().catch(() => {})
      return null
    }
  }

  private settings(): AudioSettings {
    this.pref ??= loadAudioSettings()
    return this.pref
  }

  private apply(): void {
    if (this.sound) applySettings(this.sound.graph, this.settings())
  }
}

/** The page's only engine. */
export const audioEngine = new AudioEngine()
