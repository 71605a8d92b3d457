import { readAppearance } from '#game/model/appearance.ts'
import { loadAdventureBest } from '#game/model/cards/adventureBest.ts'
import { asRecord, numberOf } from '#game/model/rawData.ts'
import { type BestRecord, getBest } from './records.ts'

// These functions check every field, because stored records may come from other devices and from any version of the
// game. Missing numbers are returned as 0.

export function classicBest(): BestRecord {
  const best = asRecord(getBest())
  return bestOf(best.height, best)
}

export function adventureBest(): BestRecord {
  const best = asRecord(loadAdventureBest())
  return bestOf(best.h, best)
}

function bestOf(height: unknown, best: Readonly<Record<string, unknown>>): BestRecord {
  return {
    score: numberOf(best.score),
    height: numberOf(height),
    platforms: numberOf(best.platforms),
    carrots: numberOf(best.carrots),
    perfects: numberOf(best.perfects),
    time: numberOf(best.time),
    appearance: readAppearance(best.appearance),
  }
}
