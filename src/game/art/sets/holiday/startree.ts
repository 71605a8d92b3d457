import type { SetArt } from '#game/art/sets/setArt.ts'

export const startree: Partial<SetArt> = {}
