/*
 * Holds the thresholds and the translated texts from which connection ratings are made. For each
 * use, `rateProfile` compares the measured metrics with the rules in `profileRules`, and the
 * resulting levels are averaged into a tone that picks a title from `verdictTitles`. `judgeResult`
 * matches ratings to profiles by position, so both must keep the same order. The remaining tables
 * translate levels, profile ids and metric keys.
 */
import { type Localized, trilingual } from '#shell/languages.ts'
import type { RatingLevel } from './ratings.ts'
import type { SpeedMetrics } from './score.ts'

/**
 * One metric's part in a profile. `levelFor` takes the first threshold that the value meets, so
 * `t` must run from the strictest to the loosest, and a value equal to a threshold meets it. For
 * example, a ping of 30 with [25, 45, 80, 130] misses 25 but meets 45, which gives level 4. A
 * value that meets none gets level 1.
 */
interface ProfileRule {
  /**
   * If this metric is null, the rule is skipped, and the rating becomes partial if the rule is
   * critical.
   */
  key: keyof SpeedMetrics
  /** The metric's thresholds for levels 5, 4, 3 and 2. */
  t: readonly [number, number, number, number]
  /** Whether a lower value is better. */
  lower: boolean
  /** Whether the metric is critical. The weakest critical metric decides the level. */
  critical: boolean
}

/**
 * These ids are also the keys of `profileNames`, so a new one needs a name in every language
 * there.
 */
export type ProfileId = 'jogos' | 'streaming' | 'videochamadas' | 'homeoffice' | 'dispositivos'

/**
 * A use to be rated. Without at least one critical rule it could never get a level, because other
 * metrics can only lower one.
 */
export interface UsageProfile {
  id: ProfileId
  emoji: string
  label: string
  /**
   * Rules that aren't critical take one level off in total, however many of them are at level 1.
   */
  rules: readonly ProfileRule[]
}

/**
 * Ascending, for rules where lower is better. Level 5 requires no loss at all: 0.1 already gives
 * level 4. Streaming uses looser limits of its own.
 */
const loss = [0, 0.5, 1.5, 4] as const
/**
 * Descending, for rules where higher is better. For example, 78 gives level 4, 77 gives level 3,
 * and anything below 45 gives level 1.
 */
const steadiness = [90, 78, 62, 45] as const

/**
 * The order of each profile's `rules` matters: if several metrics are equally weak, visitors are told about the first
 * one.
 */
export const profileRules: readonly UsageProfile[] = [
  {
    id: 'jogos',
    emoji: '🎮',
    label: 'Jogos',
    rules: [
      { key: 'ping', t: [25, 45, 80, 130], lower: true, critical: true },
      { key: 'jitter', t: [6, 12, 25, 45], lower: true, critical: true },
      { key: 'packetLoss', t: loss, lower: true, critical: true },
      { key: 'stability', t: steadiness, lower: false, critical: true },
      { key: 'download', t: [50, 25, 10, 4], lower: false, critical: false },
    ],
  },
  {
    id: 'streaming',
    emoji: '🎬',
    label: 'Streaming',
    rules: [
      { key: 'download', t: [60, 30, 15, 5], lower: false, critical: true },
      { key: 'stability', t: steadiness, lower: false, critical: true },
      { key: 'packetLoss', t: [0.5, 1.5, 3, 6], lower: true, critical: false },
    ],
  },
  {
    id: 'videochamadas',
    emoji: '📹',
    label: 'Videochamadas',
    rules: [
      { key: 'upload', t: [20, 10, 4, 1.5], lower: false, critical: true },
      { key: 'download', t: [25, 10, 4, 1.5], lower: false, critical: true },
      { key: 'ping', t: [30, 60, 120, 200], lower: true, critical: true },
      { key: 'jitter', t: [8, 15, 30, 50], lower: true, critical: true },
      { key: 'packetLoss', t: loss, lower: true, critical: true },
      { key: 'stability', t: steadiness, lower: false, critical: false },
    ],
  },
  {
    id: 'homeoffice',
    emoji: '💼',
    label: 'Home office',
    rules: [
      { key: 'stability', t: steadiness, lower: false, critical: true },
      { key: 'upload', t: [40, 15, 8, 3], lower: false, critical: true },
      { key: 'download', t: [100, 50, 20, 8], lower: false, critical: true },
      { key: 'ping', t: [30, 60, 100, 180], lower: true, critical: false },
      { key: 'jitter', t: [8, 15, 30, 50], lower: true, critical: false },
    ],
  },
  {
    id: 'dispositivos',
    emoji: '🏠',
    label: 'Vários dispositivos',
    rules: [
      { key: 'download', t: [300, 150, 70, 25], lower: false, critical: true },
      { key: 'upload', t: [100, 40, 15, 5], lower: false, critical: true },
      { key: 'stability', t: steadiness, lower: false, critical: false },
    ],
  },
]

/**
 * An unrated profile has the level null, which has no entry here, so callers must handle it before
 * the lookup.
 */
export const ratingLabels: Localized<Record<RatingLevel, string>> = {
  pt: { 5: 'Excelente', 4: 'Muito boa', 3: 'Boa', 2: 'Regular', 1: 'Ruim' },
  en: { 5: 'Excellent', 4: 'Very good', 3: 'Good', 2: 'Fair', 1: 'Poor' },
  es: { 5: 'Excelente', 4: 'Muy buena', 3: 'Buena', 2: 'Regular', 1: 'Mala' },
}

/**
 * The Portuguese names repeat each profile's `label`, so change both together.
 */
export const profileNames: Localized<Record<ProfileId, string>> = {
  pt: {
    jogos: 'Jogos',
    streaming: 'Streaming',
    videochamadas: 'Videochamadas',
    homeoffice: 'Home office',
    dispositivos: 'Vários dispositivos',
  },
  en: {
    jogos: 'Gaming',
    streaming: 'Streaming',
    videochamadas: 'Video calls',
    homeoffice: 'Remote work',
    dispositivos: 'Many devices',
  },
  es: {
    jogos: 'Juegos',
    streaming: 'Streaming',
    videochamadas: 'Videollamadas',
    homeoffice: 'Teletrabajo',
    dispositivos: 'Varios dispositivos',
  },
}

/**
 * The `weakest` metric of a rating is a key of these tables, unless it is null.
 */
export const metricNames: Localized<Record<keyof SpeedMetrics, string>> = {
  pt: {
    download: 'download',
    upload: 'upload',
    ping: 'ping',
    jitter: 'jitter',
    packetLoss: 'perda de pacotes',
    stability: 'estabilidade',
  },
  en: {
    download: 'download',
    upload: 'upload',
    ping: 'ping',
    jitter: 'jitter',
    packetLoss: 'packet loss',
    stability: 'stability',
  },
  es: {
    download: 'descarga',
    upload: 'subida',
    ping: 'ping',
    jitter: 'jitter',
    packetLoss: 'pérdida de paquetes',
    stability: 'estabilidad',
  },
}

/** One title for each tone, from 0 (no evaluation) to 5 (best). */
export const verdictTitles = [
  trilingual(
    'Não conseguimos avaliar sua conexão',
    "We couldn't evaluate your connection",
    'No pudimos evaluar tu conexión',
  ),
  trilingual(
    'Sua internet está com dificuldades',
    'Your internet is struggling',
    'Tu internet tiene dificultades',
  ),
  trilingual('Sua internet está regular', 'Your internet is fair', 'Tu internet es regular'),
  trilingual(
    'Sua internet está boa, com alguns pontos de atenção',
    'Your internet is good, with a few points to watch',
    'Tu internet es buena, con algunos puntos de atención',
  ),
  trilingual('Sua internet está muito boa', 'Your internet is very good', 'Tu internet es muy buena'),
  trilingual(
    'Sua internet está ótima para o que você faz',
    'Your internet is great for what you do',
    'Tu internet es excelente para lo que haces',
  ),
] as const
