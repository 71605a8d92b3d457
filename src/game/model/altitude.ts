/** The rules count altitude in quarters of a metre. Players see metres, and records are stored in metres. */
const altitudePerMetre = 4

/** The hero's highest point is drawn at this fraction of the view's height, measured from the top. */
export const heroLine = 0.62

export function metresOf(altitude: number): number {
  return altitude / altitudePerMetre
}
