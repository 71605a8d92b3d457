import type { SeasonPassTheme } from '#game/model/pass/seasons.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'

/** The hero, wearing all the pieces of a season's theme. */
export function PassHero({ theme, size }: { theme: SeasonPassTheme; size: number }) {
  const { outfit, fur, accessory, trail } = theme.pieces
  return <ZorboAvatar size={size} skin={outfit} fur={fur} accessory={accessory} trail={trail} framed />
}
