/*
 * Displays a scrollable career page: a summary with the total number of runs, then a card for
 * every statistic. The values arrive already formatted from `careerSections`, so only translation
 * and layout happen here. English names serve as React keys, which means that they must be unique
 * among the sections and within each section.
 */
import { TrophyCanvas } from '#game/kit/badges/TrophyCanvas.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { type CareerRow, careerSections } from './career.ts'

const texts = {
  summary: trilingual('Resumo da carreira', 'Career summary', 'Resumen de carrera'),
  career: trilingual('Sua carreira', 'Your career', 'Tu carrera'),
  line: trilingual(
    'Tudo o que você já conquistou escalando.',
    'Everything you have achieved climbing.',
    'Todo lo que has logrado escalando.',
  ),
  runs: trilingual('partidas', 'runs', 'partidas'),
}

interface CareerStatsProps {
  /** The counters on which the achievements are based. */
  c: Readonly<Record<string, number>>
  /**
   * Only the trophy in the summary uses this setting.
   */
  pixel: boolean
  /** How many badges have been earned. */
  earned: number
}

/** The player's statistics over all runs. */
export function CareerStats({ c, pixel, earned }: CareerStatsProps) {
  const { tr } = useI18n()
  // Rounded the same way as the "Runs" row in `careerSections`, so the two totals agree. Each mode
  // is floored before adding, and a mode never played counts as 0: 12 classic runs and no
  // `advRuns` entry give 12.
  const runs = Math.floor(c.classicRuns ?? 0) + Math.floor(c.advRuns ?? 0)
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable areas must be reachable by keyboard
    <div tabIndex={0} className="zorbo-career">
      <section aria-label={tr(texts.summary)} className="zorbo-badge-details">
        <span data-unlocked="1" className="zorbo-badge-case">
          <TrophyCanvas pixel={pixel} />
        </span>
        <div>
          <h3>{tr(texts.career)}</h3>
          <p>{tr(texts.line)}</p>
          <p className="zorbo-career-runs">
            <b>{formatCount(runs)}</b> {tr(texts.runs)}
          </p>
        </div>
      </section>
      {careerSections(c, earned).map(({ name, rows }) => (
        <section key={name.en}>
          <h3>{tr(name)}</h3>
          <dl>
            {rows.map((row) => (
              <div key={row.name.en} className="zorbo-career-card">
                <dt>
                  <RowIcon icon={row.icon} />
                  {tr(row.name)}
                </dt>
                <dd>
                  {row.v}
                  {row.sub && <small>{tr(row.sub)}</small>}
                </dd>
              </div>
            ))}
          </dl>
        </section>
      ))}
    </div>
  )
}

/**
 * The three gems are drawn by `CurrencyIcon`. Everything else, including 'carrot', goes to
 * `GoalIcon`. The comparisons also narrow the type, so a new gem kind has to be added here as
 * well.
 */
function RowIcon({ icon }: Pick<CareerRow, 'icon'>) {
  if (icon === 'ruby' || icon === 'emerald' || icon === 'diamond') return <CurrencyIcon id={icon} size={18} />
  return <GoalIcon kind={icon} size={18} />
}
