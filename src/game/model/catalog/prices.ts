/*
 * Turns a tier and a kind of piece into a price. Basic prices sit in a private table, and the
 * exported one leaves that tier out of its type, so code that indexes it directly must handle
 * 'basic' itself or go through `piecePrice`.
 */
import type { CostRecord } from '#game/model/cost.ts'

/** How rare an item, an outfit or a set is. */
export const tiers = ['basic', 'style', 'epic', 'legend'] as const
export type Tier = (typeof tiers)[number]

/** The kinds of pieces in a set: fur, accessory, trail and outfit. */
export type PieceKind = 'color' | 'item' | 'trail' | 'outfit'

type PiecePrices = Readonly<Record<PieceKind, Readonly<CostRecord>>>

export const SET_PIECE_PRICES: Readonly<Record<Exclude<Tier, 'basic'>, PiecePrices>> = {
  style: {
    color: { coins: 900 },
    item: { coins: 1200, ruby: 4 },
    trail: { coins: 1400, ruby: 5 },
    outfit: { coins: 2200, ruby: 8 },
  },
  epic: {
    color: { coins: 1600, ruby: 5 },
    item: { coins: 2400, ruby: 8, emerald: 4 },
    trail: { coins: 2800, emerald: 6 },
    outfit: { coins: 4200, ruby: 15, emerald: 8 },
  },
  legend: {
    color: { coins: 2600, emerald: 8 },
    item: { coins: 4000, emerald: 10, diamond: 5 },
    trail: { coins: 4500, ruby: 10, diamond: 6 },
    outfit: { coins: 7000, ruby: 20, emerald: 15, diamond: 8, star: 5 },
  },
}

const basicPrices: PiecePrices = {
  color: { coins: 300 },
  item: { coins: 450 },
  trail: { coins: 550 },
  outfit: { coins: 900 },
}

export function piecePrice(tier: Tier, kind: PieceKind): Readonly<CostRecord> {
  // Returns the table's own record, not a copy, so a caller that wants to adjust a price must copy
  // it first. For example, an epic trail gives 2800 coins and 6 emeralds.
  return (tier === 'basic' ? basicPrices : SET_PIECE_PRICES[tier])[kind]
}
