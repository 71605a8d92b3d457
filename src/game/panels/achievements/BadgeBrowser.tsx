/*
 * Shows a filterable grid of badge tiles beside the details of one badge. The component holds no
 * state: the parent owns the filters and the selection, and changes travel up through `onFilter`
 * and `onSelect`. On each render the filters produce the visible list, from which the badge to
 * detail is chosen, and that same badge is the pressed tile and the grid's tab stop. Whether a
 * badge is earned comes from the unlocked ids, while the progress bar comes from the counters.
 */
import { memo, type ReactNode } from 'react'
import { achievementLevelNames } from '#game/kit/badges/achievementLevelNames.ts'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { moveFocusInGrid } from '#game/kit/moveFocusInGrid.ts'
import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import type { AchievementRecord } from '#game/model/achievements/record.ts'
import { achievementCategories, bestValueMetrics } from '#game/model/achievements/table.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { type Badge, type BadgeFilters, type BadgeStatus, filterBadges, percentOf } from './badgeList.ts'

/**
 * Joins each tile's `aria-controls` to the details section, so both must use this same id.
 */
const detailsId = 'zorbo-achievement-details'

const texts = {
  selected: trilingual('Conquista selecionada', 'Selected achievement', 'Logro seleccionado'),
  earned: trilingual('Conquistada', 'Earned', 'Obtenido'),
  locked: trilingual('Pendente', 'Locked', 'Pendiente'),
  bestRun: trilingual(
    'Melhor partida · não soma partidas',
    'Best run · runs are not added',
    'Mejor partida · no suma partidas',
  ),
  none: trilingual('Nenhuma conquista encontrada.', 'No achievements found.', 'No se encontraron logros.'),
  categories: trilingual('Categorias', 'Categories', 'Categorías'),
  allCategories: trilingual('Todas', 'All', 'Todas'),
  find: trilingual('Buscar conquista', 'Find achievement', 'Buscar logro'),
  search: trilingual('Buscar', 'Search', 'Buscar'),
  level: trilingual('Nível', 'Level', 'Nivel'),
  levels: trilingual('Níveis', 'Levels', 'Niveles'),
  status: trilingual('Status', 'Status', 'Estado'),
  badges: trilingual('Selos de conquistas', 'Achievement badges', 'Insignias de logros'),
}

/**
 * The keys become the option values, in this order. `satisfies` makes the compiler reject a
 * missing or unknown status, which is why the select's value can be cast back to `BadgeStatus`.
 */
const statuses = {
  all: trilingual('Todas', 'All', 'Todos'),
  earned: trilingual('Conquistadas', 'Earned', 'Obtenidos'),
  locked: trilingual('Pendentes', 'Locked', 'Pendientes'),
} satisfies Record<BadgeStatus, unknown>

interface BadgeBrowserProps {
  /**
   * Expected in display order already, since filtering keeps the order and nothing here sorts.
   */
  badges: readonly Badge[]
  record: Readonly<AchievementRecord>
  filters: BadgeFilters
  /**
   * Receives only the fields that changed. The parent must merge them into the current filters, or
   * the other filters would be lost.
   */
  onFilter: (change: Partial<BadgeFilters>) => void
  /** The id of the badge whose details are shown, if it passes the filters. */
  selected: string
  /**
   * Passed on to every memoised tile, so it should keep its identity between renders. A new
   * function each time would render all tiles again.
   */
  onSelect: (id: string) => void
  pixel: boolean
}

/** A list of all badges with filters, and the details of the selected badge. */
export function BadgeBrowser(props: BadgeBrowserProps) {
  const { badges, record, filters, onFilter, selected, onSelect, pixel } = props
  const { tr, lang } = useI18n()
  // The search runs on names in the current language, so switching the language can change which
  // badges match.
  const visible = filterBadges(badges, filters, record, lang)
  // If the filters hide the selected badge, the first visible one is shown instead, and
  // `undefined` means that none passed. `selected` itself stays unchanged, so the player's choice
  // returns once the filters let it through again. The result is an element of `visible`, which
  // lets the tiles be compared with it by identity.
  const shown = visible.find(({ id }) => id === selected) ?? visible[0]
  return (
    <div className="zorbo-badge-browser">
      <section
        id={detailsId}
        aria-label={tr(texts.selected)}
        aria-live="polite"
        aria-atomic="true"
        className="zorbo-badge-details"
      >
        {shown ? <Details badge={shown} record={record} pixel={pixel} /> : <p>{tr(texts.none)}</p>}
      </section>
      <div className="zorbo-badge-list">
        <Filters filters={filters} onFilter={onFilter} />
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset belongs to a form */}
        <div
          role="group"
          aria-label={tr(texts.badges)}
          className="zorbo-badge-grid"
          onKeyDown={moveFocusInGrid}
        >
          {visible.map((badge) => (
            <Tile
              key={badge.id}
              badge={badge}
              isEarned={badge.id in record.unlocked}
              isShown={badge === shown}
              onSelect={onSelect}
              pixel={pixel}
            />
          ))}
        </div>
      </div>
    </div>
  )
}

interface TileProps extends Pick<BadgeBrowserProps, 'onSelect' | 'pixel'> {
  badge: Badge
  /**
   * A plain boolean instead of the whole record, so that a new record renders again only the tiles
   * whose state really changed.
   */
  isEarned: boolean
  /**
   * True for at most one tile, the one in the details section. It may differ from the badge that
   * the player selected while that one is filtered out.
   */
  isShown: boolean
}

/** Memoised, because there are many tiles. */
const Tile = memo(({ badge: { id, art, name }, isEarned, isShown, onSelect, pixel }: TileProps) => {
  const { tr } = useI18n()
  // Only the shown tile has tab index 0, which makes the whole grid a single tab stop. The arrow
  // keys are handled by the grid's `moveFocusInGrid` and move the focus without selecting: a tile
  // is selected only by its click handler.
  return (
    <button
      type="button"
      tabIndex={isShown ? 0 : -1}
      title={tr(name)}
      aria-label={`${tr(name)} · ${tr(isEarned ? texts.earned : texts.locked)}`}
      aria-pressed={isShown}
      aria-controls={detailsId}
      data-achievement={id}
      data-unlocked={isEarned ? 1 : 0}
      className="zorbo-tile"
      onClick={() => onSelect(id)}
    >
      <BadgeCanvas art={art} pixel={pixel} unlocked={isEarned} />
    </button>
  )
})

/**
 * Reads two independent parts of the record: `unlocked` decides the status, the icon and the badge
 * art, and `counters` feeds the progress bar. A full bar alone therefore doesn't mark a badge as
 * earned.
 */
function Details({
  badge,
  record: { counters, unlocked },
  pixel,
}: {
  badge: Badge
  record: Readonly<AchievementRecord>
  pixel: boolean
}) {
  const { tr } = useI18n()
  const { id, art, name, rule, metric, target, level } = badge
  const isEarned = id in unlocked
  // Capped because counters keep growing after the target: a counter of 99 with a target of 4
  // shows 4/4 and 100%. A metric that was never counted has no entry and shows as 0.
  const progress = Math.min(target, counters[metric] ?? 0)
  return (
    <>
      <span data-unlocked={isEarned ? 1 : 0} className="zorbo-badge-case">
        <BadgeCanvas art={art} pixel={pixel} unlocked={isEarned} size={96} />
      </span>
      <div>
        <p className="zorbo-badge-status">
          <UiIcon kind={isEarned ? 'check' : 'lock'} size={12} />
          {tr(isEarned ? texts.earned : texts.locked)} · {tr(achievementLevelNames[level]!)}
        </p>
        <h3>{tr(name)}</h3>
        <p>{tr(rule)}</p>
        {bestValueMetrics.has(metric) && <p className="text-muted">{tr(texts.bestRun)}</p>}
        <ProgressBar label={tr(name)} value={progress} target={target} />
        <p className="zorbo-badge-progress">
          <span>
            {formatCount(progress)}/{formatCount(target)}
          </span>
          <span>{percentOf(progress, target)}%</span>
        </p>
      </div>
    </>
  )
}

/**
 * Each control reports just its own field. The level and status selects and the search box are
 * controlled, so they show a change only after the parent passes the new filters back.
 */
function Filters({ filters, onFilter }: Pick<BadgeBrowserProps, 'filters' | 'onFilter'>) {
  const { tr } = useI18n()
  // Putting "all" in front shifts the indexes by one, hence `index - 1` below: button 0 sets
  // category −1, which means no filter, and button 1 sets category 0. The real categories must
  // keep the order of `achievementCategories`, because badges refer to them by index.
  const categories = [texts.allCategories, ...achievementCategories]
  return (
    <>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset belongs to a form */}
      <div role="group" aria-label={tr(texts.categories)} className="zorbo-badge-categories">
        {categories.map((name, index) => (
          <button
            key={index}
            type="button"
            aria-pressed={filters.category === index - 1}
            onClick={() => onFilter({ category: index - 1 })}
          >
            {tr(name)}
          </button>
        ))}
      </div>
      <div className="zorbo-badge-filters">
        <label>
          <UiIcon kind="search" size={16} />
          <input
            type="search"
            aria-label={tr(texts.find)}
            placeholder={tr(texts.search)}
            value={filters.search}
            onChange={(event) => onFilter({ search: event.target.value })}
          />
        </label>
        <FilterSelect
          label={tr(texts.level)}
          value={filters.level}
          onChange={(level) => onFilter({ level: Number(level) })}
        >
          <option value={-1}>{tr(texts.levels)}</option>
          {achievementLevelNames.map((name, level) => (
            <option key={level} value={level}>
              {tr(name)}
            </option>
          ))}
        </FilterSelect>
        <FilterSelect
          label={tr(texts.status)}
          value={filters.status}
          onChange={(status) => onFilter({ status: status as BadgeStatus })}
        >
          {Object.entries(statuses).map(([status, name]) => (
            <option key={status} value={status}>
              {tr(name)}
            </option>
          ))}
        </FilterSelect>
      </div>
    </>
  )
}

/**
 * A select element reports strings even when its options were given numbers. The level filter
 * therefore converts '-1' back to −1, as `filterBadges` compares levels with `===` and a string
 * would match no badge.
 */
function FilterSelect({
  label,
  value,
  onChange,
  children,
}: {
  label: string
  value: string | number
  onChange: (value: string) => void
  children: ReactNode
}) {
  return (
    <select aria-label={label} value={value} onChange={(event) => onChange(event.target.value)}>
      {children}
    </select>
  )
}
