import { afterCommit } from '#shell/storage.ts'

/** Events that the game sends on the window, with their `detail`. */
interface Announcements {
  /** The player's belongings or achievements were stored. */
  'zorbo-local-progress': null
  /** A newer copy of the progress replaced the device's. */
  'zorbo-cloud-adopted': null
  /** A player's progress is about to leave this device. Whatever they have earned must be stored now. */
  'zorbo-progress-leaving': null
  /** The progress was wiped, so the page reloads. */
  'zorbo-progress-reset': null
  /** Gifts from the operators were credited. Lists their ids. */
  'zorbo-purchase-applied': readonly string[]
  /** Settings arrived from the player's other devices, or from a backup. */
  'zorbo-prefs-restored': null
  /** The hero's look changed. */
  'zorbo-visuals-changed': null
  'zorbo-achievements-changed': { newlyUnlocked: string[] }
  'zorbo:missions': null
  'zorbo-season-pass': null
  'zorbo-daily-reward': null
  /** The operators' configuration was applied. */
  'zorbo-live-config': null
  'zorbo-audio-settings': null
  /** The graphic style changed. */
  zorbofx: null
  /** The screen effect, its strength or the colour mode changed. */
  zorboscreenfx: null
  /** The ranking accepted or refused a queued result. */
  'zorbo-pending-flushed': { key: string; ok: boolean; id: string | null; position: number | null }
  /** Open panels should close to make room for another one. */
  'zorbo:close-panels': null
  /** The goals should open. */
  'zorbo:missions-open': null
  /** The daily rewards should open. */
  'zorboclimb:daily-open': null
  /** The player has read the operators' reply. */
  'zorbo:support-reply': null
  /** A newer game is ready in the Android app, or was applied. The app sends this event too. */
  'zorbo:update': null
  /** The newer Android app that the site offers, or null if there is none. */
  'zorbo:apkinfo': object | null
}

export type Announcement = keyof Announcements

declare global {
  interface WindowEventMap extends AnnouncementEvents {}
}
type AnnouncementEvents = { [Name in Announcement]: CustomEvent<Announcements[Name]> }

export const LOCAL_PROGRESS_EVENT = 'zorbo-local-progress'
export const cloudAdoptedEvent = 'zorbo-cloud-adopted'
export const progressLeavingEvent = 'zorbo-progress-leaving'
export const progressResetEvent = 'zorbo-progress-reset'
export const purchaseAppliedEvent = 'zorbo-purchase-applied'
export const dailyOpenEvent = 'zorboclimb:daily-open'

/**
 * Events after which settings may have changed, although the player didn't change them in this tab. `storage` comes
 * from other tabs.
 */
export const settingsEvents = ['zorbo-prefs-restored', 'storage'] as const
/** Events after which the player's progress or settings may have changed. */
export const progressEvents = [
  LOCAL_PROGRESS_EVENT,
  cloudAdoptedEvent,
  purchaseAppliedEvent,
  ...settingsEvents,
] as const

/** Dispatches an event on the window. Inside a transaction, waits until everything is stored. */
export function announce<Name extends Announcement>(
  name: Name,
  ...[detail]: Announcements[Name] extends null ? [] : [detail: Announcements[Name]]
): void {
  if (typeof window !== 'undefined')
    afterCommit(() => window.dispatchEvent(new CustomEvent(name, { detail })))
}

/**
 * Has a running climb paid before its player's progress leaves the device. Unlike other announcements, this one doesn't
 * wait for the end of a transaction: the payment has to be part of the one that wipes the progress.
 */
export function announceLeaving(): void {
  if (typeof window !== 'undefined') window.dispatchEvent(new CustomEvent(progressLeavingEvent))
}

export function notifyLocalProgress(): void {
  announce(LOCAL_PROGRESS_EVENT)
}
