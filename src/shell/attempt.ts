/** What the action answers, or the fallback when it throws. */
export function attempt<T>(action: () => T, fallback: T): T {
  try {
    return action()
  } catch {
    return fallback
  }
}

export function succeeds(action: () => void): boolean {
  return attempt(() => {
    action()
    return true
  }, false)
}
