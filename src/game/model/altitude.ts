/** The rules count altitude in quarters of a metre. What people read, and what is kept as a record, is in metres. */
const altitudePerMetre = 4

/** The hero's highest place is shown at this share of the view's height, from the top. */
export const heroLine = 0.62

export function metresOf(altitude: number): number {
  return altitude / altitudePerMetre
}
