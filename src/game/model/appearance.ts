import { type FxMode, readFxMode } from '#game/model/settings/graphics.ts'
import { asRecord, stringList } from './rawData.ts'

/** The hero's look in a run. Stored with records and sent to the ranking. */
export interface Appearance {
  skin: string | null
  color: string | null
  accessory: string | null
  trail: string | null
  relics: readonly string[]
  style: FxMode
  /** Whether the run included content made by operators. */
  custom?: boolean
}

/** Returns an independent copy of the look, or an empty look if none is given. */
export function copyAppearance(look?: Appearance | null): Appearance {
  if (!look) return { skin: null, color: null, accessory: null, trail: null, relics: [], style: 'off' }
  return { ...look, relics: [...look.relics] }
}

/** Reads the look stored with a run, by any version of the game. */
export function readAppearance(raw: unknown): Appearance {
  const { skin, color, accessory, trail, relics, style, custom } = asRecord(raw)
  return {
    skin: idOf(skin),
    color: idOf(color),
    accessory: idOf(accessory),
    trail: idOf(trail),
    relics: stringList(relics),
    style: readFxMode(style),
    ...(custom === true && { custom }),
  }
}

function idOf(value: unknown): string | null {
  return typeof value === 'string' ? value : null
}
