import type { SetArt } from '#game/art/sets/setArt.ts'

export const skater: Partial<SetArt> = {}
