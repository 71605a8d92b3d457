import { type AudioSettings, clampUnit } from './settings.ts'
import { createVoices, type Voices } from './voices.ts'

/** The nodes that all sound runs through. They live as long as the page. */
export interface AudioGraph {
  context: AudioContext
  /** Open, or closed while everything is muted. */
  master: GainNode
  /** Music volume. */
  musicGain: GainNode
  /** Effects volume. */
  sfxGain: GainNode
  /** Where music enters. It takes the edge off what is played. */
  musicIn: BiquadFilterNode
  /** Where the themes of the lobby and the results enter. */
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

/** Lets the buses glide to what the settings say. */
export function applySettings(graph: AudioGraph, settings: AudioSettings): void {
  const levels = busLevels(settings)
  const now = graph.context.currentTime
  graph.master.gain.setTargetAtTime(levels.master, now, 0.02)
  graph.musicGain.gain.setTargetAtTime(levels.music, now, 0.05)
  graph.sfxGain.gain.setTargetAtTime(levels.sfx, now, 0.02)
}

function busLevels({ muted, music, musicMuted, sfx, sfxMuted }: AudioSettings) {
  return {
    master: muted ? 0 : 1,
    music: musicMuted ? 0 : clampUnit(music) * 0.5,
    sfx: sfxMuted ? 0 : clampUnit(sfx),
  }
}

export function whiteNoise(context: BaseAudioContext): AudioBuffer {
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
