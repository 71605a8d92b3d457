/** Sent on the window after every stored change of what the player owns or has reached. */
export const LOCAL_PROGRESS_EVENT = 'zorbo-local-progress'

export function notifyLocalProgress(): void {
  if (typeof window !== 'undefined') window.dispatchEvent(new Event(LOCAL_PROGRESS_EVENT))
}
