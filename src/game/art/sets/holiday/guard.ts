import type { SetArt } from '#game/art/sets/setArt.ts'

export const guard: Partial<SetArt> = {}
