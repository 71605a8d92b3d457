import type { SetArt } from '#game/art/sets/setArt.ts'

export const jubilee: Partial<SetArt> = {}
