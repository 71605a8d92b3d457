import { type AudioSettings, clampUnit } from './settings.ts'
import { createVoices, type Voices } from './voices.ts'

/** The audio nodes that all sounds share. They are created once per page. */
export interface AudioGraph {
  context: AudioContext
  /** The overall volume: 1, or 0 while everything is muted. */
  master: GainNode
  /** Music volume. */
  musicGain: GainNode
  /** Effects volume. */
  sfxGain: GainNode
  /** The input for music: a low-pass filter that softens the sound. */
  musicIn: BiquadFilterNode
  /** The input for the themes that play outside a run. */
  lobbyGain: GainNode
  /** One second of white noise. */
  noise: AudioBuffer
  voices: Voices
}

export function buildGraph(context: AudioContext, settings: AudioSettings): AudioGraph {
  const levels = busLevels(settings)
  const master = gain(context, levels.master, context.destination)
  const musicGain = gain(context, levels.music, master)
  const sfxGain = gain(context, levels.sfx, master)
  const musicIn = context.createBiquadFilter()
  musicIn.type = 'lowpass'
  musicIn.frequency.value = 4200
  // Always stereo: switching from mono to stereo between two songs would cause a click.
  musicIn.channelCount = 2
  musicIn.channelCountMode = 'explicit'
  musicIn.connect(musicGain)
  const lobbyGain = gain(context, 1, musicIn)
  const noise = whiteNoise(context)
  return {
    context,
    master,
    musicGain,
    sfxGain,
    musicIn,
    lobbyGain,
    noise,
    voices: createVoices(context, noise),
  }
}

/** Moves the volumes smoothly to the current settings. */
export function applySettings(graph: AudioGraph, settings: AudioSettings): void {
  const levels = busLevels(settings)
  const now = graph.context.currentTime
  glide(graph.master.gain, levels.master, now, 0.02)
  glide(graph.musicGain.gain, levels.music, now, 0.05)
  glide(graph.sfxGain.gain, levels.sfx, now, 0.02)
}

/**
 * Moves a volume smoothly to its target. Also schedules the final value: browsers don't update the volume of a silent
 * bus, so the next sound would start at the old volume.
 */
function glide(level: AudioParam, target: number, now: number, seconds: number): void {
  level.cancelScheduledValues(now)
  level.setTargetAtTime(target, now, seconds)
  level.setValueAtTime(target, now + 6 * seconds)
}

function busLevels({ muted, music, musicMuted, sfx, sfxMuted }: AudioSettings) {
  return {
    master: muted ? 0 : 1,
    music: musicMuted ? 0 : clampUnit(music) * 0.5,
    sfx: sfxMuted ? 0 : clampUnit(sfx),
  }
}

function whiteNoise(context: BaseAudioContext): AudioBuffer {
  const buffer = context.createBuffer(1, context.sampleRate, context.sampleRate)
  const samples = buffer.getChannelData(0)
  for (let i = 0; i < samples.length; i++) samples[i] = Math.random() * 2 - 1
  return buffer
}

function gain(context: BaseAudioContext, value: number, destination: AudioNode): GainNode {
  const node = context.createGain()
  node.gain.value = value
  node.connect(destination)
  return node
}
