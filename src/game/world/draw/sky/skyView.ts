/** The part of the sky to draw, in world units. */
export interface Sky {
  width: number
  height: number
  /** Grows by one for every unit that the camera climbs. */
  cameraOffset: number
}
