import type { SetArt } from '#game/art/sets/setArt.ts'

export const aquarius: Partial<SetArt> = {}
