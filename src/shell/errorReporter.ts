declare global {
  /** An outside error service that someone may have put on the page. */
  var zorboErrorReporter: ((error: unknown, context: { boundary: string }) => void) | undefined
}

/** Hands an error to the page's error service, if there is one. Its own failures disturb nobody. */
export function reportBoundaryError(error: unknown, boundary: string): void {
  try {
    globalThis.zorboErrorReporter?.(error, { boundary })
  } catch (failure) {
    console.warn('The error service failed', failure)
  }
}
