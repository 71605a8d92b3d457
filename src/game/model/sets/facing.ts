/**
 * How far the hero is turned about its vertical axis, in radians: 0 faces the viewer, π shows the back. The world
 * sets it around the drawing of its hero; every outfit drawing turns its shapes by it.
 */
export let facingAngle = 0

export function setFacingAngle(angle: number): void {
  facingAngle = angle
}
