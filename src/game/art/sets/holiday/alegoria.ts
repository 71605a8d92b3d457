import type { SetArt } from '#game/art/sets/setArt.ts'

export const alegoria: Partial<SetArt> = {}
