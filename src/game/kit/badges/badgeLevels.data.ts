/**
 * Maps metrics with many variants, such as `setting:dark`, to their badge family. The key is the part before the colon.
 */
export const BADGE_FAMILY_ALIASES: Readonly<Record<string, string>> = {
  usedTier: 'equipment',
  usedRelic: 'relicAffinity',
  hitBy: 'enemy',
  setting: 'settings',
}

/** Badge levels by metric, for metrics whose badges all have the same level. */
export const BADGE_FIXED_LEVELS: Readonly<Record<string, number>> = {
  celestialOwned: 2,
  allSkins: 3,
  colors: 3,
  shopsComplete: 3,
  allRelicsRun: 3,
  allRelicsRank: 3,
  dailyWeek: 1,
  dailySetRun: 2,
  dailyBoard: 0,
  weeklyBoard: 1,
  seasonBoard: 2,
  fullPass: 3,
  passSetRuns: 3,
  completeSetRun: 2,
  mixedRuns: 2,
  trailHeight: 2,
  runeHeight: 1,
  skaterHeight: 2,
  fastEnd: 0,
  offRuns: 0,
  pixelRuns: 0,
  crtRuns: 0,
  shares: 0,
  warps: 1,
  rankings: 1,
  goldRescues: 1,
  slingPerfects: 2,
  powerQuartet: 2,
  usedLanguages: 2,
  classicBonusRuns: 1,
}

export const BADGE_TIER_LEVELS: Readonly<Record<string, number>> = {
  basic: 0,
  style: 1,
  epic: 2,
  legend: 3,
}

export const BADGE_SETTING_LEVELS: Readonly<Record<string, number>> = {
  vertical: 0,
  arcade: 0,
  wide: 0,
  fps: 1,
  performance: 1,
  dark: 1,
  en: 1,
  es: 1,
  maxVolume: 2,
}

/** The frame of each level, starting with level 0. */
export const BADGE_LEVEL_FRAMES = ['bronze', 'silver', 'gold', 'cosmic', 'plat'] as const
