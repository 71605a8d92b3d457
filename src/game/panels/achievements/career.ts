/*
 * Turns raw counters and stored records into sections of labelled, formatted statistics.
 * `careerSections` gathers the data, and small formatters produce the value part of the rows,
 * which is spread next to an icon and a name. Besides its arguments, it reads best runs, the
 * wardrobe, the gem wallet and claimed missions on every call, so the result is a snapshot and
 * must be computed again after those change.
 */
import { formatCount } from '#game/kit/formatCount.ts'
import type { GoalIconKind } from '#game/kit/icons/goalIcons.data.ts'
import { activeAchievements } from '#game/model/achievements/table.ts'
import { type ItemCategory, itemCategory } from '#game/model/catalog/itemIds.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { GemKind } from '#game/model/cost.ts'
import { claimedMissionCount } from '#game/model/missions/record.ts'
import { adventureBest, classicBest } from '#game/model/progress/bestRuns.ts'
import { getBestStreak } from '#game/model/progress/records.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/**
 * The English name doubles as a React key in `CareerStats`, for sections as well as for rows.
 */
interface CareerSection {
  name: LocalizedString
  rows: readonly CareerRow[]
}

export interface CareerRow {
  /**
   * Decides which component draws the icon: `RowIcon` in `CareerStats` must handle every member of
   * this union.
   */
  icon: GoalIconKind | 'carrot' | GemKind
  name: LocalizedString
  /** The formatted value. */
  v: string
  /**
   * A smaller second line below the value, used for the split between runs and rewards.
   */
  sub?: LocalizedString
}

/** Returns the player's statistics, from the badge counters and the number of badges earned. */
export function careerSections(c: Readonly<Record<string, number>>, earned: number): CareerSection[] {
  // A counter exists only once something was counted, so a missing one reads as 0. Fractions are
  // dropped, which keeps partial units out of the display.
  const count = (metric: string) => Math.floor(c[metric] ?? 0)
  // Adds the raw values without rounding, and the callers floor the total. Two counters of 0.5
  // thus give 1, where flooring each first would give 0. For enemy hits the metrics are found by
  // their 'hitBy:' prefix, so a counter for a new enemy is included without a change here.
  const sum = (metrics: readonly string[]) => metrics.reduce((all, metric) => all + (c[metric] ?? 0), 0)
  // These are records of classic runs only. "Highest climb" also takes the adventure best and the
  // `height` counter into account, whereas "Best score" shows the classic score alone.
  const { height, score } = classicBest()
  // The set makes an id that is listed twice count once.
  const owned = [...new Set(readWardrobe().owned)]
  // Counts accessories, trails and fur colors, which share one list of owned ids and are told
  // apart by `itemCategory`.
  const ownedIn = (category: ItemCategory) => owned.filter((id) => itemCategory(id) === category).length
  // Outfits are recorded in the gem wallet, not in the wardrobe. The "Outfits" row walks through
  // the catalog and checks each entry against this list, so ids that the catalog doesn't contain
  // aren't counted.
  const { skins } = readGemWallet()
  // Sections and rows appear on screen in exactly this order. Each row gets its value either from
  // a spread formatter result or, for playing time and earned badges, as a ready string in `v`.
  return [
    {
      name: trilingual('Jornada', 'Journey', 'Viaje'),
      rows: [
        {
          icon: 'clock',
          name: trilingual('Tempo jogado', 'Time played', 'Tiempo jugado'),
          v: playTime(count('playSeconds')),
        },
        {
          icon: 'platform',
          name: trilingual('Partidas', 'Runs', 'Partidas'),
          ...number(count('classicRuns') + count('advRuns')),
        },
        {
          icon: 'platform',
          name: trilingual('Partidas Clássico', 'Classic runs', 'Partidas Clásico'),
          ...number(count('classicRuns')),
        },
        {
          icon: 'star',
          name: trilingual('Clássico com bônus', 'Classic with bonus', 'Clásico con bonificación'),
          ...number(count('classicBonusRuns')),
        },
        {
          icon: 'cards',
          name: trilingual('Partidas Roguelike', 'Roguelike runs', 'Partidas Roguelike'),
          ...number(count('advRuns')),
        },
        {
          icon: 'cards',
          name: trilingual('Cartas coletadas', 'Cards collected', 'Cartas recogidas'),
          ...number(count('picks')),
        },
      ],
    },
    {
      name: trilingual('Recordes', 'Records', 'Récords'),
      rows: [
        {
          icon: 'trophy',
          name: trilingual('Maior altura', 'Highest climb', 'Mayor altura'),
          ...metres(count('height'), height, adventureBest().height),
        },
        {
          icon: 'crown',
          name: trilingual('Melhor pontuação', 'Best score', 'Mejor puntuación'),
          ...number(score),
        },
        {
          icon: 'bolt',
          name: trilingual('Maior sequência', 'Longest chain', 'Mayor secuencia'),
          ...number(Math.max(count('streak'), getBestStreak())),
        },
        {
          icon: 'shield',
          name: trilingual('Altura sem dano', 'Clean climb', 'Altura sin daño'),
          ...metres(count('cleanHeight')),
        },
      ],
    },
    {
      name: trilingual('Mestria', 'Mastery', 'Maestría'),
      rows: [
        {
          icon: 'target',
          name: trilingual('Perfects', 'Perfects', 'Perfects'),
          ...number(count('perfects')),
        },
        {
          icon: 'platform',
          name: trilingual('Plataformas', 'Platforms', 'Plataformas'),
          ...number(count('platforms')),
        },
        { icon: 'bolt', name: trilingual('Fevers', 'Fevers', 'Fevers'), ...number(count('fever')) },
      ],
    },
    {
      name: trilingual('Tesouros', 'Treasures', 'Tesoros'),
      rows: [
        {
          icon: 'carrot',
          name: trilingual('Cenouras', 'Carrots', 'Zanahorias'),
          ...withRewards(count('orange'), count('bonusOrange')),
        },
        {
          icon: 'ruby',
          name: trilingual('Rubis', 'Rubies', 'Rubíes'),
          ...withRewards(count('ruby'), count('bonusRuby')),
        },
        {
          icon: 'emerald',
          name: trilingual('Esmeraldas', 'Emeralds', 'Esmeraldas'),
          ...withRewards(count('emerald'), count('bonusEmerald')),
        },
        {
          icon: 'diamond',
          name: trilingual('Diamantes', 'Diamonds', 'Diamantes'),
          ...withRewards(count('diamond'), count('bonusDiamond')),
        },
        {
          icon: 'star',
          name: trilingual('Estrelas', 'Stars', 'Estrellas'),
          ...withRewards(count('stars'), count('bonusStars')),
        },
      ],
    },
    {
      name: trilingual('Evolução', 'Progression', 'Evolución'),
      rows: [
        {
          icon: 'box',
          name: trilingual('Metas cumpridas', 'Goals completed', 'Metas cumplidas'),
          ...number(claimedMissionCount()),
        },
        {
          icon: 'medal',
          name: trilingual('Selos conquistados', 'Badges earned', 'Insignias obtenidas'),
          v: `${earned} / ${activeAchievements.length}`,
        },
      ],
    },
    {
      name: trilingual('Coleção completa', 'Full collection', 'Colección completa'),
      rows: [
        {
          icon: 'box',
          name: trilingual('Acessórios', 'Accessories', 'Accesorios'),
          ...number(ownedIn('accessories')),
        },
        {
          icon: 'crown',
          name: trilingual('Roupas', 'Outfits', 'Ropa'),
          ...number(skinCatalog.filter(({ id }) => skins.includes(id)).length),
        },
        {
          icon: 'star',
          name: trilingual('Rastros', 'Trails', 'Estelas'),
          ...number(ownedIn('trails')),
        },
        {
          icon: 'box',
          name: trilingual('Cores de pelagem', 'Fur colors', 'Colores de pelaje'),
          ...number(ownedIn('colors')),
        },
      ],
    },
    {
      name: trilingual('Combate', 'Combat', 'Combate'),
      rows: [
        {
          icon: 'shield',
          name: trilingual('Golpes de inimigos', 'Enemy hits', 'Golpes de enemigos'),
          ...number(Math.floor(sum(Object.keys(c).filter((metric) => metric.startsWith('hitBy:'))))),
        },
        {
          icon: 'platform',
          name: trilingual('Quedas por golpe', 'Falls caused by hits', 'Caídas por golpes'),
          ...number(count('hitFalls')),
        },
        {
          icon: 'shield',
          name: trilingual('Golpes absorvidos', 'Shield blocks', 'Golpes absorbidos'),
          ...number(count('shieldBlocks')),
        },
        {
          icon: 'bolt',
          name: trilingual('Power-ups coletados', 'Power-ups collected', 'Power-ups recogidos'),
          ...number(Math.floor(sum(['puMagnet', 'puGun', 'puLife', 'puChaos', 'shields', 'rockets']))),
        },
      ],
    },
  ]
}

/**
 * The part of a row that the formatters supply. They return an object instead of a string so that
 * `withRewards` can add a `sub` while the others leave it out.
 */
type Value = Pick<CareerRow, 'v' | 'sub'>

/**
 * Expects a whole number: the callers round counters down beforehand.
 */
function number(value: number): Value {
  return { v: formatCount(value) }
}

/** Formats the highest of these heights. */
function metres(...heights: number[]): Value {
  // Takes the maximum first and rounds afterwards: 600, 812.6 and 0 give "812 m". At least one
  // height is required, because `Math.max()` without arguments is −Infinity.
  return { v: `${formatCount(Math.floor(Math.max(...heights)))} m` }
}

/** Formats the total. If part of it came from rewards, also shows the amounts from runs and from rewards. */
function withRewards(fromRuns: number, fromRewards: number): Value {
  // The sum must be built from the numbers before formatting, since `formatCount` returns text.
  const all = number(fromRuns + fromRewards)
  // Without rewards the split would only repeat the total: 7 rubies from runs show just "7", while
  // 120 and 30 carrots show "150" with both amounts below.
  if (fromRewards === 0) return all
  const [runs, rewards] = [formatCount(fromRuns), formatCount(fromRewards)]
  return {
    ...all,
    sub: trilingual(
      `${runs} em partidas · ${rewards} em prêmios`,
      `${runs} in runs · ${rewards} from rewards`,
      `${runs} en partidas · ${rewards} en premios`,
    ),
  }
}

/** Formats a number of seconds as hours and minutes, such as 1h 02m. */
function playTime(seconds: number): string {
  // The remainder after full hours, in whole minutes: 3725 seconds leave 125, which is 2 minutes,
  // and the last 5 seconds are dropped.
  const minutes = Math.floor((seconds % 3600) / 60)
  // Minutes are padded to two digits, so 3725 seconds read "1h 02m". Hours don't roll over into
  // days: 90000 seconds give "25h 00m".
  return `${Math.floor(seconds / 3600)}h ${String(minutes).padStart(2, '0')}m`
}
