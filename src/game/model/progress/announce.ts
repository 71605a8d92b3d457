/** Sent on the window after every stored change of what the player owns or has reached. */
export const LOCAL_PROGRESS_EVENT = 'zorbo-local-progress'
/** Sent on the window when a newer copy of the progress took the place of the device's own. */
export const cloudAdoptedEvent = 'zorbo-cloud-adopted'
/** Sent on the window when grants were credited; its detail lists their ids. */
export const purchaseAppliedEvent = 'zorbo-purchase-applied'

export function notifyLocalProgress(): void {
  if (typeof window !== 'undefined') window.dispatchEvent(new Event(LOCAL_PROGRESS_EVENT))
}
