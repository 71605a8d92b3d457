import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import type { MissionTemplate } from '#game/model/missions/templates.ts'

export function MissionIcon({ icon, size = 20 }: { icon: MissionTemplate['icon']; size?: number }) {
  return icon === 'gem' ? <CurrencyIcon id="emerald" size={size} /> : <GoalIcon kind={icon} size={size} />
}
