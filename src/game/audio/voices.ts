import { begin, nearSilence } from './audioParams.ts'
import type { Drum } from './drumPatterns.data.ts'

export type Voices = ReturnType<typeof createVoices>

/**
 * Creates the instruments for every sound. Times are seconds on the audio clock, lengths run to the end of the
 * envelope, and `peak` is a linear gain. A voice disconnects its nodes when it ends.
 */
export function createVoices(context: BaseAudioContext, noise: AudioBuffer) {
  /** Plays a note with a quick envelope. Slides to the frequency `glide`, unless that is 0. */
  function tone(
    time: number,
    frequency: number,
    length: number,
    wave: OscillatorType,
    peak: number,
    destination: AudioNode,
    glide = 0,
  ): void {
    if (!frequency) return
    const end = time + length
    const source = oscillator(wave, frequency, time)
    if (glide) source.frequency.exponentialRampToValueAtTime(Math.max(30, glide), end)
    play(time, end + 0.02, source, createEnvelope(time, length, peak, 0.008), destination)
  }

  /** Plays a bell, synthesised by frequency modulation. The modulation weakens as the note fades. */
  function bell(time: number, frequency: number, length: number, peak: number, destination: AudioNode): void {
    if (!frequency) return
    const end = time + length
    // Chromium shifts the modulation of an oscillator that starts within a block of 128 samples, and the same note can
    // be 4 dB louder. So both oscillators start more than a block early, and stand still at 0 Hz until the note begins.
    const start = Math.max(0, time - 0.01)
    const carrier = oscillator('sine', 0, start)
    carrier.frequency.setValueAtTime(frequency, time)
    const modulator = oscillator('sine', 0, start)
    modulator.frequency.setValueAtTime(2 * frequency, time)
    const depth = gain(1.4 * frequency, time)
    depth.gain.exponentialRampToValueAtTime(0.1 * frequency, end)
    modulator.connect(depth)
    depth.connect(carrier.frequency)
    modulator.start(start)
    modulator.stop(end + 0.02)
    play(start, end + 0.02, carrier, createEnvelope(time, length, peak, 0.006), destination)
  }

  /** Plays a note that swells for `attack` seconds and then fades. */
  function softVoice(
    time: number,
    frequency: number,
    length: number,
    peak: number,
    wave: OscillatorType,
    destination: AudioNode,
    attack = 0.18,
  ): void {
    if (!frequency) return
    const envelope = gain(0, time)
    envelope.gain.linearRampToValueAtTime(peak, time + attack)
    envelope.gain.exponentialRampToValueAtTime(nearSilence, time + length)
    play(time, time + length + 0.05, oscillator(wave, frequency, time), envelope, destination)
  }

  function harp(time: number, frequency: number, peak: number, destination: AudioNode): void {
    softVoice(time, frequency, 1.6, peak, 'triangle', destination, 0.004)
    softVoice(time, 2 * frequency, 0.5, 0.25 * peak, 'sine', destination, 0.004)
  }

  function marimba(time: number, frequency: number, peak: number, destination: AudioNode): void {
    tone(time, frequency, 0.18, 'sine', peak, destination)
    tone(time, 4 * frequency, 0.04, 'sine', 0.5 * peak, destination)
  }

  /** Plays a breathy note, with a vibrato that sets in slowly. */
  function flute(
    time: number,
    frequency: number,
    length: number,
    peak: number,
    destination: AudioNode,
  ): void {
    if (!frequency) return
    const end = time + Math.max(0.24, length)
    const stop = end + 0.4
    const fundamental = oscillator('sine', frequency, time)
    const overtone = oscillator('sine', 3 * frequency, time)
    const overtoneLevel = gain(0.18, time)
    const vibrato = oscillator('sine', 4.3, time)
    const vibratoDepth = gain(0, time)
    vibratoDepth.gain.linearRampToValueAtTime(0.0018 * frequency, time + 0.4)
    vibrato.connect(vibratoDepth)
    vibratoDepth.connect(fundamental.frequency)

    const envelope = gain(0, time)
    envelope.gain.linearRampToValueAtTime(peak, time + 0.11)
    envelope.gain.setTargetAtTime(0.76 * peak, time + 0.12, 0.2)
    envelope.gain.setTargetAtTime(nearSilence, end - 0.1, 0.065)
    overtone.connect(overtoneLevel)
    overtoneLevel.connect(envelope)
    for (const source of [overtone, vibrato]) {
      source.start(time)
      source.stop(stop)
    }
    play(time, stop, fundamental, envelope, filter('lowpass', 1100, time, 0.3), destination)
  }

  /** Plays noise through a filter that slides from one frequency to another. */
  function sweep(
    time: number,
    length: number,
    peak: number,
    fromFrequency: number,
    toFrequency: number,
    type: BiquadFilterType,
    destination: AudioNode,
  ): void {
    const end = time + length
    const band = filter(type, fromFrequency, time, 4)
    band.frequency.exponentialRampToValueAtTime(toFrequency, end)
    play(
      time,
      end + 0.02,
      createNoiseSource(),
      band,
      createEnvelope(time, length, peak, 0.3 * length),
      destination,
    )
  }

  /** Plays a puff of noise that is loudest at the start. */
  function burst(
    time: number,
    length: number,
    peak: number,
    frequency: number,
    type: BiquadFilterType,
    destination: AudioNode,
  ): void {
    const envelope = gain(peak, time)
    envelope.gain.exponentialRampToValueAtTime(nearSilence, time + length)
    play(
      time,
      time + length + 0.02,
      createNoiseSource(),
      filter(type, frequency, time),
      envelope,
      destination,
    )
  }

  function drum(kind: Drum, time: number, destination: AudioNode): void {
    if (kind === 'k') kick(time, destination)
    else if (kind === 's') burst(time, 0.1, 0.22, 1800, 'bandpass', destination)
    else burst(time, 0.03, 0.06, 8000, 'highpass', destination)
  }

  function kick(time: number, destination: AudioNode): void {
    const skin = oscillator('sine', 160, time)
    skin.frequency.exponentialRampToValueAtTime(46, time + 0.12)
    const envelope = gain(0.7, time)
    envelope.gain.exponentialRampToValueAtTime(nearSilence, time + 0.14)
    play(time, time + 0.16, skin, envelope, destination)
  }

  function createEnvelope(time: number, length: number, peak: number, attack: number): GainNode {
    const envelope = gain(nearSilence, time)
    envelope.gain.exponentialRampToValueAtTime(peak, time + attack)
    envelope.gain.exponentialRampToValueAtTime(nearSilence, time + length)
    return envelope
  }

  /**
   * Plays a source through the nodes, the last of which is the destination. Disconnects the destination when the source
   * ends.
   */
  function play(time: number, stop: number, source: AudioScheduledSourceNode, ...nodes: AudioNode[]): void {
    let from: AudioNode = source
    for (const node of nodes) {
      from.connect(node)
      from = node
    }
    source.onended = () => nodes.at(-2)?.disconnect()
    source.start(time)
    source.stop(stop)
  }

  function createNoiseSource(): AudioBufferSourceNode {
    const source = context.createBufferSource()
    source.buffer = noise
    return source
  }

  function oscillator(wave: OscillatorType, frequency: number, time: number): OscillatorNode {
    const node = context.createOscillator()
    node.type = wave
    begin(context, node.frequency, frequency, time)
    return node
  }

  function gain(value: number, time: number): GainNode {
    const node = context.createGain()
    begin(context, node.gain, value, time)
    return node
  }

  function filter(
    type: BiquadFilterType,
    frequency: number,
    time: number,
    quality?: number,
  ): BiquadFilterNode {
    const node = context.createBiquadFilter()
    node.type = type
    begin(context, node.frequency, frequency, time)
    if (quality !== undefined) node.Q.value = quality
    return node
  }

  return { context, tone, bell, softVoice, harp, marimba, flute, sweep, burst, drum }
}
