import { notifyLocalProgress } from '#game/model/announce.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { maxBalance } from '#game/model/cost.ts'
import { numberOf, wholeNumber } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { starsKey } from './keys.ts'

/** The best classic run on this device. */
export interface BestRecord {
  score: number
  /** Metres. */
  height: number
  platforms: number
  carrots: number
  perfects: number
  /** Seconds. */
  time: number
  appearance: Appearance
}

const bestKey = 'zorboclimb.best.v2'
const bestHeightKey = 'zorboclimb.besth.v2'
const bestStreakKey = 'zorboclimb.beststreak.v1'

migrateOldRecords()

export function getStars(): number {
  return wholeNumber(localStore.read(starsKey), maxBalance.star)
}

export function addStars(stars: number): void {
  if (stars > 0) store(starsKey, getStars() + Math.floor(stars))
}

export function spendStars(stars: number): void {
  if (stars > 0) store(starsKey, Math.max(0, getStars() - Math.floor(stars)))
}

/** Returns the record exactly as stored. Use `classicBest` to read records from any version of the game. */
export function getBest(): BestRecord | null {
  return localStore.readJson(bestKey) as BestRecord | null
}

/**
 * Replaces the stored best run without checking that the new one is better. `saveBestHeight` and `saveBestStreak` don't
 * check either.
 */
export function saveBest(best: BestRecord): void {
  store(bestKey, best)
}

/** Returns the best height in metres. */
export function getBestHeight(): number {
  return numberOf(localStore.read(bestHeightKey))
}

export function saveBestHeight(metres: number): void {
  store(bestHeightKey, metres)
}

/** Returns the longest streak of PERFECT landings. */
export function getBestStreak(): number {
  return numberOf(localStore.read(bestStreakKey))
}

export function saveBestStreak(perfects: number): void {
  store(bestStreakKey, Math.floor(perfects))
}

/** Stores a value as JSON and announces the change. */
function store(key: string, value: unknown): void {
  if (localStore.writeJson(key, value)) notifyLocalProgress()
}

/**
 * Converts records of early versions, whose heights and scores were four times as large. Keeps the old records, too.
 */
function migrateOldRecords(): void {
  try {
    const best = localStore.read('zorboclimb.best.v1')
    if (best && !localStore.read(bestKey)) {
      const old = JSON.parse(best)
      const height = Math.floor(quarter(old.height))
      localStore.writeJson(bestKey, { ...old, height, score: Math.round(quarter(old.score)) })
    }
    const height = localStore.read('zorboclimb.besth.v1')
    if (height && !localStore.read(bestHeightKey)) {
      localStore.write(bestHeightKey, String(Math.floor(quarter(height))))
    }
  } catch {
    // Ignore unreadable records.
  }
}

function quarter(value: unknown): number {
  return numberOf(value) / 4
}
