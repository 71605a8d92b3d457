import { seededRandom } from './seededRandom.ts'

/** Something that a person, the browser or the network does. Where it isn't possible, nothing happens. */
export interface Step {
  what: string
  /** From 0 to just below 1: which one, how far, or how it ends. */
  n: number
}

/** Lets the steps happen. Answers what was wrong first. */
export type Play = (steps: readonly Step[], seed: number) => Promise<string | undefined>

export interface Search {
  /** What may happen. A name that is listed twice happens twice as often. */
  names: readonly string[]
  histories: number
  first?: number
  length?: number
}

/** How many histories a test plays. `HISTORIES` and `FIRST` in the environment ask for more, or for others. */
export function searchSize(defaultCount: number): { histories: number; first: number } {
  const { HISTORIES, FIRST } = import.meta.env
  return { histories: Number(HISTORIES || defaultCount), first: Number(FIRST || 0) }
}

/** Plays random histories until one ends in a fault. Answers the fault, and the shortest history that still has it. */
export async function searchFault(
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
    const told = shortest.map(({ what, n }) => `${what} ${n}`).join(', ')
    return `${await play(shortest, seed)} (seed ${seed}: ${told})`
  }
  return undefined
}

/** The steps of a history as a search tells them: `wait 0.5, press play 0`. */
export function readHistory(told: string): Step[] {
  return told.split(', ').map((step) => {
    const [, what, n] = /(.*) (.*)/.exec(step)!
    return { what: what!, n: Number(n) }
  })
}

/** Leaves out whatever the fault doesn't need. */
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
