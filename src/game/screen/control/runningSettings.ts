import {
  formatFor,
  reloadScreenSettings,
  type ScreenFormat,
  type ScreenSettings,
  storeChoice,
  withChoice,
} from '#game/screen/settings/screenSettings.ts'
import type { GameCore } from './gameCore.ts'

/** Maximum height of a phone in landscape, in CSS pixels. The stylesheets use the same limit, `30rem`. */
const landscapePhoneHeight = 480

/** The settings of the open game. Changes take effect immediately, even if they come from another tab or device. */
export class RunningSettings {
  private readonly core: GameCore
  /** The screen format that suits the window. Null until the window's size is known. */
  private suitableFormat: ScreenFormat | null = null

  constructor(core: GameCore) {
    this.core = core
  }

  private get current(): ScreenSettings {
    return this.core.state.view().settings
  }

  /** Applies what the player chose. Choosing a format, resolution or performance mode ends the automatic choice. */
  choose = (choice: Partial<ScreenSettings>): void => {
    const isByHand =
      choice.format !== undefined || choice.resolution !== undefined || choice.performance !== undefined
    const chosen = isByHand ? { automatic: false, ...choice } : choice
    // When automatic settings are turned off, this device's current values are stored too, because another device may
    // have stored different ones.
    const { automatic, format, performance } = this.current
    const endsAutomatic = automatic && chosen.automatic === false
    this.apply(endsAutomatic ? { format, performance, ...chosen } : chosen)
    this.adaptFormat()
  }

  apply(choice: Partial<ScreenSettings>): void {
    storeChoice(choice)
    this.core.state.change({ settings: withChoice(this.current, choice) })
  }

  /**
   * Called when another device, a backup or another tab has stored settings. The stored game mode and full screen only
   * apply the next time the game opens.
   */
  reload = (): void => {
    this.core.environment.audio.reloadSettings()
    this.core.state.change({ settings: reloadScreenSettings(this.current) })
    this.adaptFormat()
  }

  /** Called when the window's size may have changed. */
  adaptToWindow(width: number, height: number): void {
    this.suitableFormat = formatFor(width, height)
    this.adaptFormat()
    const { state } = this.core
    const isLandscapePhone = height < landscapePhoneHeight && this.suitableFormat === 'wide'
    if (isLandscapePhone !== state.view().isLandscapePhone) state.change({ isLandscapePhone })
  }

  /** If the screen format is automatic, adapts it to the window. */
  private adaptFormat(): void {
    const { automatic, format } = this.current
    const suitable = this.suitableFormat
    if (automatic && suitable && format !== suitable) this.apply({ format: suitable })
  }
}
