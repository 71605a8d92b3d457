import { metresOf } from '#game/model/altitude.ts'
import { type Lang, localeTag, trilingual } from '#shell/languages.ts'

/** The platform properties that a reward uses. */
interface RewardPlatform {
  x: number
  y: number
  w: number
  gone: boolean
}

/** A turbo rocket (`fibre`) or a shield. */
export type CosmicRewardKind = 'fibre' | 'shield'

export const COSMIC_CONFIG = {
  /** In seconds. */
  boostDuration: 3.5,
  boostSpeed: 1000,
  /** In seconds. */
  windDuration: 2.5,
  windSpeed: 12,
} as const

const milestoneStep = 2000
const bannerSeconds = 3.5
/** A reward floats this far above its platform. */
const rewardHeight = 28

export const MILESTONE_NAMES = {
  orbit: trilingual('Órbita terrestre', 'Earth orbit', 'Órbita terrestre'),
  stars: trilingual('Conexão interestelar', 'Interstellar connection', 'Conexión interestelar'),
  beyond: trilingual('Além das estrelas', 'Beyond the stars', 'Más allá de las estrellas'),
} as const

/** A reward on a platform. The platform is a private field, so that copies such as `{ ...reward }` leave it out. */
export class CosmicReward {
  readonly kind: CosmicRewardKind
  x = 0
  y = 0
  readonly #platform: RewardPlatform

  constructor(kind: CosmicRewardKind, platform: RewardPlatform) {
    this.kind = kind
    this.#platform = platform
    this.follow()
  }

  get plat(): RewardPlatform {
    return this.#platform
  }

  follow(): void {
    this.x = this.plat.x + this.plat.w / 2
    this.y = this.plat.y - rewardHeight
  }
}

/** The altitude milestones and rewards of Classic runs. Roguelike runs use this class only for the hero's shield. */
export class CosmicEvents {
  /** At most one reward exists at a time. */
  reward: CosmicReward | null = null
  /** Seconds of rocket boost left. */
  boost = 0
  shield = false
  /** Seconds left of the current gust of wind. */
  wind = 0
  windDirection: 1 | -1 = 1
  /** The altitude of the last milestone that was announced. */
  milestone = 0
  /** Seconds left to show the banner. */
  banner = 0
  notice = ''

  /** Resets everything except the wind's direction, which is set by every gust. */
  reset(): void {
    this.reward = null
    this.boost = 0
    this.shield = false
    this.wind = 0
    this.milestone = 0
    this.banner = 0
    this.notice = ''
  }

  /**
   * Advances the events. `x` and `y` are the position of the hero's feet. Returns what he has just reached, if
   * anything: a milestone or a reward.
   */
  step(dt: number, alt: number, x: number, y: number, language: Lang): 'milestone' | 'reward' | undefined {
    this.boost = Math.max(0, this.boost - dt)
    this.wind = Math.max(0, this.wind - dt)
    this.banner = Math.max(0, this.banner - dt)
    const milestone = Math.floor(alt / milestoneStep) * milestoneStep
    if (milestone > this.milestone) {
      this.announce(milestone, language)
      return 'milestone'
    }
    const { reward } = this
    if (!reward) return
    reward.follow()
    if (reward.plat.gone || reward.y > y + 500) {
      this.reward = null
    } else if (Math.abs(reward.x - x) < 24 && Math.abs(reward.y - (y - 15)) < 28) {
      this.reward = null
      if (reward.kind === 'fibre') this.boost = COSMIC_CONFIG.boostDuration
      else this.shield = true
      return 'reward'
    }
  }

  /** Places a reward. Returns false if another one exists or a boost is running. */
  place(kind: CosmicRewardKind, platform: RewardPlatform): boolean {
    if (this.reward || this.boost > 0) return false
    this.reward = new CosmicReward(kind, platform)
    return true
  }

  private announce(milestone: number, language: Lang): void {
    const count = milestone / milestoneStep
    const name = count === 1 ? 'orbit' : count === 2 ? 'stars' : 'beyond'
    const metres = metresOf(milestone).toLocaleString(localeTag(language))
    this.milestone = milestone
    this.banner = bannerSeconds
    this.notice = `${metres} m · ${MILESTONE_NAMES[name][language]}`
    this.wind = COSMIC_CONFIG.windDuration
    this.windDirection = count % 2 === 1 ? 1 : -1
  }
}
