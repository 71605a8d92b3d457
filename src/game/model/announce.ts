import { onceStored } from '#shell/storage.ts'

/** Everything that the game tells on the window, and the `detail` that comes with it. */
interface Announcements {
  /** What the player owns or has reached was stored anew. */
  'zorbo-local-progress': null
  /** A newer copy of the progress took the place of the device's own. */
  'zorbo-cloud-adopted': null
  /** A player's progress is about to leave this device. Whatever they have earned must be stored now. */
  'zorbo-progress-leaving': null
  /** The progress was wiped: the page begins anew. */
  'zorbo-progress-reset': null
  /** Grants were credited; their ids. */
  'zorbo-purchase-applied': readonly string[]
  /** Settings arrived from the player's other devices, or from a backup. */
  'zorbo-prefs-restored': null
  /** The hero's look changed. */
  'zorbo-visuals-changed': null
  'zorbo-achievements-changed': { newlyUnlocked: string[] }
  'zorbo:missions': null
  'zorbo-season-pass': null
  'zorbo-daily-reward': null
  /** Operators' settings were applied. */
  'zorbo-live-config': null
  'zorbo-audio-settings': null
  /** The graphic style changed. */
  zorbofx: null
  /** An effect over the screen, its strength or its colours changed. */
  zorboscreenfx: null
  /** The ranking answered for a result that had waited. */
  'zorbo-pending-flushed': { key: string; ok: boolean; id: string | null; position: number | null }
  /** What is open gives way to another panel. */
  'zorbo:close-panels': null
  /** The goals are to open. */
  'zorbo:missions-open': null
  /** The daily rewards are to open. */
  'zorboclimb:daily-open': null
  /** The player has read the operators' answer. */
  'zorbo:support-reply': null
  /** A newer game lies ready in the Android app, or was taken. The app tells it, too. */
  'zorbo:update': null
  /** What the site says of a newer Android app; null when there is none. */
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

/** After each of them settings may be others than the player has chosen here. The last one comes from other tabs. */
export const settingsEvents = ['zorbo-prefs-restored', 'storage'] as const
/** After each of them the player may have or have set something else than before. */
export const progressEvents = [
  LOCAL_PROGRESS_EVENT,
  cloudAdoptedEvent,
  purchaseAppliedEvent,
  ...settingsEvents,
] as const

/** Within a transaction it waits until that is stored. */
export function announce<Name extends Announcement>(
  name: Name,
  ...[detail]: Announcements[Name] extends null ? [] : [detail: Announcements[Name]]
): void {
  if (typeof window !== 'undefined') onceStored(() => window.dispatchEvent(new CustomEvent(name, { detail })))
}

/**
 * Lets a climb that is still on be paid before its player's progress leaves. Unlike other announcements it doesn't wait for
 * the end of a transaction: the payment has to be part of the one that wipes the progress.
 */
export function announceLeaving(): void {
  if (typeof window !== 'undefined') window.dispatchEvent(new CustomEvent(progressLeavingEvent))
}

export function notifyLocalProgress(): void {
  announce(LOCAL_PROGRESS_EVENT)
}
