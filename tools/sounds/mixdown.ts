import { createPlayStep } from '#game/audio/arrangements.ts'
import { buildGraph } from '#game/audio/graph.ts'
import { stepSeconds } from '#game/audio/music.ts'
import { songSteps } from '#game/audio/songSteps.ts'

export const sampleRate = 48_000
/** Seconds for the last notes to fade out. */
const tailSeconds = 2

/** Records a song at full volume, and then its melody alone. Resolves with both channels of each, as base64. */
export async function mixdown(song: number): Promise<[whole: string[], melody: string[]]> {
  const whole = await record(song)
  for (const step of songSteps(song)) Object.assign(step, { bass: 0, arp: 0, drum: '', chord: [] })
  return [whole, await record(song)]
}

async function record(song: number): Promise<string[]> {
  const stepCount = songSteps(song).length
  const frames = Math.ceil((stepCount * stepSeconds(song) + tailSeconds) * sampleRate)
  const context = new OfflineAudioContext(2, frames, sampleRate)
  const graph = buildGraph(context as unknown as AudioContext, { music: 1, sfx: 1, muted: false })
  const playStep = createPlayStep(graph.voices)
  for (let index = 0; index < stepCount; index++) {
    const time = index * stepSeconds(song)
    const play = () => playStep(song, index, time, graph.musicIn)
    // Creates each step's audio nodes just before they are needed, because even silent nodes take processing time.
    if (index === 0) play()
    else
      context
        .suspend(time - 0.05)
        .then(play)
        .then(() => context.resume())
  }
  const sound = await context.startRendering()
  return Promise.all([0, 1].map((side) => toBase64(sound.getChannelData(side))))
}

async function toBase64(samples: Float32Array<ArrayBuffer>): Promise<string> {
  const reader = new FileReader()
  const isRead = new Promise((resolve) => reader.addEventListener('load', resolve))
  reader.readAsDataURL(new Blob([samples]))
  await isRead
  return String(reader.result).split(',')[1]!
}
