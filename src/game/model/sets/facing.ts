/**
 * The hero's rotation about his vertical axis, in radians: 0 faces the viewer, π shows his back. The world sets it
 * before drawing its hero, and the outfit drawings follow it.
 */
export let facingAngle = 0

export function setFacingAngle(angle: number): void {
  facingAngle = angle
}
