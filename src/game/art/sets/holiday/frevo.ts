import type { SetArt } from '#game/art/sets/setArt.ts'

export const frevo: Partial<SetArt> = {}
