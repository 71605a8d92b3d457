import type { Appearance } from '#game/model/appearance.ts'
import type { CardLevels } from '#game/model/cards/cards.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import type { ScoreSubmission } from '#game/model/requests/scoreSubmission.ts'
import { getFxMode } from '#game/model/settings/graphics.ts'
import { wornSkin } from '#game/model/wallet/gemWallet.ts'
import type { RunStats } from '#game/world/sim/types.ts'

const maxInputs = 10_000_000

/** A finished run, with everything that the ranking needs. */
export interface RankedRun {
  stats: Readonly<RunStats>
  /** The number of steering inputs by the player (`real`) and by scripts (`fake`). */
  inputs: { real: number; fake: number }
  /** Only for Roguelike runs. */
  cards?: CardLevels
  gems?: number
  appearance?: Appearance
}

export function scoreSubmissionOf(
  run: RankedRun,
  entry: { session: string; name: string; deletionToken: string },
): ScoreSubmission {
  const { stats, inputs, cards, gems = 0, appearance } = run
  const { height, carrots, platforms, perfects, score, time } = stats
  const { accessory, color, trail, skin } = appearance ?? currentLook()
  return {
    v: 2,
    ...entry,
    height,
    carrots,
    ...(gems > 0 && { gems }),
    platforms,
    perfects,
    score,
    time: Math.round(time || 0),
    real: Math.min(maxInputs, inputs.real),
    fake: Math.min(maxInputs, inputs.fake),
    ...(accessory && { accessory }),
    ...(color && { color }),
    ...(trail && { trail }),
    ...(skin && { skin }),
    ...(cards && { adv: true as const, cards: { ...cards }, relics: [] }),
    style: appearance?.style ?? getFxMode(),
  }
}

function currentLook() {
  const { equipped, color, trail } = readWardrobe()
  return { accessory: equipped, color, trail, skin: wornSkin() }
}

/** Returns 64 cryptographically random hexadecimal digits. */
export function newDeletionToken(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(32))
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
}
