/** The part of the sky that a scenery is drawn for, in world units. */
export interface Sky {
  width: number
  height: number
  /** Grows by one for every unit that the camera climbs. */
  cameraOffset: number
}
