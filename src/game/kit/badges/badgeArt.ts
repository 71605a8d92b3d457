import type { BADGE_ART_PALETTES } from './badgePalettes.data.ts'
import type { DrawFigures } from './pathRecorder.ts'

/** What a badge shows in its middle. */
export interface BadgeArt {
  /** Its colours. */
  c: keyof typeof BADGE_ART_PALETTES
  /** The main shape. */
  p: DrawFigures
  /** Drawn on top of the main shape, in one dark colour. */
  detail?: DrawFigures
}
