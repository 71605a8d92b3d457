declare global {
  /** An external error service, if one was added to the page. */
  var zorboErrorReporter: ((error: unknown, context: { boundary: string }) => void) | undefined
}

/** Passes an error to the page's error service, if there is one. If the service itself fails, that is only logged. */
export function reportBoundaryError(error: unknown, boundary: string): void {
  try {
    globalThis.zorboErrorReporter?.(error, { boundary })
  } catch (failure) {
    console.warn('The error service failed', failure)
  }
}
