import {
  formatFor,
  renewScreenSettings,
  type ScreenSettings,
  storeChoice,
  withChoice,
} from '#game/screen/settings/screenSettings.ts'
import type { GameCore } from './gameCore.ts'

/** Style sheets call it 30rem. */
const lyingPhoneHeight = 480

/** The settings of the running game: whoever changes them, it follows at once. */
export class RunningSettings {
  private readonly core: GameCore

  constructor(core: GameCore) {
    this.core = core
  }

  private get present(): ScreenSettings {
    return this.core.state.view().settings
  }

  /** What the player chooses by hand is no longer chosen for him. */
  choose = (choice: Partial<ScreenSettings>): void => {
    const isByHand =
      choice.format !== undefined || choice.resolution !== undefined || choice.performance !== undefined
    const chosen = isByHand ? { automatic: false, ...choice } : choice
    // What was automatic so far stays as it is seen here. Another device may have stored its own.
    const { automatic, format, performance } = this.present
    const endsAutomatic = automatic && chosen.automatic === false
    this.apply(endsAutomatic ? { format, performance, ...chosen } : chosen)
  }

  apply(choice: Partial<ScreenSettings>): void {
    storeChoice(choice)
    this.core.state.change({ settings: withChoice(this.present, choice) })
  }

  /** Another device, a backup or another tab has stored settings. How the game opens is left for the next time. */
  renew = (): void => {
    this.core.around.audio.renewSettings()
    this.core.state.change({ settings: renewScreenSettings(this.present) })
  }

  /** The automatic format follows the window. */
  suitWindow(width: number, height: number): void {
    const { automatic, format } = this.present
    const suitable = formatFor(width, height)
    if (automatic && format !== suitable) this.apply({ format: suitable })
    const { state } = this.core
    const isLyingPhone = height < lyingPhoneHeight && suitable === 'wide'
    if (isLyingPhone !== state.view().isLyingPhone) state.change({ isLyingPhone })
  }
}
