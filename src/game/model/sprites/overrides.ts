import type { PixelSprite } from './pixelSprite.ts'

/**
 * Operators' drawings that replace the built-in ones. Keys are an outfit's id, "default" for the hero without an
 * outfit, "item:" plus an accessory's id, "relic:" plus a relic's id, or the id of an operator's element.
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

/** Runs an action with operators' drawings disabled, so that it uses the built-in ones. */
export function withoutSpriteOverrides<T>(action: () => T): T {
  const before = bypassed
  bypassed = true
  try {
    return action()
  } finally {
    bypassed = before
  }
}

/**
 * Returns a string that changes whenever operators' drawings do. Include it in the cache key of every picture that may
 * show one.
 */
export function spriteOverrideKey(): string {
  return `${version}:${bypassed}`
}
