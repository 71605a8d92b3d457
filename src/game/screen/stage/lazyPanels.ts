import { lazyPanel } from './lazyPanel.tsx'

// What is fetched while the lobby rests, or when somebody opens it. What opens by itself is not among it: whoever loses
// the network in the first seconds still plays, and is told how the run went.

export const ShopDialog = lazyPanel(async () => (await import('#game/panels/shop/ShopDialog.tsx')).ShopDialog)
export const AchievementsDialog = lazyPanel(
  async () => (await import('#game/panels/achievements/AchievementsDialog.tsx')).AchievementsDialog,
)
export const WardrobePanel = lazyPanel(
  async () => (await import('#game/panels/wardrobe/WardrobePanel.tsx')).WardrobePanel,
)
export const RankingDialog = lazyPanel(
  async () => (await import('#game/panels/ranking/RankingDialog.tsx')).RankingDialog,
)
export const CardsCatalog = lazyPanel(
  async () => (await import('#game/panels/cards/CardsCatalog.tsx')).CardsCatalog,
)
export const SeasonPassDialog = lazyPanel(
  async () => (await import('#game/panels/pass/SeasonPassDialog.tsx')).SeasonPassDialog,
)
export const BackupCodeBox = lazyPanel(
  async () => (await import('#game/account/backup/BackupCodeBox.tsx')).BackupCodeBox,
)
export const UpdateCard = lazyPanel(
  async () => (await import('#game/account/updates/UpdateCard.tsx')).UpdateCard,
)
export const SupportTicketDialog = lazyPanel(
  async () => (await import('#game/account/support/SupportTicketDialog.tsx')).SupportTicketDialog,
)
export const TermsPrivacyDialog = lazyPanel(
  async () => (await import('#game/account/privacy/TermsPrivacyDialog.tsx')).TermsPrivacyDialog,
)
export const AboutDialog = lazyPanel(
  async () => (await import('#game/account/updates/AboutDialog.tsx')).AboutDialog,
)
