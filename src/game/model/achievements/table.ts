import { isCustomEntryId } from '#game/model/custom/customEntryIds.ts'
import { clamp } from '#game/model/numbers.ts'
import { asList, asRecord, isKeyOf, numberOf, readTexts } from '#game/model/rawData.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { collectionTotals } from './collection.ts'
import { builtInRows } from './rows.ts'

/** A badge, earned when its counter reaches the target. */
export interface AchievementDef {
  id: string
  /** An index into `achievementCategories`. */
  category: number
  metric: string
  target: number
  /** The badge's picture number, unrelated to its position in the table. */
  art: number
  name: LocalizedString
  /** How to earn the badge. */
  rule: LocalizedString
}

export const achievementCategories: readonly LocalizedString[] = [
  trilingual('Ascensão', 'Ascent', 'Ascenso'),
  trilingual('Mestria', 'Mastery', 'Maestría'),
  trilingual('Grimório', 'Grimoire', 'Grimorio'),
  trilingual('Tesouros', 'Treasures', 'Tesoros'),
  trilingual('Jornada', 'Journey', 'Viaje'),
  trilingual('Exploração', 'Exploration', 'Exploración'),
  trilingual('Combate', 'Combat', 'Combate'),
]

/** Counters that hold the best result of a single run instead of a total. */
export const bestValueMetrics: ReadonlySet<string> = new Set(['height', 'streak', 'cleanHeight', 'maxCards'])

/** Retired badges. They stay in the table but can't be earned any more. */
export const HIDDEN_ACHIEVEMENT_IDS: ReadonlySet<string> = new Set([
  'height-100',
  'height-200',
  'height-300',
  'height-750',
  'height-1500',
  'height-2500',
  'height-3500',
  'height-4500',
  'height-7500',
  'height-15000',
  'height-20000',
  'perfects-10',
  'perfects-100',
  'cleanHeight-300',
  'maxCards-10',
  'treasures-1',
  'orange-250',
  'orange-500',
  'ruby-1',
  'emerald-1',
  'diamond-1',
  'smashKills-5',
  `usedItems-${collectionTotals.items}`,
])

/** The badge for earning all others. */
const platinum: AchievementDef = {
  id: 'platinum-149',
  category: 5,
  metric: 'platinum',
  art: 129,
  name: trilingual('Platina: Eterno Zorbo', 'Platinum: Eternal Zorbo', 'Platino: Zorbo Eterno'),
  ...platinumGoal(builtInRows.filter(isShown).length),
}

/** Every built-in badge, the platinum one last. Names and rules changed by operators are written into these rows. */
export const allAchievements: readonly AchievementDef[] = [...builtInRows, platinum]

/** The badges that players can currently see and earn, the platinum one last. */
export const activeAchievements: AchievementDef[] = allAchievements.filter(isShown)

/** Metrics that operators can use for custom badges, with their labels in the panel. */
export const achievementMetricLabels = {
  height: 'Metros numa partida',
  cleanHeight: 'Metros sem levar batida (uma partida)',
  perfects: 'PERFECTs somados',
  streak: 'PERFECTs seguidos',
  fever: 'FEVERs ativados',
  stars: 'Estrelas coletadas',
  platforms: 'Plataformas pisadas',
  orange: 'Cenouras laranjas',
  ruby: 'Cenouras de rubi',
  emerald: 'Cenouras de esmeralda',
  diamond: 'Cenouras de diamante',
  picks: 'Cartas escolhidas',
  uniqueCards: 'Cartas diferentes',
  maxCards: 'Cartas no nível máximo (uma partida)',
  rerolls: 'Trocas de cartas',
  treasures: 'Cartas de tesouro',
  items: 'Acessórios possuídos',
  skins: 'Skins possuídas',
  classicRuns: 'Partidas no Clássico',
  advRuns: 'Partidas no Roguelike',
  playSeconds: 'Segundos de jogo',
  rankings: 'Recordes enviados ao ranking',
}

export const maxCustomAchievements = 60
/** The highest number of a badge's picture. */
export const lastArt = builtInRows.at(-1)!.art

/**
 * Rebuilds the list of active badges. `changes` holds operators' changes to built-in badges, by id; `custom` lists the
 * badges they created. The platinum badge always requires all others.
 */
export function rebuildActiveAchievements(changes?: unknown, custom?: unknown): void {
  const builtIn = builtInRows.filter(isShown).flatMap((row) => {
    const { off, target } = asRecord(asRecord(changes)[row.id])
    if (off) return []
    return isTarget(target) ? [{ ...row, target: Math.round(target) }] : [row]
  })
  const others = [...builtIn, ...asList(custom).flatMap(readCustom).slice(0, maxCustomAchievements)]
  activeAchievements.splice(0, Infinity, ...others, { ...platinum, ...platinumGoal(others.length) })
}

function isShown({ id }: AchievementDef): boolean {
  return !HIDDEN_ACHIEVEMENT_IDS.has(id)
}

function isTarget(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 1
}

function readCustom(raw: unknown): AchievementDef[] {
  const { id, category, metric, target, art, name, rule } = asRecord(raw)
  if (!isCustomEntryId(id) || !isKeyOf(achievementMetricLabels, metric) || !isTarget(numberOf(target)))
    return []
  return [
    {
      id,
      category: clamp(Math.round(numberOf(category)), 0, achievementCategories.length - 1),
      metric,
      target: Math.round(numberOf(target)),
      art: clamp(Math.round(numberOf(art)), 0, lastArt),
      name: readTexts(name),
      rule: readTexts(rule),
    },
  ]
}

function platinumGoal(others: number): Pick<AchievementDef, 'target' | 'rule'> {
  return {
    // At least 1, because a target of 0 would be reached immediately.
    target: Math.max(1, others),
    rule: trilingual(
      `Desbloqueie todas as outras ${others} conquistas.`,
      `Unlock all the other ${others} achievements.`,
      `Desbloquea los otros ${others} logros.`,
    ),
  }
}
