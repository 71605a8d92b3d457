import { dayMs } from '#game/model/calendar/brasilia.ts'
import { Attempts } from './attempts.ts'

interface Allowance {
  tenMinutes?: number
  day?: number
  /** The minimum amount counted per call. */
  min?: number
}

const kilobyte = 1024
const megabyte = 1024 * kilobyte

/**
 * Limits on what one visitor may store, so that nobody can fill the disk or the ranking. The limits leave room for a
 * school: 200 players behind one IP address, for two hours a day. Each run ends with about seven requests, and
 * beginners' runs last half a minute.
 */
const allowances = {
  /**
   * Bytes of requests, each counted as at least 4 KB. A school's 200 players send 115 MB in ten minutes and 1.4 GB a
   * day.
   */
  requests: { min: 4 * kilobyte, tenMinutes: 200 * megabyte, day: 2_000 * megabyte },
  /**
   * Bytes of players' progress, about 30 KB per save. 200 players who save three times a minute send 180 MB in ten
   * minutes.
   */
  saves: { tenMinutes: 300 * megabyte },
  /**
   * Ranking results: enough for a class of 35 beginners to send one every minute. Devices queue any further results and
   * send them later.
   */
  results: { tenMinutes: 400, day: 15_000 },
  /**
   * Bytes of device backups, which are never deleted: enough for 200 players to make two backups of 100 KB each a day.
   */
  backups: { day: 50 * megabyte },
  /**
   * Support tickets: enough for a whole class to send one each at the same time, and for 200 players to send one a day.
   */
  tickets: { tenMinutes: 50, day: 200 },
  /** Devices that are new to the registry of players, whose entries are never deleted. */
  devices: { day: 1_000 },
} satisfies Record<string, Allowance>

/** Counts `amount` towards the visitor's allowance. Returns whether it may be stored. */
export type MayStore = (what: keyof typeof allowances, amount?: number) => boolean

export class Allowances {
  readonly #lately = new Attempts()
  readonly #today = new Attempts(dayMs)

  of(visitor: string): MayStore {
    return (what, amount = 1) => {
      const { tenMinutes, day, min = 0 }: Allowance = allowances[what]
      const counted = Math.max(amount, min)
      const may = (attempts: Attempts, max?: number) =>
        max === undefined || attempts.allow(`${what} ${visitor}`, max, counted)
      return may(this.#lately, tenMinutes) && may(this.#today, day)
    }
  }
}
