/*
 * Asks for the goals panel through an event, so callers need no reference to it.
 */
import { announce } from '#game/model/announce.ts'

export function openGoalsPanel(): void {
  announce('zorbo:missions-open')
}
