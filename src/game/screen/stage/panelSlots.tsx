import type { ComponentType } from 'react'

interface Closable {
  onClose: () => void
}

/** What each part is told by the screen. */
interface SlotProps {
  // What is there all the time.
  WhatsNewToast: object
  SupportReplyToast: object

  // The settings.
  BackupCodeBox: { onRestored?: () => void }
  UpdateCard: object
  SupportTicketDialog: Closable
  TermsPrivacyDialog: Closable
  AboutDialog: Closable
}

type PanelSlots = { [Name in keyof SlotProps]: ComponentType<SlotProps[Name]> | null }

/**
 * The parts of the game that are built elsewhere. Fill a slot with its component, or with `laterPart` where the code can
 * wait until somebody opens it. While a slot is empty, nothing leads there.
 */
export const panelSlots: PanelSlots = {
  WhatsNewToast: null,
  SupportReplyToast: null,

  BackupCodeBox: null,
  UpdateCard: null,
  SupportTicketDialog: null,
  TermsPrivacyDialog: null,
  AboutDialog: null,
}
