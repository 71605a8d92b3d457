import { vi } from 'vitest'
import { AudioEngine } from './audioEngine.ts'

const tickMs = 50
/** Browsers render audio in blocks of 128 samples. At this sample rate, `tickMs` is a whole number of blocks. */
const sampleRate = 51_200

/**
 * An audio engine in a simulated browser whose time the test controls. Sound is rendered faster than in real time. As
 * in real browsers, the audio context is suspended until the first press, and its clock stops while it is suspended.
 */
export class Stage {
  readonly engine = new AudioEngine()
  readonly context: OfflineAudioContext
  /** Every state that the context has entered. */
  readonly states: AudioContextState[] = []
  private state: AudioContextState = 'suspended'
  private pressed = false
  private device = true
  /** Whether a call to `resume` has failed. Browsers then ignore further calls until the context is suspended. */
  private stuck = false
  private suspended: Promise<void>
  private readonly rendered: Promise<AudioBuffer>

  /** The test must use fake timers. The context can run for at most `seconds`. */
  constructor(seconds: number) {
    this.context = new OfflineAudioContext(2, seconds * sampleRate, sampleRate)
    this.suspended = this.context.suspend(0)
    this.rendered = this.context.startRendering()
    Object.defineProperty(this.context, 'state', { get: () => this.state })
    this.context.suspend = async () => {
      this.stuck = false
      this.enter('suspended')
    }
    this.context.resume = async () => {
      if (!this.pressed || this.stuck) return
      if (this.device) this.enter('running')
      else this.stuck = true
    }
    const { context } = this
    vi.stubGlobal(
      'AudioContext',
      class {
        constructor() {
          // biome-ignore lint/correctness/noConstructorReturn: the engine must use the context whose sound is recorded.
          return context
        }
      },
    )
  }

  /** Simulates the visitor's first press, after which the browser allows sound. */
  press(): void {
    this.pressed = true
    this.engine.unlock()
  }

  async loseDevice(): Promise<void> {
    this.device = false
    this.enter('suspended')
  }

  findDevice(): void {
    this.device = true
  }

  /** Advances the fake timers, and the audio clock if the context is running. */
  async advance(seconds: number): Promise<void> {
    await this.suspended
    for (let ticks = Math.round((seconds * 1000) / tickMs); ticks > 0; ticks--) {
      if (this.state === 'running') {
        const { context } = this
        this.suspended = OfflineAudioContext.prototype.suspend.call(
          context,
          context.currentTime + tickMs / 1000,
        )
        OfflineAudioContext.prototype.resume.call(context)
        await this.suspended
      }
      vi.advanceTimersByTime(tickMs)
      // Waits until the promises that the engine awaits have settled.
      for (let i = 0; i < 8; i++) await null
    }
  }

  /** Resolves with everything heard since the context first ran. */
  async recording(): Promise<Recording> {
    await this.suspended
    const heard = this.context.currentTime
    OfflineAudioContext.prototype.resume.call(this.context)
    return new Recording(await this.rendered, heard)
  }

  private enter(state: AudioContextState): void {
    if (state === this.state) return
    this.state = state
    this.states.push(state)
    this.context.onstatechange?.(new Event('statechange'))
  }
}

export class Recording {
  readonly seconds: number
  private readonly channels: Float32Array[]

  constructor(buffer: AudioBuffer, seconds: number) {
    this.seconds = seconds
    this.channels = Array.from({ length: buffer.numberOfChannels }, (_, i) => buffer.getChannelData(i))
  }

  /** Returns the sample at this time on the left channel. */
  at(time: number): number {
    return this.channels[0]![Math.round(time * sampleRate)]!
  }

  /** Returns the greatest difference between neighbouring samples. A large one is heard as a click. */
  jump(from: number, to: number): number {
    const [samples] = this.channels
    let jump = 0
    for (let i = Math.round(from * sampleRate) + 1; i < to * sampleRate; i++) {
      jump = Math.max(jump, Math.abs(samples![i]! - samples![i - 1]!))
    }
    return jump
  }

  /** Returns the peak amplitude between two times. */
  peak(from = 0, to = this.seconds): number {
    let peak = 0
    for (const samples of this.channels) {
      for (let i = Math.round(from * sampleRate); i < to * sampleRate; i++) {
        peak = Math.max(peak, Math.abs(samples[i]!))
      }
    }
    return peak
  }

  /** Returns the root mean square of the samples between two times. */
  level(from = 0, to = this.seconds): number {
    let sum = 0
    const [first, last] = [Math.round(from * sampleRate), Math.round(to * sampleRate)]
    for (const samples of this.channels) for (let i = first; i < last; i++) sum += samples[i]! ** 2
    return Math.sqrt(sum / (last - first) / this.channels.length)
  }
}
