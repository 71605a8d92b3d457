import type { FxMode } from '#game/model/settings/graphics.ts'

/** How the hero looked in a run. It is kept with the records and sent to the ranking. */
export interface Appearance {
  skin: string | null
  color: string | null
  accessory: string | null
  trail: string | null
  relics: readonly string[]
  style: FxMode
  /** The run met admin-made content. */
  custom?: boolean
}

/** A copy that later changes don't reach; of no look, the plainest. */
export function copyAppearance(look?: Appearance | null): Appearance {
  if (!look) return { skin: null, color: null, accessory: null, trail: null, relics: [], style: 'off' }
  return { ...look, relics: [...look.relics] }
}
