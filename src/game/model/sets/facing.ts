/**
 * How far the hero is turned about his vertical axis, in radians: 0 faces the viewer, π shows his back. The world sets
 * it while it draws its hero, and every outfit drawing turns its shapes by it.
 */
export let facingAngle = 0

export function setFacingAngle(angle: number): void {
  facingAngle = angle
}
