import type { CostRecord } from '#game/model/cost.ts'
import { clamp } from '#game/model/numbers.ts'
import { hashString, seededRandom } from '#game/model/seededRandom.ts'
import { MISSION_TEMPLATES, type MissionTemplate } from './templates.ts'

export type MissionBoardKind = 'daily' | 'weekly' | 'season'

/** One goal on a board. */
export interface Mission {
  board: MissionBoardKind
  /** The board's period, such as `2026-1-5`. */
  key: string
  tpl: MissionTemplate
  target: number
  /** Where the target lies in its range, as a fraction from 0 to just below 1. */
  frac: number
  reward: CostRecord
}

/** For each kind of board, the number of goals, and the template property that holds the range of targets. */
export const boardKinds = {
  daily: { size: 3, range: 'd' },
  weekly: { size: 5, range: 'w' },
  season: { size: 7, range: 's' },
} as const

/**
 * Draws a board at random, seeded with its kind and period so that every player gets the same goals. Don't add or
 * remove calls to `random`: this would change all goals drawn after them.
 */
export function drawMissionBoard(
  board: MissionBoardKind,
  key: string,
  exclude: ReadonlySet<string> = new Set(),
  known: readonly MissionTemplate[] = MISSION_TEMPLATES,
): Mission[] {
  const { size, range } = boardKinds[board]
  const random = seededRandom(hashString(`${board}|${key}`))
  const missions: Mission[] = []
  const drawFrom = (templates: readonly MissionTemplate[]): MissionTemplate => {
    const tpl = templates[Math.floor(random() * templates.length)]!
    const frac = random()
    const target = missionTarget(board, tpl, tpl[range]!, frac)
    missions.push({ board, key, tpl, target, frac, reward: missionReward(board, frac, random, tpl.k) })
    return tpl
  }

  const templates = known.filter((tpl) => tpl[range] && !exclude.has(tpl.id))
  const seasonTemplates = templates.filter((tpl) => tpl.seasonOnly)
  if (board === 'season' && seasonTemplates.length > 0) drawFrom(seasonTemplates)

  let candidates = templates.filter((tpl) => !tpl.seasonOnly)
  while (missions.length < size && candidates.length > 0) {
    const icons = new Set(missions.map((mission) => mission.tpl.icon))
    const withNewIcon = candidates.filter((tpl) => !icons.has(tpl.icon))
    const drawn = drawFrom(withNewIcon.length > 0 ? withNewIcon : candidates)
    candidates = candidates.filter((tpl) => tpl !== drawn)
  }
  return missions
}

/** Returns a board's goals, excluding those that operators have removed from the game since the board began. */
export function withoutRemoved(board: readonly Mission[]): Mission[] {
  return board.filter(({ tpl }) => MISSION_TEMPLATES.some(({ id }) => id === tpl.id))
}

function missionTarget(
  board: MissionBoardKind,
  { best, seasonOnly, step }: MissionTemplate,
  [low, high]: readonly [number, number],
  frac: number,
): number {
  const seasonScale = best ? 1.35 : seasonOnly ? 2 : 3
  const scale = board === 'season' ? seasonScale : 1
  return Math.max(step, Math.round(((low + (high - low) * frac) * scale) / step) * step)
}

/**
 * Returns a goal's reward, which depends on its difficulty. For easy daily goals, calls `random` once more to decide
 * whether to add a ruby.
 */
export function missionReward(
  board: MissionBoardKind,
  frac: number,
  random: () => number,
  k = 1,
): CostRecord {
  const hardness = clamp(frac * 0.7 + (k - 0.9) * 0.75, 0, 1)
  const between = (low: number, range: number, step: number) =>
    Math.round((low + range * hardness) / step) * step
  const third = hardness > 0.66 ? 3 : hardness > 0.33 ? 2 : 1
  switch (board) {
    case 'daily': {
      const ruby = hardness > 0.6 ? (hardness > 0.85 ? 2 : 1) : Number(random() < 0.2)
      return { coins: between(35, 60, 5), ...(ruby > 0 && { ruby }) }
    }
    case 'weekly':
      return { coins: between(220, 330, 10), emerald: third, ...(hardness > 0.75 && { ruby: 2 }) }
    case 'season':
      return { coins: between(800, 900, 50), diamond: third, emerald: hardness > 0.5 ? 3 : 2 }
  }
}
