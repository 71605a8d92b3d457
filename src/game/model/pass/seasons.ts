import { toBrasilia } from '#game/model/calendar/brasilia.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { positiveMod } from '#game/model/numbers.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { type PassPiece, type PassThemeRow, passThemes } from './themes.data.ts'

export interface SeasonPassTheme extends PassThemeRow {
  pieceNames: Readonly<Record<PassPiece, LocalizedString>>
}

export const SEASON_PASS_THEMES: readonly SeasonPassTheme[] = passThemes.map((theme) => ({
  ...theme,
  pieceNames: {
    fur: catalogItem(theme.pieces.fur)!.name,
    trail: catalogItem(theme.pieces.trail)!.name,
    accessory: catalogItem(theme.pieces.accessory)!.name,
    outfit: skinCatalog.find((skin) => skin.id === theme.pieces.outfit)!.name,
  },
}))

/** A season of the pass: three months with one theme. */
export interface PassSeason {
  /** The theme's id, and the year and month in which the season begins: `ocean-2026-11`. */
  id: string
  theme: SeasonPassTheme
  start: Date
  /** When the next season begins. */
  end: Date
  /** The season's number. Season 0 begins at `SEASON_PASS_EPOCH`; earlier seasons have negative numbers. */
  index: number
}

const monthsPerSeason = 3

/** When season 0 began: midnight in Brasília. All seasons begin on the same day of the month, at the same time. */
export const SEASON_PASS_EPOCH = new Date('2026-11-14T03:00Z')

export function currentSeason(now = new Date()): PassSeason {
  const index = Math.floor(monthsSinceFirstSeason(now) / monthsPerSeason)
  const theme = SEASON_PASS_THEMES[positiveMod(index, SEASON_PASS_THEMES.length)]!
  const start = seasonStart(index)
  const id = `${theme.id}-${start.toISOString().slice(0, 7)}`
  return { id, theme, start, end: seasonStart(index + 1), index }
}

function seasonStart(index: number): Date {
  const start = new Date(SEASON_PASS_EPOCH)
  start.setUTCMonth(start.getUTCMonth() + monthsPerSeason * index)
  return start
}

/** Returns how many full months have passed since season 0 began (`SEASON_PASS_EPOCH`). Negative before that. */
function monthsSinceFirstSeason(now: Date): number {
  const day = toBrasilia(now)
  const years = day.getUTCFullYear() - SEASON_PASS_EPOCH.getUTCFullYear()
  const months = day.getUTCMonth() - SEASON_PASS_EPOCH.getUTCMonth()
  return 12 * years + months - Number(day.getUTCDate() < SEASON_PASS_EPOCH.getUTCDate())
}
