import { afterCommit } from '#shell/storage.ts'

/** Custom events that the game dispatches on the window, with the type of their `detail`. */
interface Announcements {
  /** The player's possessions or achievements were saved. */
  'zorbo-local-progress': null
  /** The progress on this device was replaced with a newer copy. */
  'zorbo-cloud-adopted': null
  /** The player's progress is about to be removed from this device. Listeners must save unsaved rewards now. */
  'zorbo-progress-leaving': null
  /** The progress was wiped, so the page reloads. */
  'zorbo-progress-reset': null
  /** Gifts from operators were credited. `detail` contains the gifts' ids. */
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
  /** Asks open panels to close, to make room for another one. */
  'zorbo:close-panels': null
  /** Asks the game to open the goals panel. */
  'zorbo:missions-open': null
  /** Asks the game to open the daily rewards. */
  'zorboclimb:daily-open': null
  /** The player has read the operators' reply. */
  'zorbo:support-reply': null
  /** A newer version of the game is ready in the Android app, or was applied. The app itself also sends this event. */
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
export const giftsCreditedEvent = 'zorbo-purchase-applied'
export const dailyOpenEvent = 'zorboclimb:daily-open'

/**
 * Events that report settings changed elsewhere: on another device, by restoring a backup, or in another tab
 * (`storage`).
 */
export const settingsEvents = ['zorbo-prefs-restored', 'storage'] as const
/** Events after which the player's progress or settings may have changed. */
export const progressEvents = [
  LOCAL_PROGRESS_EVENT,
  cloudAdoptedEvent,
  giftsCreditedEvent,
  ...settingsEvents,
] as const

/** Dispatches an event on the window. Inside a transaction, waits until it is committed. */
export function announce<Name extends Announcement>(
  name: Name,
  ...[detail]: Announcements[Name] extends null ? [] : [detail: Announcements[Name]]
): void {
  if (typeof window !== 'undefined')
    afterCommit(() => window.dispatchEvent(new CustomEvent(name, { detail })))
}

/**
 * Makes a running game credit its rewards before the player's progress is removed from this device. Unlike `announce`,
 * dispatches the event immediately: the rewards must be saved in the same transaction that wipes the progress.
 */
export function announceProgressLeaving(): void {
  if (typeof window !== 'undefined') window.dispatchEvent(new CustomEvent(progressLeavingEvent))
}

export function notifyLocalProgress(): void {
  announce(LOCAL_PROGRESS_EVENT)
}
