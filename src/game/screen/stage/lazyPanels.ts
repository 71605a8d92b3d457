import { lazyPanel } from './lazyPanel.tsx'

// Panels that are fetched while the lobby is idle, or when the player opens them. Dialogs that open by themselves load
// with the game, so that players who lose the network in the first seconds can still play and see their results.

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
