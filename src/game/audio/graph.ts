/** The nodes that all sound runs through. They live as long as the page. */
export interface AudioGraph {
  context: AudioContext
  /** Open, or closed while everything is muted. */
  master: GainNode
  /** Music volume. */
  musicGain: GainNode
  /** Effects volume. */
  sfxGain: GainNode
  /** Where music enters: takes the edge off what is played. */
  musicIn: BiquadFilterNode
  /** Where the lobby's and the results' themes enter. */
  lobbyGain: GainNode
  /** One second of white noise. */
  noise: AudioBuffer
}

/** Builds the graph, silent or as loud as the levels say from its first sample on. */
export function buildGraph(context: AudioContext, levels: BusLevels): AudioGraph {
  const master = gain(context, levels.master, context.destination)
  const musicGain = gain(context, levels.music, master)
  const sfxGain = gain(context, levels.sfx, master)
  const musicIn = context.createBiquadFilter()
  musicIn.type = 'lowpass'
  musicIn.frequency.value = 4200
  musicIn.connect(musicGain)
  const lobbyGain = gain(context, 1, musicIn)
  return { context, master, musicGain, sfxGain, musicIn, lobbyGain, noise: whiteNoise(context) }
}

/** The gains of the three buses. */
export interface BusLevels {
  master: number
  music: number
  sfx: number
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
