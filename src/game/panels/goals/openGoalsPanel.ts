import { announce } from '#game/model/progress/announce.ts'

export function openGoalsPanel(): void {
  announce('zorbo:missions-open')
}
