import type { SetArt } from '#game/art/sets/setArt.ts'

export const sagittarius: Partial<SetArt> = {}
