import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import { clamp } from '#game/model/numbers.ts'
import type { SeasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { passTexts } from './passTexts.data.ts'

interface PassXpBarProps {
  status: SeasonPassStatus
  /** The XP before a run; `toXp` is the XP after it. The bar highlights the difference. */
  fromXp?: number
  toXp?: number
}

/** Shows the current level, and the progress towards the next one in metres. */
export function PassXpBar({ status, fromXp, toXp }: PassXpBarProps) {
  const { tr } = useI18n()
  const { level, xp, floor, next, needed } = status
  const share = (reached = xp) => (next === null ? 100 : clamp((100 * (reached - floor)) / needed, 0, 100))
  const title = `${tr(passTexts.level)} ${level}`
  return (
    <div className="zorbo-pass-xp">
      <p>
        <b>{title}</b>
        <span>{next === null ? tr(passTexts.complete) : `${xp} / ${next} m`}</span>
      </p>
      <ProgressBar
        label={title}
        value={Math.round(share(toXp))}
        target={100}
        before={fromXp === undefined ? undefined : share(fromXp)}
      />
      {next !== null && (
        <p className="opacity-75">
          {tr(passTexts.nextIn)} {Math.max(0, next - xp)} m
        </p>
      )}
    </div>
  )
}
