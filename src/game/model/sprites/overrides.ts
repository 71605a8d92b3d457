import type { PixelSprite } from './pixelSprite.ts'

/**
 * Pictures that operators drew to replace the built-in ones, by key: an outfit's id or "default" for the bare hero,
 * "item:" with an accessory's id, "relic:" with a relic's id, or the id of an element they made.
 */
let overrides = new Map<string, PixelSprite>()
let version = 0
let bypassed = false

export function setSpriteOverrides(sprites: Readonly<Record<string, PixelSprite>> | null | undefined): void {
  overrides = new Map(Object.entries(sprites ?? {}))
  version++
}

export function spriteOverride(key: string): PixelSprite | null {
  return (!bypassed && overrides.get(key)) || null
}

/** Runs an action during which everything is drawn in its built-in look. */
export function withoutSpriteOverrides<T>(action: () => T): T {
  const before = bypassed
  bypassed = true
  try {
    return action()
  } finally {
    bypassed = before
  }
}

/** Returns a string for the cache key of every drawing that may show an override. It changes when overrides do. */
export function spriteOverrideKey(): string {
  return `${version}:${bypassed}`
}
