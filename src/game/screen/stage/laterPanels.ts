import { laterPart } from './laterPart.tsx'

// What is fetched while the lobby rests, or when somebody opens it. What opens by itself is not among it: whoever loses
// the network in the first seconds still plays, and is told how the run went.

export const ShopDialog = laterPart(async () => (await import('#game/panels/shop/ShopDialog.tsx')).ShopDialog)
export const AchievementsDialog = laterPart(
  async () => (await import('#game/panels/achievements/AchievementsDialog.tsx')).AchievementsDialog,
)
export const WardrobePanel = laterPart(
  async () => (await import('#game/panels/wardrobe/WardrobePanel.tsx')).WardrobePanel,
)
export const RankingDialog = laterPart(
  async () => (await import('#game/panels/ranking/RankingDialog.tsx')).RankingDialog,
)
export const CardsCatalog = laterPart(
  async () => (await import('#game/panels/cards/CardsCatalog.tsx')).CardsCatalog,
)
export const SeasonPassDialog = laterPart(
  async () => (await import('#game/panels/pass/SeasonPassDialog.tsx')).SeasonPassDialog,
)
export const BackupCodeBox = laterPart(
  async () => (await import('#game/account/backup/BackupCodeBox.tsx')).BackupCodeBox,
)
export const UpdateCard = laterPart(
  async () => (await import('#game/account/updates/UpdateCard.tsx')).UpdateCard,
)
export const SupportTicketDialog = laterPart(
  async () => (await import('#game/account/support/SupportTicketDialog.tsx')).SupportTicketDialog,
)
export const TermsPrivacyDialog = laterPart(
  async () => (await import('#game/account/privacy/TermsPrivacyDialog.tsx')).TermsPrivacyDialog,
)
export const AboutDialog = laterPart(
  async () => (await import('#game/account/updates/AboutDialog.tsx')).AboutDialog,
)
