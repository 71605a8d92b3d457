/** Sends ranking submissions that were queued while offline. The game does not queue any yet. */
export function startPendingFlushLoop(): () => void {
  return () => {}
}
