import { isCustomEntryId } from '#game/model/custom/customEntryIds.ts'
import { clamp } from '#game/model/numbers.ts'
import { asList, asRecord, isKeyOf, nearestWhole, numberOf, readTexts } from '#game/model/rawData.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { isHeadwear } from './runLook.ts'
import { clearSeasonBoards } from './seasonBoards.ts'
import {
  type MissionIcon,
  type MissionRange,
  type MissionRun,
  type MissionTemplate,
  setCustomTemplates,
} from './templates.ts'

/** A goal made by operators. */
export interface CustomMissionDef {
  id: string
  enabled: boolean
  metric: MissionMetric
  /** Whether to count the best single run instead of the sum of all runs. */
  best: boolean
  /** Only runs that meet all conditions count. */
  conditions: MissionCondition[]
  /** The ranges of targets for daily, weekly and season boards. The goal never appears on boards without a range. */
  daily?: MissionRange
  weekly?: MissionRange
  season?: MissionRange
  /** `{n}` is replaced with the target. */
  text: LocalizedString
  /** Higher values increase the reward. 1 is normal. */
  difficulty: number
  /**
   * When the goal was added to the game, as a Unix timestamp in milliseconds. Boards that began earlier don't include
   * it.
   */
  since?: number
  /** When the goal was removed or changed. From then on, it is kept only for boards that began earlier. */
  until?: number
}

interface Metric {
  label: string
  icon: MissionIcon
  value: (run: MissionRun) => number
}

interface Condition {
  label: string
  holds: (run: MissionRun) => boolean
}

/** The metrics available for custom goals, with their labels in the goal editor. */
export const missionMetrics = {
  height: { label: 'Metros subidos', icon: 'platform', value: (run) => run.height },
  perfects: { label: 'Perfects', icon: 'target', value: (run) => run.perfects },
  streak: { label: 'Perfects seguidos', icon: 'bolt', value: (run) => run.streak },
  carrots: { label: 'Cenouras coletadas', icon: 'carrot', value: (run) => run.carrots },
  gems: { label: 'Cenouras raras', icon: 'gem', value: (run) => run.gems },
  stars: { label: 'Estrelas', icon: 'star', value: (run) => run.stars },
  fever: { label: 'Fevers ativados', icon: 'medal', value: (run) => run.fever },
  platforms: { label: 'Plataformas pisadas', icon: 'platform', value: (run) => run.platforms },
  minutes: { label: 'Minutos jogados', icon: 'clock', value: (run) => run.seconds / 60 },
  runs: { label: 'Partidas jogadas', icon: 'clock', value: () => 1 },
} as const satisfies Record<string, Metric>
type MissionMetric = keyof typeof missionMetrics

export const missionConditions = {
  classic: { label: 'Só no Clássico', holds: (run) => !run.adventure },
  adventure: { label: 'Só no Roguelike', holds: (run) => run.adventure },
  noHead: { label: 'Sem nada na cabeça', holds: (run) => !isHeadwear(run.accessory) },
  noHits: { label: 'Sem levar batida', holds: (run) => run.hits === 0 },
  danger: { label: 'Partida passando de 500 m', holds: (run) => run.height >= 500 },
} as const satisfies Record<string, Condition>
export type MissionCondition = keyof typeof missionConditions

export const maxCustomMissions = 40
const maxConditions = 5
const maxTextLength = 80
const maxTarget = 1_000_000

/** Replaces all custom goals with those in the list: enabled goals, and removed ones that earlier boards still use. */
export function loadCustomMissions(list: unknown): void {
  const read = new Set(availableGoals(list))
  const goals = asList(list)
    .filter((raw) => read.has(raw) || isRemovedGoal(raw))
    .flatMap((raw) => normalizeCustomMission(raw) ?? [])
  setCustomTemplates(goals.map(customMissionTemplate))
  clearSeasonBoards()
}

/** Returns the goals that new boards can use. Skips removed, disabled and invalid ones. */
export function availableGoals(list: unknown): unknown[] {
  return asList(list)
    .filter((raw) => !isRemovedGoal(raw))
    .slice(0, maxCustomMissions)
    .filter((raw) => {
      const goal = normalizeCustomMission(raw)
      return goal?.enabled && (goal.daily || goal.weekly || goal.season)
    })
}

export function isRemovedGoal(raw: unknown): boolean {
  return Number.isFinite(asRecord(raw).until)
}

/** Reads a custom goal. Null if its id or its metric is invalid. */
export function normalizeCustomMission(raw: unknown): CustomMissionDef | null {
  const { id, metric, ...mission } = asRecord(raw)
  if (!isCustomEntryId(id) || !isKeyOf(missionMetrics, metric)) return null
  return {
    id,
    enabled: Boolean(mission.enabled),
    metric,
    best: Boolean(mission.best) && metric !== 'runs',
    conditions: asList(mission.conditions)
      .filter((condition) => isKeyOf(missionConditions, condition))
      .slice(0, maxConditions),
    daily: normalizeMissionRange(mission.daily),
    weekly: normalizeMissionRange(mission.weekly),
    season: normalizeMissionRange(mission.season),
    text: readTexts(mission.text, 'Meta {n}', maxTextLength),
    difficulty: clamp(numberOf(mission.difficulty) || 1, 0.6, 1.6),
    ...(Number.isFinite(mission.since) && { since: Number(mission.since) }),
    ...(Number.isFinite(mission.until) && { until: Number(mission.until) }),
  }
}

export function normalizeMissionRange(raw: unknown): MissionRange | undefined {
  if (!Array.isArray(raw)) return undefined
  const low = nearestWhole(raw[0], 1, maxTarget)
  return [low, nearestWhole(raw[1], low, maxTarget)]
}

/** Returns a new goal with default values for the editor. */
export function newCustomMission(id: string): CustomMissionDef {
  return {
    id,
    enabled: true,
    metric: 'perfects',
    best: false,
    conditions: [],
    daily: [20, 40],
    text: trilingual('Faça {n} Perfects', 'Land {n} Perfects', 'Haz {n} Perfects'),
    difficulty: 1,
  }
}

/** Converts a custom goal to a template that boards can use. */
export function customMissionTemplate(def: CustomMissionDef): MissionTemplate {
  const { id, best, difficulty, daily, weekly, season, text, since, until } = def
  const metric = missionMetrics[def.metric]
  return {
    id,
    icon: metric.icon,
    step: targetStep([daily, weekly, season]),
    ...(daily && { d: daily }),
    ...(weekly && { w: weekly }),
    ...(season && { s: season }),
    best,
    k: difficulty,
    ...(since && { since }),
    ...(until && { until }),
    value: (run) =>
      def.conditions.every((condition) => missionConditions[condition].holds(run))
        ? Math.floor(metric.value(run))
        : 0,
    text: (target) =>
      trilingual(
        fillMissionText(text.pt, target),
        fillMissionText(text.en, target),
        fillMissionText(text.es, target),
      ),
  }
}

/** Inserts the target into the text, or appends it if the text has no `{n}`. */
export function fillMissionText(text: string, n: number): string {
  return text.includes('{n}') ? text.replaceAll('{n}', String(n)) : `${text} (${n})`
}

/** Returns the step for rounding targets to two significant digits: 1 for 20, 10 for 150, 100 for 1500. */
function targetStep(ranges: readonly (MissionRange | undefined)[]): number {
  const smallest = Math.min(...ranges.flatMap((range) => range ?? []))
  return 10 ** Math.max(0, String(smallest).length - 2)
}
