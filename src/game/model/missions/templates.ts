import { keysOf } from '#shell/keysOf.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { isHeadwear, type RunLook, wearsSeasonPiece } from './runLook.ts'
import { type BuiltInMissionId, missionRules, missionTexts } from './templates.data.ts'

/** The data of a finished run that goals depend on. */
export interface MissionRun extends RunLook {
  /** Whether it was a Roguelike run instead of a Classic one. */
  adventure: boolean
  /** Metres. */
  height: number
  perfects: number
  jumps?: number
  platforms: number
  /** Orange carrots only. */
  carrots: number
  /** Rare carrots. */
  gems: number
  stars: number
  /** How often FEVER started. */
  fever: number
  /** The most PERFECT landings in a row. */
  streak: number
  /** Hits taken. */
  hits: number
  seconds: number
  /** Seconds until 150 m were reached, if recorded. */
  t150?: number | null
  /** Metres reached after 90 seconds, if recorded. */
  h90?: number | null
}

export type MissionIcon =
  | 'target'
  | 'carrot'
  | 'platform'
  | 'trophy'
  | 'bolt'
  | 'medal'
  | 'star'
  | 'gem'
  | 'clock'
  | 'cards'
  | 'crown'
  | 'shield'
  | 'visual'

/** The lowest and the highest target, before season boards raise them. */
export type MissionRange = readonly [low: number, high: number]

/** The properties of a goal that drawing a board depends on. */
export interface MissionRules {
  /** A board avoids having two goals with the same icon. */
  icon: MissionIcon
  /** Every target is a multiple of this. */
  step: number
  /**
   * The ranges of targets on daily, weekly and season boards. Without one, the goal never appears on that kind of
   * board.
   */
  d?: MissionRange
  w?: MissionRange
  s?: MissionRange
  /** Whether the best single run counts, instead of the sum of all runs. */
  best?: boolean
  seasonOnly?: boolean
  /** Difficulty, which raises or lowers the reward. 1 by default. */
  k?: number
}

/** A kind of goal that boards can draw. */
export interface MissionTemplate extends MissionRules {
  id: string
  /** Returns what one run adds. On a season board, `season` is the id of its event. */
  value: (run: MissionRun, season?: string) => number
  text: (target: number, season?: LocalizedString) => LocalizedString
  /** When operators added the goal to the game and removed it, in milliseconds since 1970. */
  since?: number
  until?: number
}

type MissionValue = MissionTemplate['value']

const values: Readonly<Record<BuiltInMissionId, MissionValue>> = {
  perfects: (run) => run.perfects,
  carrots: (run) => run.carrots,
  climb: (run) => run.height,
  peak: (run) => run.height,
  streak: (run) => run.streak,
  fever: (run) => run.fever,
  stars: (run) => run.stars,
  gems: (run) => run.gems,
  runs: () => 1,
  adv: (run) => Number(run.adventure),
  tough: (run) => Number(run.height >= 150),
  clean: (run) => (run.hits === 0 && run.height >= 500 ? run.height : 0),
  time: (run) => run.seconds,
  platforms: (run) => run.platforms,
  gearClimb: inSeasonPiece((run) => run.height),
  gearRuns: inSeasonPiece((run) => Number(run.height >= 100)),
  classicPeak: (run) => (run.adventure ? 0 : run.height),
  advPeak: (run) => (run.adventure ? run.height : 0),
  perfectRun: (run) => run.perfects,
  carrotRun: (run) => run.carrots,
  cleanRuns: (run) => Number(run.hits === 0 && run.height >= 550),
  danger: (run) => Number(run.height >= 500),
  space: (run) => Math.max(0, run.height - 500),
  pace: (run) => {
    const seconds = run.t150 ?? (run.height >= 150 ? run.seconds : 0)
    return Number(seconds > 0 && seconds <= 45)
  },
  feverRun: (run) => run.fever,
  bare: (run) => (isHeadwear(run.accessory) ? 0 : run.height),
  furClimb: (run) => (run.color ? run.height : 0),
  trailRuns: (run) => Number(Boolean(run.trail) && run.height >= 100),
  outfitPerfects: (run) => (run.skin ? run.perfects : 0),
  sprint: (run) => run.h90 ?? (run.seconds > 0 && run.seconds <= 90 ? run.height : 0),
  marathon: (run) => Number(run.seconds >= 240 && run.height >= 500),
  gemRun: (run) => run.gems,
  starRuns: (run) => Number(run.stars > 0),
  precision: (run) => {
    const jumps = run.jumps ?? run.platforms
    return Number(jumps >= 40 && run.perfects * 2 >= jumps)
  },
  advPerfects: (run) => (run.adventure ? run.perfects : 0),
  classicCarrots: (run) => (run.adventure ? 0 : run.carrots),
  gearPerfects: inSeasonPiece((run) => run.perfects),
  gearCarrots: inSeasonPiece((run) => run.carrots),
}

const builtInIds = keysOf(missionRules)

/** The goals that boards draw from: the built-in ones, then operators' goals, which can change at any time. */
export const MISSION_TEMPLATES: MissionTemplate[] = builtInIds.map((id) => ({
  id,
  ...missionRules[id],
  value: values[id],
  text: (target, season) => builtInText(missionTexts[id], target, season),
}))

/** Operators' goals in their order, including removed ones. */
let customTemplates: readonly MissionTemplate[] = []

/** Replaces operators' goals, which follow the built-in ones. */
export function setCustomTemplates(templates: readonly MissionTemplate[]): void {
  customTemplates = templates
  const present = templates.filter(({ until }) => until === undefined)
  MISSION_TEMPLATES.splice(builtInIds.length, MISSION_TEMPLATES.length, ...present)
}

/**
 * Returns the goals that the game had at a given moment. Boards that began then are drawn from these until they end.
 */
export function templatesAt(moment: number): MissionTemplate[] {
  const custom = customTemplates.filter(
    ({ since = 0, until = Infinity }) => since <= moment && moment < until,
  )
  return [...MISSION_TEMPLATES.slice(0, builtInIds.length), ...custom]
}

/** Whether any of the operators' goals was added or removed after `from`, up to `to`. */
export function haveTemplatesChanged(from: number, to: number): boolean {
  const isBetween = (moment = 0) => moment > from && moment <= to
  return customTemplates.some(({ since, until }) => isBetween(since) || isBetween(until))
}

function inSeasonPiece(value: MissionValue): MissionValue {
  return (run, season) => (wearsSeasonPiece(run, season) ? value(run, season) : 0)
}

const anySeason: LocalizedString = { pt: 'temporada', en: 'season', es: 'temporada' }

function builtInText(text: LocalizedString, target: number, season = anySeason): LocalizedString {
  const inLanguage = (lang: keyof LocalizedString) =>
    text[lang]
      .replace('{n}', String(target))
      .replace('{min}', String(Math.round(target / 60)))
      .replace('{season}', () => season[lang])
  return { pt: inLanguage('pt'), en: inLanguage('en'), es: inLanguage('es') }
}
