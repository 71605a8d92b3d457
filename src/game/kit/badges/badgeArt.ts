import type { BADGE_ART_PALETTES } from './badgePalettes.data.ts'
import type { DrawFigures } from './pathRecorder.ts'

/** The motif in the middle of a badge. */
export interface BadgeArt {
  /** The motif's colours. */
  c: keyof typeof BADGE_ART_PALETTES
  /** The main shape. */
  p: DrawFigures
  /** Drawn on top of the main shape, in one dark colour. */
  detail?: DrawFigures
}
