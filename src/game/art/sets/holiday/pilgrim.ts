import type { SetArt } from '#game/art/sets/setArt.ts'

export const pilgrim: Partial<SetArt> = {}
