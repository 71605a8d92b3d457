import { type CardLevels, findCard } from '#game/model/cards/cards.ts'
import { clamp } from '#game/model/numbers.ts'
import { asList, asRecord, isOneOf, numberOf, stringList } from '#game/model/rawData.ts'
import type { FxMode } from '#game/model/settings/graphics.ts'

/** The maximum number of results on a board. */
export const maxRankingRows = 1_000

/** One result on a ranking board. */
export interface RankingRow {
  id: string
  name: string
  /** In metres. */
  height: number
  carrots: number
  score: number
  /** ISO time, or an empty string if the host sent an invalid one. */
  created_at: string
  accessory: string | null
  skin: string | null
  color: string | null
  trail: string | null
  relics: string[]
  style: FxMode | null
  /** Only for Roguelike runs. */
  cards: CardLevels | null
}

/** Reads a board's rows from the host's response, skipping those without an id. */
export function readRankingRows(response: unknown): RankingRow[] {
  return asList(asRecord(response).rows)
    .map(readRankingRow)
    .filter((row) => row !== null)
}

function readRankingRow(raw: unknown): RankingRow | null {
  const row = asRecord(raw)
  const id = textOf(row.id)
  if (!id) return null
  const time = Date.parse(textOf(row.created_at) ?? '')
  return {
    id,
    name: textOf(row.name) ?? '',
    height: numberOf(row.height),
    carrots: numberOf(row.carrots),
    score: numberOf(row.score),
    created_at: Number.isNaN(time) ? '' : new Date(time).toISOString(),
    accessory: textOf(row.accessory),
    skin: textOf(row.skin),
    color: textOf(row.color),
    trail: textOf(row.trail),
    relics: stringList(row.relics),
    style: isOneOf(styles, row.style) ? row.style : null,
    cards: readCardLevels(row.cards),
  }
}

const styles = ['off', 'pixel', 'crt', 'vcrt'] as const satisfies readonly FxMode[]

/** Reads the levels of known cards, and limits each to the card's maximum. */
export function readCardLevels(raw: unknown): CardLevels | null {
  const levels = Object.entries(asRecord(raw)).flatMap(([id, level]) => {
    const maxLevel = findCard(id)?.max
    return maxLevel && numberOf(level) >= 1 ? [[id, clamp(Math.floor(numberOf(level)), 1, maxLevel)]] : []
  })
  return levels.length > 0 ? Object.fromEntries(levels) : null
}

function textOf(value: unknown): string | null {
  return typeof value === 'string' ? value : null
}
