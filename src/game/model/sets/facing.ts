/**
 * The hero's rotation about his vertical axis, in radians: 0 faces the viewer, π shows his back. The game world sets
 * this angle before drawing the hero, so that his outfit turns with him.
 */
export let facingAngle = 0

export function setFacingAngle(angle: number): void {
  facingAngle = angle
}
