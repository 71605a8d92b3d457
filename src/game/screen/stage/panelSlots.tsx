import type { ComponentType } from 'react'
import type { AchievementProgress } from '#game/model/achievements/progressDiff.ts'
import type { Appearance } from '#game/model/appearance.ts'
import type { CardLevels } from '#game/model/cards/cards.ts'
import type { SeasonPassXpResult } from '#game/model/pass/seasonPass.ts'
import type { RankPlacement, RunGoalsResult } from '#game/model/runOutcome.ts'
import { AchievementToast } from '#game/panels/achievements/AchievementToast.tsx'
import { JourneyAchievementsDialog } from '#game/panels/achievements/JourneyAchievementsDialog.tsx'
import { DailyRewardsDialog } from '#game/panels/daily/DailyRewardsDialog.tsx'
import { DailyRewardsPill } from '#game/panels/daily/DailyRewardsPill.tsx'
import { GoalsHudButton } from '#game/panels/goals/GoalsHudButton.tsx'
import { GoalsPanel } from '#game/panels/goals/GoalsPanel.tsx'
import { RunGoalsDialog } from '#game/panels/goals/RunGoalsDialog.tsx'
import { NewPassPopup } from '#game/panels/pass/NewPassPopup.tsx'
import { PassHudButton } from '#game/panels/pass/PassHudButton.tsx'
import { NewSeasonPopup } from '#game/panels/seasons/NewSeasonPopup.tsx'
import { SeasonHudButtons } from '#game/panels/seasons/SeasonHudButtons.tsx'
import { SeasonResultLink } from '#game/panels/seasons/SeasonResultLink.tsx'
import { ShareButton } from '#game/panels/share/ShareButton.tsx'
import { RunSetBonusChip } from '#game/panels/wardrobe/RunSetBonusChip.tsx'
import { SetBonusButton } from '#game/panels/wardrobe/SetBonusButton.tsx'
import type { RunStats } from '#game/world/sim/types.ts'
import { laterPart } from './laterPart.tsx'

interface Closable {
  onClose: () => void
}

/** What each part is told by the screen. */
interface SlotProps {
  // Panels of the dock and the pause.
  ShopDialog: Closable & { focusSeason?: string | null }
  AchievementsDialog: Closable & { isModal?: boolean }
  WardrobePanel: Closable
  RankingDialog: Closable & {
    highlight: RankPlacement | null
    adv?: boolean
    onDeleted?: (id: string) => void
  }
  CardsCatalog: Partial<Closable> & { levels?: CardLevels; title?: string }
  SeasonPassDialog: Closable

  // The lobby: its pills, what opens itself over it, and the goals, which the pause shows too.
  DailyRewardsPill: object
  PassHudButton: { onOpen: () => void }
  GoalsHudButton: object
  SeasonHudButtons: { onOpen: (season: string) => void }
  SetBonusButton: object
  GoalsPanel: { visible: boolean; onReward: () => void }
  NewSeasonPopup: {
    visible: boolean
    onShop: (season: string) => void
    onActiveChange: (isActive: boolean) => void
  }
  NewPassPopup: { visible: boolean; onOpen: () => void; onActiveChange: (isActive: boolean) => void }
  /** It becomes visible when it should open, by itself or by its pill, and says when it is closed. */
  DailyRewardsDialog: Closable & { visible: boolean; onReward: () => void }

  // The run and what comes after it.
  RunSetBonusChip: object
  ShareButton: { stats: Readonly<RunStats>; appearance: Appearance; pos?: number; up: boolean }
  SeasonResultLink: { onShop: (season: string) => void }
  RunGoalsDialog: Closable & Omit<RunGoalsResult, 'show'> & { onReward: () => void }
  JourneyAchievementsDialog: Closable & { list: readonly AchievementProgress[]; look: Appearance }
  RunPassResult: Closable & { run: SeasonPassXpResult }

  // What is there all the time.
  CloudSyncDriver: { onSynced: () => void }
  AchievementToast: { isWaiting: boolean; told: readonly AchievementProgress[] | null }
  WhatsNewToast: object
  SupportReplyToast: object
  GiftToast: object

  // The settings.
  CloudSaveChip: { onSynced?: () => void }
  BackupCodeBox: { onRestored?: () => void }
  UpdateCard: object
  SupportTicketDialog: Closable
  TermsPrivacyDialog: Closable
  AboutDialog: Closable
}

type PanelSlots = { [Name in keyof SlotProps]: ComponentType<SlotProps[Name]> | null }

/**
 * The parts of the game that are built elsewhere. Fill a slot with its component, or with `laterPart` where the code can
 * wait until somebody opens it. While a slot is empty, the dock says that its panel comes soon, and whatever else would
 * lead there is not shown.
 */
export const panelSlots: PanelSlots = {
  ShopDialog: laterPart(async () => (await import('#game/panels/shop/ShopDialog.tsx')).ShopDialog),
  AchievementsDialog: laterPart(
    async () => (await import('#game/panels/achievements/AchievementsDialog.tsx')).AchievementsDialog,
  ),
  WardrobePanel: laterPart(() =>
    import('#game/panels/wardrobe/WardrobePanel.tsx').then((part) => part.WardrobePanel),
  ),
  RankingDialog: laterPart(
    async () => (await import('#game/panels/ranking/RankingDialog.tsx')).RankingDialog,
  ),
  CardsCatalog: laterPart(async () => (await import('#game/panels/cards/CardsCatalog.tsx')).CardsCatalog),
  SeasonPassDialog: laterPart(
    async () => (await import('#game/panels/pass/SeasonPassDialog.tsx')).SeasonPassDialog,
  ),

  DailyRewardsPill,
  PassHudButton,
  GoalsHudButton,
  SeasonHudButtons,
  SetBonusButton,
  GoalsPanel,
  NewSeasonPopup,
  NewPassPopup,
  DailyRewardsDialog,

  RunSetBonusChip,
  ShareButton,
  SeasonResultLink,
  RunGoalsDialog,
  JourneyAchievementsDialog,
  RunPassResult: laterPart(async () => (await import('#game/panels/pass/RunPassResult.tsx')).RunPassResult),

  CloudSyncDriver: null,
  AchievementToast,
  WhatsNewToast: null,
  SupportReplyToast: null,
  GiftToast: null,

  CloudSaveChip: null,
  BackupCodeBox: null,
  UpdateCard: null,
  SupportTicketDialog: null,
  TermsPrivacyDialog: null,
  AboutDialog: null,
}
