let performanceMode = false

/** Whether the player prefers a smooth game to a rich one: fewer particles, avatars that refresh less often. */
export function isPerformanceMode(): boolean {
  return performanceMode
}

export function setPerformanceMode(on: boolean): void {
  performanceMode = on
}

/** Whether a frame comes too early for the player's frame-rate cap; a cap of 0 skips none. */
export function shouldSkipFrame(elapsedMs: number, targetFps: number): boolean {
  return targetFps > 0 && elapsedMs < 1000 / targetFps - 1.5
}

export function refreshRateLabel(hz: number): string {
  return `Tela ${Math.round(hz)} Hz`
}

/**
 * Whether an option that costs speed takes effect: it is on, and the performance mode is off or the option was
 * turned on in spite of it.
 */
export function gateFlag(on: boolean, performance: boolean, forced: boolean): boolean {
  return on && (!performance || forced)
}
