/*
 * Holds at most one pending callback per name, and because delays and frame requests share one
 * map, starting either kind replaces the other under the same name.
 */
import type { Cancel, Clock } from './environment.ts'

/** Timers by name. Starting one cancels the previous one with the same name. */
export class Timers {
  private readonly pending = new Map<string, Cancel>()
  private readonly clock: Clock

  constructor(clock: Clock) {
    this.clock = clock
  }

  has(name: string): boolean {
    return this.pending.has(name)
  }

  after(ms: number, name: string, action: () => void): void {
    this.keep(name, (run) => this.clock.after(ms, run), action)
  }

  /** Runs `action` before the next frame. */
  onFrame(name: string, action: () => void): void {
    this.keep(name, (run) => this.clock.onFrame(run), action)
  }

  cancel(...names: string[]): void {
    for (const name of names) {
      this.pending.get(name)?.()
      this.pending.delete(name)
    }
  }

  cancelAll(): void {
    this.cancel(...this.pending.keys())
  }

  private keep(name: string, start: (run: () => void) => Cancel, action: () => void): void {
    this.cancel(name)
    const cancel = start(() => {
      // Removes the entry before `action` runs, so that `action` can start a timer under the same
      // name without having it deleted afterwards.
      this.pending.delete(name)
      action()
    })
    this.pending.set(name, cancel)
  }
}
