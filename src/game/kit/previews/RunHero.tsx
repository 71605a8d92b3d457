import type { Appearance } from '#game/model/appearance.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'

/** The hero as he looked in a run. */
export function RunHero({ look, size }: { look: Appearance; size: number }) {
  const { skin, accessory, color, trail, style } = look
  return <ZorboAvatar size={size} skin={skin} accessory={accessory} fur={color} trail={trail} style={style} />
}
