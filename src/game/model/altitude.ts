/** The game's rules count altitude in quarter metres. Displayed and stored heights are in metres. */
const altitudePerMetre = 4

/** Where the camera keeps the highest point of the climb, as a fraction of the view's height from the top. */
export const cameraAnchorY = 0.62

export function metresOf(altitude: number): number {
  return altitude / altitudePerMetre
}
