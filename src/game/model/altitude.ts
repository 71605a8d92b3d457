/** The game's rules count altitude in quarter metres. Displayed and stored heights are in metres. */
const altitudePerMetre = 4

/** The camera keeps the highest point reached at this fraction of the view's height, measured from the top. */
export const heroLine = 0.62

export function metresOf(altitude: number): number {
  return altitude / altitudePerMetre
}
