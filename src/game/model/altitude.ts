/** The rules count altitude in quarters of a metre. What people read, and what is kept as a record, is in metres. */
const altitudePerMetre = 4

export function metresOf(altitude: number): number {
  return altitude / altitudePerMetre
}
