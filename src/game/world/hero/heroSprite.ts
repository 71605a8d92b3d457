/*
 * Turns the hero's letter grid into small canvases in his current fur and skin, and draws them.
 * `drawHeroSprite` derives the expression and ear direction from the game state, and
 * `buildHeroSprite` looks the picture up in a cache. On a miss, `paintSprite` fetches the letters,
 * colours each through the function from `furColours`, and lays any override drawing on top. The
 * fur and skin are read from shared current state rather than passed in, so whatever affects the
 * colours must also be part of the cache key.
 */
import { chameleonHue } from '#game/art/furs/chameleon.ts'
import {
  currentFurPalette,
  facetColor,
  furFrameIndex,
  furFrameTime,
  furShadeValue,
  patternColours,
} from '#game/art/furs/currentFurPalette.ts'
import { patternArt, rgbList } from '#game/art/furs/patterns.ts'
import { wrapOnBody } from '#game/art/furs/wrapOnBody.ts'
import { drawSprite } from '#game/art/paint/drawSprite.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { currentFurBasePalette, currentFurId } from '#game/model/furs/currentFur.ts'
import type { FurPalette } from '#game/model/furs/furPalette.ts'
import { spriteOverride, spriteOverrideKey } from '#game/model/sprites/overrides.ts'
import { spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { type Expression, heroLetters, spriteLeft, spriteTop, type VerticalDirection } from './heroLetters.ts'
import { DEFAULT_HERO_PALETTE, type Letter, SKIN_BASE_PALETTE } from './heroSprite.data.ts'

/**
 * Ordered from least to most recently used, because a `Map` iterates in insertion order and hits
 * are inserted again.
 */
const heroSpriteCache = new Map<string, HTMLCanvasElement>()
const maxSprites = 2400

/**
 * Draws one part of the hero, one cell per unit: `all`, `base`, `front` (the face), `back` (the tail from behind),
 * `ears`, `earL`, `earR`, or `earsB`, `earLB`, `earRB` from behind. `spinStep` and `poseCode` only affect `base`.
 */
export function drawHeroSprite(
  ctx: CanvasRenderingContext2D,
  part: string,
  vy: number,
  time: number,
  dead: boolean,
  spinStep = 0,
  poseCode = 0,
): void {
  if (typeof document === 'undefined') return
  // With time in seconds, this is true for about 0.2 seconds every 2.7 seconds.
  const isBlinking = Math.sin(2.3 * time) > 0.97
  const verticalDirection = vy < -150 ? 0 : vy > 150 ? 2 : 1
  // Other parts are drawn unturned in pose 0, which also avoids caching equal pictures under
  // several keys.
  const [spin, pose] = part === 'base' ? [spinStep, poseCode] : [0, 0]
  const sprite = buildHeroSprite(dead ? 2 : isBlinking ? 1 : 0, verticalDirection, part, spin, pose)
  const { imageSmoothingEnabled } = ctx
  ctx.imageSmoothingEnabled = false
  // The canvas's origin must already be at the hero's feet.
  ctx.drawImage(sprite, spriteLeft, spriteTop)
  ctx.imageSmoothingEnabled = imageSmoothingEnabled
}

/**
 * Returns a picture of the hero in his current look, or of only one `part` of him, 34 by 50 pixels. `spinStep` counts
 * sixteenths of a turn.
 */
export function buildHeroSprite(
  expression: Expression,
  verticalDirection: VerticalDirection,
  part = 'all',
  spinStep = 0,
  poseCode = 0,
): HTMLCanvasElement {
  const hasFace = part === 'all' || part === 'front'
  const hasEars = part === 'all' || part.startsWith('ear')
  // Inputs that can't change this part are set to fixed values, so a blink, for example, doesn't
  // create new pictures of the ears.
  const look: Look = [hasFace ? expression : 0, hasEars ? verticalDirection : 1, part, spinStep, poseCode]
  const hasFur = part !== 'front'
  const hue = currentFurBasePalette()?.fx === 'chameleon' ? chameleonHue : ''
  // The face uses no fur letters, so an animated fur needs no new face for each frame.
  const furKey = hasFur ? `${furFrameIndex()} ${hue}` : ''
  const skinKey = `${spriteOverrideKey()}|${currentSkin()?.id ?? ''}|${currentFurId() ?? ''}`
  const key = `${skinKey}|${furKey}|${look.join()}`
  const known = heroSpriteCache.get(key)
  if (known) {
    // Moves the entry to the end, away from eviction. The returned canvas is shared through the
    // cache, so callers must not draw on it.
    heroSpriteCache.delete(key)
    heroSpriteCache.set(key, known)
    return known
  }
  const sprite = paintSprite(look)
  while (heroSpriteCache.size >= maxSprites) heroSpriteCache.delete(heroSpriteCache.keys().next().value!)
  heroSpriteCache.set(key, sprite)
  return sprite
}

type Look = Parameters<typeof heroLetters>

function paintSprite(look: Look): HTMLCanvasElement {
  const [, , part, spinStep] = look
  const canvas = document.createElement('canvas')
  canvas.width = spriteWidth
  canvas.height = spriteHeight
  const ctx = canvas.getContext('2d', { willReadFrequently: true })
  if (!ctx) return canvas
  const image = new ImageData(spriteWidth, spriteHeight)
  // A view of the same memory as the image, so one write sets all four bytes of a pixel. Cells
  // without a letter stay 0, which is transparent.
  const words = new Uint32Array(image.data.buffer)
  const colourOf = furColours(spinStep)
  heroLetters(...look).forEach((letter, cell) => {
    if (letter) words[cell] = opaque(colourOf(letter, cell % spriteWidth, Math.floor(cell / spriteWidth)))
  })
  // Must come before the override, because `putImageData` replaces pixels instead of blending and
  // would wipe the drawing out.
  ctx.putImageData(image, 0, 0)
  if (part === 'all' || part === 'base') {
    const drawing = spriteOverride(currentSkin()?.id ?? 'default')
    if (drawing) drawSprite(ctx, drawing)
  }
  return canvas
}

/** Converts 0xrrggbb to an opaque pixel in the byte order of an image. */
function opaque(colour: number): number {
  // Red goes into the lowest byte, which comes first in little-endian memory: 0xff8a1f becomes
  // 0xff1f8aff. The result is negative as a signed number, but storing it in the `Uint32Array`
  // wraps it to the right bits.
  return 0xff000000 | ((colour & 255) << 16) | (colour & 0xff00) | (colour >> 16)
}

type ColourOf = (letter: string, column: number, row: number) => number

const furLetters = 'HLTDK'

/**
 * Returns a function that converts a letter of the hero's sprite to its colour (0xrrggbb) in his current fur and skin.
 */
function furColours(spinStep: number): ColourOf {
  const fur = currentFurPalette()
  const palette = new Map(
    Object.entries(heroPalette(fur)).map(([letter, colour]) => [letter, readColour(colour)]),
  )
  const plain: ColourOf = (letter) => palette.get(letter)!
  if (fur?.fx) {
    const sample = patternArt(fur.fx)
    const colours = rgbList(patternColours(fur))
    // Read once, so all cells of a sprite show the same moment of the pattern.
    const time = furFrameTime()
    const places = furPatternPositions(spinStep)
    return (letter, column, row) => {
      if (!furLetters.includes(letter)) return plain(letter, column, row)
      const x = places[row * spriteWidth + column]!
      return furShadeValue(sample(colours, x, row + spriteTop, time), letter)
    }
  }
  if (!fur?.facet && !fur?.stars) return plain
  return (letter, column, row) => {
    // Picks one row in 23 per column, always the same ones, so the stars don't flicker. Column 2,
    // row 5 gives 529, which is 23 * 23, and as 7 % 3 isn't 0, that star is white.
    if (fur.stars && 'TDL'.includes(letter) && (37 * column + 91 * row) % 23 === 0) {
      return (column + row) % 3 ? 0xffffff : 0xffd6f4
    }
    const facet = furLetters.includes(letter) && letter !== 'K' ? facetColor(fur, column, row) : null
    if (!facet) return plain(letter, column, row)
    // `H` is handled first because it isn't in 'LTD' and would give the index -1.
    return letter === 'H' ? 0xffffff : readColour(facet['LTD'.indexOf(letter)]!)
  }
}

/**
 * Indexed by spin step. These positions depend only on the sprite's geometry, so they stay valid
 * when the fur changes.
 */
const places: Float32Array[] = []

/** Returns which x coordinate of the fur's pattern each cell of the sprite shows at this step of the hero's turn. */
function furPatternPositions(spinStep: number): Float32Array {
  places[spinStep] ??= Float32Array.from({ length: spriteWidth * spriteHeight }, (_, cell) => {
    const [x, y] = [(cell % spriteWidth) + spriteLeft, Math.floor(cell / spriteWidth) + spriteTop]
    return wrapOnBody(x, y, (spinStep * Math.PI) / 8)
  })
  return places[spinStep]
}

function heroPalette(fur: FurPalette | null): Readonly<Record<Letter, string>> {
  if (fur) {
    const { H, L, T, D, K, O, o } = fur
    // A fur takes precedence over a skin. Both lighter inner ear letters get its `O`.
    return { ...DEFAULT_HERO_PALETTE, H, L, T, D, K, O, o, y: O }
  }
  const skin = currentSkin()
  // A skin with an outfit leaves the hero's default colours alone.
  if (!skin || skin.outfit) return DEFAULT_HERO_PALETTE
  const { L, T, D, K, H, O, o = '#c9611a' } = skin
  // Without an `O` of its own, the skin keeps both inner ear colours of the base palette.
  return { ...SKIN_BASE_PALETTE, L, T, D, K, H, ...(O && { O, o }) }
}

function readColour(colour: string): number {
  // Needs six hex digits: '#fff' would be read as 0x000fff, a cyan, instead of white.
  return Number.parseInt(colour.slice(1), 16)
}
