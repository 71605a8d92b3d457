import { keysOf } from '#shell/keysOf.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { isHeadwear, type RunLook, wearsSeasonPiece } from './runLook.ts'
import { type BuiltInMissionId, missionRules, missionTexts } from './templates.data.ts'

/** The data of a finished run that goals can measure. */
export interface MissionRun extends RunLook {
  /** Whether it was a Roguelike run rather than a Classic one. */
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
  /** How many times FEVER started. */
  fever: number
  /** The most PERFECT landings in a row. */
  streak: number
  /** Hits taken. */
  hits: number
  seconds: number
  /** Seconds taken to reach 150 m, if recorded. */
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

/** The lowest and the highest target. Season boards use up to three times these values. */
export type MissionRange = readonly [low: number, high: number]

/** A goal's rules: the boards on which it can appear, its targets and its reward. */
export interface MissionRules {
  /** A board repeats an icon only if no goals with other icons are left. */
  icon: MissionIcon
  /** Targets are rounded to a multiple of this. */
  step: number
  /** The ranges of targets for daily, weekly and season boards. The goal never appears on boards without a range. */
  d?: MissionRange
  w?: MissionRange
  s?: MissionRange
  /** Whether to count the best single run instead of the sum of all runs. */
  best?: boolean
  seasonOnly?: boolean
  /** The difficulty: higher values increase the reward. Defaults to 1. */
  k?: number
}

/** A goal without a target. Each board that uses the goal draws a target at random. */
export interface MissionTemplate extends MissionRules {
  id: string
  /** Returns the progress made in one run. On season boards, `season` is the event's id. */
  value: (run: MissionRun, season?: string) => number
  text: (target: number, season?: LocalizedString) => LocalizedString
  /** When operators added the goal, as a Unix timestamp in milliseconds. `until` is when they removed it. */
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
  gearClimb: whileWearingSeasonPiece((run) => run.height),
  gearRuns: whileWearingSeasonPiece((run) => Number(run.height >= 100)),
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
  gearPerfects: whileWearingSeasonPiece((run) => run.perfects),
  gearCarrots: whileWearingSeasonPiece((run) => run.carrots),
}

const builtInIds = keysOf(missionRules)

/** The goals available for boards: the built-in ones, then operators' goals, which can change while the game runs. */
export const MISSION_TEMPLATES: MissionTemplate[] = builtInIds.map((id) => ({
  id,
  ...missionRules[id],
  value: values[id],
  text: (target, season) => builtInText(missionTexts[id], target, season),
}))

/** All of the operators' goals, in order, including removed ones. */
let customTemplates: readonly MissionTemplate[] = []

/** Replaces the operators' goals, which come after the built-in ones. */
export function setCustomTemplates(templates: readonly MissionTemplate[]): void {
  customTemplates = templates
  const present = templates.filter(({ until }) => until === undefined)
  MISSION_TEMPLATES.splice(builtInIds.length, MISSION_TEMPLATES.length, ...present)
}

/**
 * Returns the goals that were in the game at the given time. A board that began at that time uses these goals until it
 * ends.
 */
export function templatesAt(moment: number): MissionTemplate[] {
  const custom = customTemplates.filter(
    ({ since = 0, until = Infinity }) => since <= moment && moment < until,
  )
  return [...MISSION_TEMPLATES.slice(0, builtInIds.length), ...custom]
}

/** Returns whether operators added or removed any goals after `from`, up to and including `to`. */
export function haveTemplatesChanged(from: number, to: number): boolean {
  const isBetween = (moment = 0) => moment > from && moment <= to
  return customTemplates.some(({ since, until }) => isBetween(since) || isBetween(until))
}

function whileWearingSeasonPiece(value: MissionValue): MissionValue {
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
