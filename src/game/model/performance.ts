let performanceMode = false

/** Whether the player prefers smooth play to rich graphics: fewer particles, avatars that refresh less often. */
export function isPerformanceMode(): boolean {
  return performanceMode
}

export function setPerformanceMode(on: boolean): void {
  performanceMode = on
}

/** Whether a frame comes too early for the player's frame-rate cap. A cap of 0 skips none. */
export function shouldSkipFrame(elapsedMs: number, targetFps: number): boolean {
  return targetFps > 0 && elapsedMs < 1000 / targetFps - 1.5
}

export function refreshRateLabel(hz: number): string {
  return `Tela ${Math.round(hz)} Hz`
}

/**
 * Whether an option that costs speed takes effect. Performance mode disables it, unless the player turned it on
 * regardless.
 */
export function gateFlag(on: boolean, performance: boolean, forced: boolean): boolean {
  return on && (!performance || forced)
}
