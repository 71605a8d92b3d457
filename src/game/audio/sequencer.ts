import { createPlayStep } from './arrangements.ts'
import { begin, hold, nearSilence } from './audioParams.ts'
import type { AudioGraph } from './graph.ts'
import { type PlayStep, STEP_SECONDS, stepSeconds } from './music.ts'
import { songNumber } from './songIds.ts'
import { songSteps } from './songSteps.ts'
import { playBridge, playStinger } from './stingers.ts'

/** Every 50 ms, the steps of the next 0.14 s are scheduled, so that a late timer doesn't cause a gap. */
const pumpMs = 50
const lookAhead = 0.14
const startDelay = 0.12

/** The length of the bridge between two songs, in steps: one bar. It begins at the start of a bar of the old song. */
const bridgeSteps = 16
const fadeSeconds = 0.4

/** The themes that play outside a run. */
const lobbySongs: readonly number[] = (['theme', 'grove', 'shop', 'confetti'] as const).map(songNumber)

interface PlayingSong {
  song: number
  /** The next step to play. */
  idx: number
  /** Each song has its own gain node, so that it can fade or stop independently. */
  bus: GainNode
}

/** Plays a song step by step in a loop, with a bridge to the next song when another one is requested. */
export class Sequencer {
  /** The song that is playing, or that will play when the music starts. */
  level = 0
  /** The song requested next. The same as `level` if no change is pending. */
  pendingLevel = 0
  /** The next step to play. */
  idx = 0
  cur: PlayingSong | null = null
  /** The previous song while it fades out after a change, and the time when the fade ends. */
  private prev: (PlayingSong & { until: number }) | null = null
  /** How many steps of the bridge between two songs have been played; −1 if no bridge is playing. */
  private bridge = -1
  private stinger: GainNode | null = null
  private timer = 0
  /**
   * When the next step will play, in seconds on the audio clock. `latest` is the time of the last step already
   * scheduled.
   */
  private next = 0
  private latest = -1
  private sound: { graph: AudioGraph; playStep: PlayStep } | null = null
  private readonly unlock: () => AudioGraph | null

  constructor(unlock: () => AudioGraph | null) {
    this.unlock = unlock
  }

  get isPlaying(): boolean {
    return this.timer !== 0
  }

  /** Sets the song to start with, and its first step. */
  load(song: number, idx = 0): void {
    this.level = song
    this.pendingLevel = song
    this.idx = idx
  }

  start(): void {
    const graph = this.unlock()
    if (!graph || this.isPlaying) return
    this.sound ??= { graph, playStep: createPlayStep(graph.voices) }
    const start = graph.context.currentTime + startDelay
    // Start now. After a very short pause, though, earlier notes may still be due: continue after them.
    if (this.latest < start) this.next = start
    this.cur ??= { song: this.level, idx: this.idx, bus: this.createBus(graph, this.next) }
    this.timer = window.setInterval(() => this.pump(), pumpMs)
    this.pump()
  }

  pause(): void {
    clearInterval(this.timer)
    this.timer = 0
  }

  /** Silences everything immediately, without a click. */
  stop(): void {
    this.pause()
    for (const bus of [this.cur?.bus, this.prev?.bus, this.stinger]) this.cut(bus)
    this.cur = null
    this.prev = null
    this.stinger = null
    this.bridge = -1
    this.latest = -1
  }

  /** Plays the stinger that introduces a theme. */
  announce(song: number): void {
    const graph = this.unlock()
    if (!graph) return
    const { context, lobbyGain, voices } = graph
    this.stinger = context.createGain()
    this.stinger.connect(lobbyGain)
    playStinger(voices, rootOf(song), context.currentTime + 0.02, this.stinger)
  }

  private pump(): void {
    const { sound } = this
    while (sound && this.cur && this.next < sound.graph.context.currentTime + lookAhead) {
      const time = this.next
      this.changeSong(sound.graph, this.cur, time)
      if (this.prev && time >= this.prev.until) {
        disconnectLater(this.prev.bus, 500)
        this.prev = null
      }
      for (const playing of [this.prev, this.cur]) {
        if (!playing) continue
        sound.playStep(playing.song, playing.idx, time, playing.bus)
        playing.idx = (playing.idx + 1) % songSteps(playing.song).length
      }
      this.idx = this.cur.idx
      this.latest = time
      this.next += stepSeconds(this.cur.song)
    }
  }

  /** Lowers the old song's volume while a bridge of one bar plays, then fades the song out as the new one starts. */
  private changeSong(graph: AudioGraph, cur: PlayingSong, time: number): void {
    if (this.bridge < 0) {
      const wanted = this.level !== this.pendingLevel && !this.prev
      if (!wanted || cur.idx % bridgeSteps !== 0) return
      this.bridge = 0
      cur.bus.gain.setValueAtTime(1, time)
      // Ends the ramp just before the end of the bar, where the fade-out begins.
      cur.bus.gain.linearRampToValueAtTime(0.25, time + bridgeSteps * STEP_SECONDS - 0.001)
    }
    if (this.bridge < bridgeSteps) {
      playBridge(graph.voices, rootOf(this.pendingLevel), this.bridge, time, graph.musicIn)
      this.bridge++
      return
    }
    this.bridge = -1
    const until = time + fadeSeconds
    cur.bus.gain.setValueAtTime(0.25, time)
    cur.bus.gain.exponentialRampToValueAtTime(nearSilence, until)
    this.prev = { ...cur, until }
    this.load(this.pendingLevel)
    this.cur = { song: this.level, idx: 0, bus: this.createBus(graph, time) }
    graph.voices.burst(time, 0.6, 0.12, 6000, 'highpass', this.cur.bus)
  }

  private cut(bus: GainNode | null | undefined): void {
    if (!bus || !this.sound) return
    const { context } = this.sound.graph
    hold(context, bus.gain, 0)
    bus.gain.setTargetAtTime(0, context.currentTime, 0.004)
    disconnectLater(bus, 40)
  }

  private createBus({ context, lobbyGain, musicIn }: AudioGraph, time: number): GainNode {
    const bus = context.createGain()
    begin(context, bus.gain, 1, time)
    bus.connect(lobbySongs.includes(this.level) ? lobbyGain : musicIn)
    return bus
  }
}

/** Returns the first bass note of a song. */
function rootOf(song: number): number {
  return songSteps(song).find((step) => step.bass)?.bass ?? 130.8
}

function disconnectLater(bus: GainNode, delayMs: number): void {
  setTimeout(() => bus.disconnect(), delayMs)
}
