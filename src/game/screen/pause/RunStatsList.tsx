/*
 * Lays out a run's numbers as a definition list, one `Stat` for each term and its value. Gems,
 * stars and credited carrots come in separately from `stats`, so the caller decides which totals
 * stand beside it.
 */
import type { ReactNode } from 'react'
import { currencyNames } from '#game/kit/currencyNames.ts'
import { formatClock } from '#game/kit/formatClock.ts'
import { formatCount } from '#game/kit/formatCount.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { type GemKind, gemKinds } from '#game/model/cost.ts'
import type { RunStats } from '#game/world/sim/types.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const labels = {
  carrots: trilingual('Cenouras', 'Carrots', 'Zanahorias'),
  rare: trilingual('Raras', 'Rare', 'Raras'),
  streak: trilingual('Sequência', 'Streak', 'Racha'),
  time: trilingual('Tempo', 'Time', 'Tiempo'),
  jumps: trilingual('Saltos', 'Jumps', 'Saltos'),
}

/** The statistics of a run, finished or not. */
export function RunStatsList({
  stats,
  gems,
  earned,
  streakRecord,
  stars = 0,
}: {
  stats: Readonly<RunStats>
  /**
   * Needs a number for each kind in `gemKinds`: the list goes through all of them and shows zeros
   * too.
   */
  gems: Readonly<Record<GemKind, number>>
  /** Carrots credited; 0 until the run is over. */
  earned: number
  /**
   * Puts a star behind the best streak. The icon has no text of its own here.
   */
  streakRecord: boolean
  /**
   * Left out, it still shows as 0 beside the gems rather than disappearing.
   */
  stars?: number
}) {
  const { tr } = useI18n()
  // Carrots, perfects and jumps go through `formatCount`, while gems, stars and the streak are
  // printed as they are. The credited carrots appear as a small addition, such as 3 followed by
  // +9, and only above zero.
  return (
    <dl className="zorbo-stats">
      <Stat icon={<GoalIcon kind="carrot" />} label={tr(labels.carrots)}>
        {formatCount(stats.carrots)}
        {earned > 0 && <small>+{formatCount(earned)}</small>}
      </Stat>
      <Stat label={tr(labels.rare)}>
        {gemKinds.map((gem) => (
          <span key={gem} title={gem}>
            <span role="img" className="flex" aria-label={tr(currencyNames[gem])}>
              <CurrencyIcon id={gem} size={14} />
            </span>
            {gems[gem]}
          </span>
        ))}
        <span title="star">
          <span role="img" className="flex" aria-label={tr(currencyNames.star)}>
            <GoalIcon kind="star" size={14} />
          </span>
          {stars}
        </span>
      </Stat>
      <Stat icon={<GoalIcon kind="star" />} label="Perfect">
        {formatCount(stats.perfects)}
      </Stat>
      <Stat icon={<GoalIcon kind="bolt" />} label={tr(labels.streak)}>
        {stats.bestStreak}×{streakRecord && <GoalIcon kind="star" size={14} />}
      </Stat>
      <Stat icon={<GoalIcon kind="clock" />} label={tr(labels.time)}>
        {formatClock(stats.time)}
      </Stat>
      <Stat icon={<GoalIcon kind="platform" />} label={tr(labels.jumps)}>
        {formatCount(stats.platforms)}
      </Stat>
    </dl>
  )
}

/**
 * The icon is optional because the rare finds carry one for each number inside the value.
 */
function Stat({ icon, label, children }: { icon?: ReactNode; label: string; children: ReactNode }) {
  return (
    <div>
      <dt>
        {icon}
        {label}
      </dt>
      <dd>{children}</dd>
    </div>
  )
}
