/*
 * Plays histories of settings changes on a simulated phone and computer that sync through one
 * cloud record. After each step, the running game and audio engine must agree with what their
 * device has stored, and at the end repeated syncs must come to rest. Since `localStorage` is
 * global, a device has to be activated before anything is done with it, or it would read and write
 * the other one's storage.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { exportPrefs, restorePrefs } from '#game/account/cloud/localRecord.ts'
import { AudioEngine } from '#game/audio/audioEngine.ts'
import { loadAudioSettings } from '#game/audio/settings.ts'
import { findFailingHistory, type Play, readHistory, seedRange } from '#game/model/histories.fixture.ts'
import { SimulatedGame } from '#game/screen/control/gameHistories.fixture.ts'
import { shownFormat } from '#game/screen/control/visibleParts.ts'
import { formatFor, loadScreenSettings, type ScreenSettings } from './screenSettings.ts'

afterEach(() => vi.unstubAllGlobals())

/** A simulated device with its own storage and game. It syncs its settings with other devices. */
class Device {
  readonly stored = new Map<string, string>()
  /** The settings at the last sync with the cloud. */
  private lastSynced: Record<string, string> = {}
  /**
   * The size last given to the game. `turn` swaps its sides, and `fault` derives the expected
   * automatic format from it.
   */
  private window: readonly [width: number, height: number]
  /**
   * The exclamation mark is needed because `open` assigns the field, which TypeScript doesn't see
   * from the constructor.
   */
  private game!: SimulatedGame['game']
  private audio!: AudioEngine

  constructor(width: number, height: number) {
    this.window = [width, height]
    this.activate()
    this.open()
  }

  /** Makes `localStorage` this device's storage. */
  activate(): void {
    vi.stubGlobal('localStorage', {
      getItem: (key: string) => this.stored.get(key) ?? null,
      setItem: (key: string, text: string) => void this.stored.set(key, text),
      removeItem: (key: string) => void this.stored.delete(key),
    })
  }

  /**
   * Simulates a restart: the game and the audio engine are new, while the storage and the last
   * synced settings remain.
   */
  open(): void {
    this.game = new SimulatedGame().game
    this.audio = new AudioEngine()
    this.game.settings.adaptToWindow(...this.window)
  }

  choose(choice: Partial<ScreenSettings>): void {
    this.game.settings.choose(choice)
  }

  changeVolume(music: number): void {
    this.audio.setSettings({ ...this.audio.getSettings(), music })
  }

  mute(sfxMuted: boolean): void {
    this.audio.setSettings({ ...this.audio.getSettings(), sfxMuted })
  }

  /**
   * Simulates a game that runs too slowly. It turns the performance mode on only while tuning is
   * automatic, and uses `apply` because this isn't a choice of the player.
   */
  stutter(): void {
    const { automatic, performance } = this.game.view().settings
    if (automatic && !performance) this.game.settings.apply({ performance: true })
  }

  turn(): void {
    const [width, height] = this.window
    this.window = [height, width]
    this.game.settings.adaptToWindow(...this.window)
  }

  get format() {
    return shownFormat(this.game.view())
  }

  /** Syncs the settings with the cloud copy. Returns whether either side changed. */
  sync(cloud: Record<string, string>): boolean {
    const before = JSON.stringify(cloud)
    // Uploads only what has changed here since the last sync. Otherwise, this device's old values
    // would overwrite newer ones from the other device.
    for (const [key, text] of Object.entries(exportPrefs())) {
      if (text !== this.lastSynced[key]) cloud[key] = text
    }
    // This must be a copy, because the other device goes on changing the same cloud object.
    this.lastSynced = { ...cloud }
    const hasChanged = restorePrefs(cloud)
    if (hasChanged) {
      this.game.settings.reload()
      this.audio.reloadSettings()
    }
    return hasChanged || JSON.stringify(cloud) !== before
  }

  /**
   * Returns what is wrong, or undefined. Under automatic tuning, format and performance mode may
   * differ from the stored values, but the format must then suit the window.
   */
  fault(): string | undefined {
    const { automatic, format, performance, ...shown } = this.game.view().settings
    const stored = loadScreenSettings()
    if (automatic !== stored.automatic || shown.style !== stored.style) return 'shows other settings'
    if (!automatic && (format !== stored.format || performance !== stored.performance)) {
      return 'ignores what was chosen by hand'
    }
    if (automatic && format !== formatFor(...this.window)) return 'has a format that does not suit the window'
    const sounds = JSON.stringify(this.audio.getSettings())
    return sounds === JSON.stringify(loadAudioSettings()) ? undefined : `sounds like ${sounds}`
  }
}

/**
 * The number that arrives here is below 0.5, so comparing it with 0.25 splits the range in half.
 */
const steps: Record<string, (device: Device, n: number, cloud: Record<string, string>) => unknown> = {
  'choose a style': (device, n) => device.choose({ style: n < 0.25 ? 'pixel' : 'off' }),
  'choose a format': (device, n) => device.choose({ format: n < 0.25 ? 'arcade' : 'wide' }),
  'let it tune itself': (device) => device.choose({ automatic: true }),
  'change the volume': (device, n) => device.changeVolume(n),
  'mute the effects': (device, n) => device.mute(n < 0.25),
  'turn the device': (device) => device.turn(),
  stutter: (device) => device.stutter(),
  'reopen the game': (device) => device.open(),
  sync: (device, _, cloud) => device.sync(cloud),
}

/** Plays random steps on two devices. Each step's number `n` selects the phone (below 0.5) or the computer. */
const play: Play = async (history) => {
  const devices = [new Device(360, 740), new Device(1366, 680)] as const
  const cloud: Record<string, string> = {}
  for (const { what, n } of history) {
    const device = devices[n < 0.5 ? 0 : 1]
    device.activate()
    // For example, "mute the effects 0.6" selects the computer and passes about 0.1, which mutes.
    steps[what]!(device, n % 0.5, cloud)
    const fault = device.fault()
    if (fault) return `${fault} after ${what}`
  }
  // Syncs both devices until a whole round changes nothing. If four rounds aren't enough, the
  // devices keep overwriting each other's settings.
  for (let round = 0; round < 4; round++) {
    const changes = devices.map((device) => {
      device.activate()
      return device.sync(cloud)
    })
    if (!changes.includes(true)) return
  }
  return 'never stops changing settings'
}

test('a running game adopts the settings of other devices, and sends none of them back', async () => {
  // Listing the sync three times among the eleven names gives it more weight than the other steps.
  const names = [...Object.keys(steps), 'sync', 'sync']
  expect(await findFailingHistory(play, { names, ...seedRange(300), length: 25 })).toBeUndefined()
})

test('a phone in landscape overrides a chosen format for which it has no room', () => {
  // At 740 by 360 the aspect is about 2.06, which calls for "wide". The choice stays stored, so it
  // shows again once the phone is upright.
  const phone = new Device(740, 360)
  phone.choose({ format: 'vertical' })
  expect([phone.format, loadScreenSettings().format]).toEqual(['wide', 'vertical'])
  phone.turn()
  expect(phone.format).toBe('vertical')
})

// In the first history, `mute` passes on all audio settings, so a computer that hadn't adopted the
// volume 0.1 would bring back its old one. In the second, automatic tuning gives "vertical" on the
// phone and "wide" on the computer, and neither may impose its format on the other.
test.each([
  [
    'a volume after another device changed it',
    'change the volume 0.1, sync 0.1, sync 0.9, mute the effects 0.6',
  ],
  ['two devices with different formats', 'sync 0.1, sync 0.9, sync 0.1, sync 0.9'],
])('works for %s', async (_, history) => {
  expect(await play(readHistory(history), 0)).toBeUndefined()
})
