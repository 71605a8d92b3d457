import { dayMs } from '#game/model/calendar/brasilia.ts'
import { Attempts } from './attempts.ts'

interface Allowance {
  tenMinutes?: number
  day?: number
  /** What counts at the least each time. */
  min?: number
}

const kilobyte = 1024
const megabyte = 1024 * kilobyte

/**
 * What one visitor may have stored, so that nobody alone fills the disk or the ranking. Nobody honest comes near: a
 * visitor may be a school, where 200 play behind one address for two hours a day. Each run ends with some seven
 * requests, and beginners fall twice a minute.
 */
const allowances = {
  /** Bytes that are sent. Hardly any of those requests has more than 4 KB: 115 MB in ten minutes, 1.4 GB a day. */
  requests: { min: 4 * kilobyte, tenMinutes: 200 * megabyte, day: 2_000 * megabyte },
  /** Bytes of players' progress. A save writes all of it again, some 30 KB: 180 MB with three saves a minute. */
  saves: { tenMinutes: 300 * megabyte },
  /** Results for the ranking, which has 1,000 places: one of each player in twenty minutes. Devices keep the others. */
  results: { tenMinutes: 100 },
  /** Bytes of copies that players make of a device, which are never thrown away. Two a day of 100 KB: 40 MB. */
  backups: { day: 50 * megabyte },
  /** Tickets for the operators. A class at a time, and one of each player. */
  tickets: { tenMinutes: 50, day: 200 },
  /** Devices that are new to the operators' registry, which never forgets one. */
  devices: { day: 1_000 },
} satisfies Record<string, Allowance>

/** Counts so much more as stored, and tells whether it may be. */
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
