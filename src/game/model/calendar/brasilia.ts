/** The game's days, weeks, events and seasons begin at midnight in Brasília, which keeps no summer time. */
const offsetMs = 3 * 3_600_000

export const dayMs = 86_400_000

/** A date whose UTC members tell what Brasília's clock and calendar show at the moment. */
export function toBrasilia(moment: Date | number): Date {
  return new Date(Number(moment) - offsetMs)
}

/** The moment at which Brasília's clock and calendar show what the UTC members of the given time tell. */
export function fromBrasilia(shown: Date | number): Date {
  return new Date(Number(shown) + offsetMs)
}
