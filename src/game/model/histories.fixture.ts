import { seededRandom } from './seededRandom.ts'

/** An action by the player, the browser or the network. Has no effect if it is currently impossible. */
export interface Step {
  what: string
  /** A number from 0 to just below 1 that determines the details, such as which item, how far, or with what result. */
  n: number
}

/** Plays the steps. Resolves with the first fault, if any. */
export type Play = (steps: readonly Step[], seed: number) => Promise<string | undefined>

export interface Search {
  /** The names of the possible steps. A name listed twice is drawn twice as often. */
  names: readonly string[]
  histories: number
  first?: number
  length?: number
}

/**
 * Returns how many random sequences of steps to play, and the seed of the first one. The environment variables
 * `HISTORIES` and `FIRST` override the defaults.
 */
export function seedRange(defaultCount: number): { histories: number; first: number } {
  const { HISTORIES, FIRST } = import.meta.env
  return { histories: Number(HISTORIES || defaultCount), first: Number(FIRST || 0) }
}

/** Plays random sequences of steps until one fails. Resolves with the fault and the steps needed to reproduce it. */
export async function findFailingHistory(
  play: Play,
  { names, histories, first = 0, length = 60 }: Search,
): Promise<string | undefined> {
  for (let seed = first; seed < first + histories; seed += 1) {
    const random = seededRandom(seed)
    const steps = Array.from({ length }, () => ({
      what: names[Math.floor(random() * names.length)]!,
      n: Math.min(0.9999, Number(random().toFixed(4))),
    }))
    if (!(await play(steps, seed))) continue
    const shortest = await shorten((fewer) => play(fewer, seed), steps)
    const printed = shortest.map(({ what, n }) => `${what} ${n}`).join(', ')
    return `${await play(shortest, seed)} (seed ${seed}: ${printed})`
  }
  return undefined
}

/** Parses a sequence of steps in the format that `findFailingHistory` prints, such as `wait 0.5, press play 0`. */
export function readHistory(printed: string): Step[] {
  return printed.split(', ').map((step) => {
    const [, what, n] = /(.*) (.*)/.exec(step)!
    return { what: what!, n: Number(n) }
  })
}

/** Removes every step that isn't needed to reproduce the fault. */
async function shorten(play: (steps: Step[]) => Promise<unknown>, steps: readonly Step[]): Promise<Step[]> {
  let shortest = [...steps]
  for (let size = Math.ceil(steps.length / 2); size >= 1; size = size === 1 ? 0 : Math.ceil(size / 2)) {
    for (let start = 0; start < shortest.length; ) {
      const fewer = shortest.toSpliced(start, size)
      if (await play(fewer)) shortest = fewer
      else start += size
    }
  }
  return shortest
}
