/*
 * Sends a simulated visitor through fifty random actions per seed and checks after each one that
 * the music fits the screen. The visitor keeps its own model of the screen, the preview and the
 * place in the run, and passes each action on to the engine through the stage. The evidence is the
 * shared list `played`, to which the mocked arrangements add each scheduled step. Some actions
 * compare it with the model at once, and the test compares it again after letting time pass. One
 * generator, made from the seed, picks both the actions and their arguments.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { seedRange } from '#game/model/histories.fixture.ts'
import { seededRandom } from '#game/model/seededRandom.ts'
import type { SfxName } from './effectRecipes.ts'
import { adventureTrackOrder, classicTrackOrder } from './music.ts'
import { playedSteps as played } from './playedSteps.fixture.ts'
import { songSteps } from './songSteps.ts'
import { Stage } from './stage.fixture.ts'

vi.mock('./arrangements.ts', () => import('./playedSteps.fixture.ts'))

interface Place {
  song: number
  idx: number
}

// The list belongs to a module and outlives a test, so it is emptied in place. Assigning a new
// array would leave the fixture writing to the old one.
beforeEach(() => {
  vi.useFakeTimers()
  played.length = 0
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/** Simulates a visitor who plays the game. Calls the audio engine as the game's screen does. */
class Visitor {
  screen: 'lobby' | 'playing' | 'paused' | 'picking' | 'results' | 'elsewhere' = 'elsewhere'
  adventure = false
  preview: { song: number; paused: boolean } | null = null
  /** The song and step at which the run's music will continue. */
  private place: Place = { song: 0, idx: 0 }
  focused = true
  visible = true
  pressed = false
  device = true

  private readonly stage: Stage
  private readonly random: () => number

  constructor(stage: Stage, random: () => number) {
    this.stage = stage
    this.random = random
    vi.spyOn(document, 'hidden', 'get').mockImplementation(() => !this.visible)
    this.enter()
  }

  get here(): boolean {
    return this.focused && this.visible
  }

  get canHear(): boolean {
    return this.here && this.pressed && this.device
  }

  /** The songs that may be playing now. Empty if there must be no music. */
  get expectedSongs(): readonly number[] {
    // The order of these checks matters: an open preview overrides the screen's own music, and a
    // paused preview means silence even in the lobby.
    if (this.preview) return this.preview.paused ? [] : [this.preview.song]
    if (this.screen === 'lobby') return [11]
    if (this.screen === 'results') return [12]
    if (this.screen === 'picking') return [8]
    return this.screen === 'playing' ? this.order : []
  }

  private get order(): readonly number[] {
    return this.adventure ? adventureTrackOrder : classicTrackOrder
  }

  /** Performs a random action that is possible now, and resolves with its name. */
  async act(): Promise<string> {
    // The methods are listed unbound, so that `action.name` can go into the log, and get their
    // `this` from `call` below. They receive no arguments, which is why `play` defaults to a
    // Classic run and `playAdventure` exists. An entry listed twice is twice as likely to be
    // picked.
    const possible: (() => unknown)[] = [this.wait]
    if (this.here) {
      possible.push(this.press, this.changeVolume, this.playEffect)
      if (this.screen === 'elsewhere') possible.push(this.enter)
      else possible.push(this.goElsewhere)
      if (this.screen === 'lobby') possible.push(this.play, this.play, this.playAdventure, this.playAdventure)
      if (this.screen === 'lobby' || this.screen === 'paused') possible.push(this.previewSong)
      if (this.preview) possible.push(this.closePlayer, this.pausePreview, this.previewSong)
      if (this.screen === 'paused') possible.push(this.resume, this.resume)
      if (this.screen === 'results') possible.push(this.openLobby, this.play)
      if (this.screen === 'picking') possible.push(this.pickCard, this.pickCard)
    }
    // These don't depend on `here`: a run can go on, pause or end while the window is blurred or
    // hidden.
    if (this.screen === 'playing') possible.push(this.climb, this.climb, this.pause, this.draft, this.fall)
    if (this.here) possible.push(this.blur, this.hide)
    else possible.push(this.comeBack, this.comeBack)
    if (this.pressed) possible.push(this.device ? this.loseDevice : this.findDevice)
    const action = possible[Math.floor(this.random() * possible.length)]!
    await action.call(this)
    return action.name
  }

  wait() {}

  press() {
    this.pressed = true
    this.stage.press()
  }

  enter() {
    this.stage.engine.openingCue()
    this.openLobby()
  }

  openLobby() {
    this.screen = 'lobby'
    this.stage.engine.playTheme('menu')
    this.stage.engine.setMenuActive(true)
  }

  goElsewhere() {
    if (this.preview) this.closePlayer()
    this.screen = 'elsewhere'
    this.stage.engine.playTheme(null)
    this.stage.engine.silenceAll()
  }

  play(adventure = false) {
    this.press()
    this.adventure = adventure
    this.place = { song: this.order[0]!, idx: 0 }
    if (adventure) this.stage.engine.playCave(true)
    this.stage.engine.playCave(false)
    this.stage.engine.playTheme(null)
    this.stage.engine.setAdventure(adventure)
    this.stage.engine.startMusic()
    // A sequencer that starts afresh schedules exactly one step at once. That step is due after
    // 0.12 s, within the look-ahead of 0.14 s, while the next is due after about 0.23 s. So the
    // last recorded step must be step 0 of the run's first song, and the run continues at step 1.
    expect(played.at(-1)).toMatchObject(this.place)
    this.place = nextPlace()
    this.resume()
  }

  playAdventure() {
    this.play(true)
  }

  resume() {
    const before = played.length
    this.screen = 'playing'
    this.stage.engine.playTheme(null)
    this.stage.engine.setAdventure(this.adventure)
    this.stage.engine.playCave(false)
    this.stage.engine.startMusic()
    // The first step recorded since the call must be the remembered one, so that a run neither
    // skips nor repeats a step after a break. If nothing was scheduled, because music was already
    // playing or can't sound, there is nothing to compare.
    if (played.length > before) expect(played[before]).toMatchObject(this.place)
    if (!this.preview) return
    // Resuming the run closes the pause panel, and the music player with it.
    this.preview = null
    this.stage.engine.previewTrack(null)
  }

  climb() {
    this.stage.engine.setLevel(this.random() * 10)
  }

  pause() {
    this.screen = 'paused'
    this.place = nextPlace()
    this.stage.engine.pauseMusic()
    this.stage.engine.setMenuActive(false)
  }

  draft() {
    this.screen = 'picking'
    // Has to be read before the cave music starts, because from then on the last recorded step
    // belongs to that song and not to the run.
    this.place = nextPlace()
    this.stage.engine.playCave(true)
  }

  pickCard() {
    this.resume()
  }

  fall() {
    this.stage.engine.stopMusic()
    this.stage.engine.carrotSplash(this.random())
    this.stage.engine.sfx('over')
    this.screen = 'results'
    this.stage.engine.playTheme('goals')
  }

  previewSong() {
    this.press()
    // A preview gives up the run's place: the run will start again with the first song of its
    // order, song 0 or song 4.
    this.place = { song: this.order[0]!, idx: 0 }
    this.preview = { song: Math.floor(this.random() * 13), paused: false }
    this.stage.engine.previewTrack(this.preview.song)
  }

  pausePreview() {
    if (!this.preview) return
    this.preview.paused = !this.preview.paused
    this.stage.engine.previewPause(this.preview.paused)
  }

  closePlayer() {
    this.preview = null
    this.stage.engine.previewTrack(null)
  }

  changeVolume() {
    const { engine } = this.stage
    engine.setSettings({ ...engine.getSettings(), music: this.random(), sfx: this.random() })
  }

  playEffect() {
    const names: SfxName[] = ['rocket', 'rocketEnd', 'carrot', 'ui', 'warp', 'hit']
    // Plays up to four effects at the same moment. A start value of 2.5 gives three rounds, at
    // 2.5, 1.5 and 0.5.
    for (let times = this.random() * 4; times > 0; times--) {
      this.stage.engine.sfx(names[Math.floor(this.random() * names.length)]!)
    }
  }

  blur() {
    this.focused = false
    window.dispatchEvent(new Event('blur'))
  }

  hide() {
    this.visible = false
    document.dispatchEvent(new Event('visibilitychange'))
  }

  comeBack() {
    const wasHidden = !this.visible
    // Both flags change before the events go out, because listeners that read `document.hidden`
    // get the mocked value, which comes from `visible`.
    this.focused = true
    this.visible = true
    if (wasHidden) document.dispatchEvent(new Event('visibilitychange'))
    window.dispatchEvent(new Event('focus'))
  }

  loseDevice() {
    this.device = false
    this.stage.loseDevice()
  }

  findDevice() {
    this.device = true
    this.stage.findDevice()
  }
}

const { histories, first } = seedRange(12)
const seeds = Array.from({ length: histories }, (_, at) => first + at)

test.each(seeds)('the music matches the screen throughout random sequence %i', async (seed) => {
  const random = seededRandom(seed)
  const stage = new Stage(60)
  const visitor = new Visitor(stage, random)
  const history: string[] = []
  for (let moment = 0; moment < 50; moment++) {
    history.push(await visitor.act())
    const log = history.join(', ')
    // Gives the audio context time to resume.
    await stage.advance(0.7)
    const since = stage.context.currentTime
    const before = played.length
    // Long enough for a step of any song to fall due, as the slowest steps last 0.25 s.
    await stage.advance(0.4)
    const fresh = played.slice(before)
    const songs = visitor.expectedSongs
    if (!visitor.canHear) {
      // Without focus, visibility, a first press or a device, the audio clock itself must stand
      // still. Having no new steps isn't enough.
      expect(stage.context.currentTime, `${log}: should sleep`).toBe(since)
      expect(fresh, log).toEqual([])
    } else if (songs.length) {
      expect(fresh.length, `${log}: should play`).toBeGreaterThan(0)
      // During a change of song, the old song's steps are still recorded while it fades. The
      // sequencer plays the current song after the old one, so the last entry shows which song
      // counts.
      expect(songs, log).toContain(fresh.at(-1)!.song)
    } else {
      expect(fresh, `${log}: should be silent`).toEqual([])
    }
  }
  expectOrder(history.join(', '))
  const recording = await stage.recording()
  expect(recording.peak(), history.join(', ')).toBeLessThan(1.5)
})

function nextPlace(): Place {
  const { song, idx } = played.at(-1)!
  return { song, idx: (idx + 1) % songSteps(song).length }
}

/** Checks that the steps of each song play in order, and never two at the same time. */
function expectOrder(log: string): void {
  // Each start of a song has its own bus, so grouping by bus separates two songs that overlap in a
  // fade. Within a group the order must hold across pauses too, and wrap at the end: in a song of
  // 128 steps, step 127 is followed by step 0.
  for (const steps of Map.groupBy(played, (step) => step.bus).values()) {
    for (const [i, step] of steps.entries()) {
      const previous = steps[i - 1]
      if (!previous) continue
      expect(step.idx, log).toBe((previous.idx + 1) % songSteps(step.song).length)
      expect(step.time - previous.time, log).toBeGreaterThan(0)
    }
  }
}
