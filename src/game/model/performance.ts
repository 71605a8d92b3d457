let performanceMode = false

/** Returns whether to draw fewer particles and redraw avatars less often, for a smoother frame rate. */
export function isPerformanceMode(): boolean {
  return performanceMode
}

export function setPerformanceMode(on: boolean): void {
  performanceMode = on
}

/** Returns whether to skip a frame because of the player's frame-rate limit. A limit of 0 skips none. */
export function shouldSkipFrame(elapsedMs: number, targetFps: number): boolean {
  return targetFps > 0 && elapsedMs < 1000 / targetFps - 1.5
}

export function refreshRateLabel(hz: number): string {
  return `Tela ${Math.round(hz)} Hz`
}

/** Returns whether an expensive graphics option is active. Performance mode disables it unless `forced` is set. */
export function gateFlag(on: boolean, performance: boolean, forced: boolean): boolean {
  return on && (!performance || forced)
}
