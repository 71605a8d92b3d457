/*
 * Makes the roar from looped noise, sent through a bandpass filter and a gain node into the
 * effects volume. `engine` holds the nodes of the current roar, so a second start does nothing
 * until a stop has cleared it.
 */
import { begin, hold, nearSilence } from './audioParams.ts'
import type { AudioGraph } from './graph.ts'

/** Returns functions that start and stop the roar of a rocket. Only one rocket roars at a time. */
export function createRocketLoop({ context, noise, sfxGain }: AudioGraph) {
  let engine: { src: AudioBufferSourceNode; gain: GainNode; band: BiquadFilterNode } | null = null

  function startEngine(time: number): void {
    if (engine) return
    const src = context.createBufferSource()
    src.buffer = noise
    src.loop = true
    const band = context.createBiquadFilter()
    band.type = 'bandpass'
    band.Q.value = 1.2
    begin(context, band.frequency, 500, time)
    band.frequency.exponentialRampToValueAtTime(1400, time + 0.5)
    const gain = context.createGain()
    begin(context, gain.gain, nearSilence, time)
    gain.gain.exponentialRampToValueAtTime(0.14, time + 0.3)
    src.connect(band)
    band.connect(gain)
    gain.connect(sfxGain)
    src.onended = () => gain.disconnect()
    src.start(time)
    engine = { src, gain, band }
  }

  function stopEngine(): void {
    if (!engine) return
    const { src, gain, band } = engine
    const now = context.currentTime
    // Ramps from the present values, so a rocket that ends during its fade-in doesn't jump in
    // volume.
    hold(context, band.frequency, 100)
    band.frequency.exponentialRampToValueAtTime(220, now + 0.5)
    hold(context, gain.gain, nearSilence)
    gain.gain.exponentialRampToValueAtTime(nearSilence, now + 0.5)
    // Stops just after the fade of 0.5 s. `engine` is cleared at once, so a new roar can start
    // while this one dies away.
    src.stop(now + 0.55)
    engine = null
  }

  return { startEngine, stopEngine }
}
