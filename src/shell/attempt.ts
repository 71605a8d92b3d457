/** Returns the action's result, or the fallback if the action throws. */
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
