import '#game/art/sets/allSets.ts'
import { currentFurPalette, patternColours } from '#game/art/furs/currentFurPalette.ts'
import { furPatternTexture } from '#game/art/furs/furTexture.ts'
import { drawOutfitCape } from '#game/art/outfits/outfitCape.ts'
import { drawOutfitHatCached } from '#game/art/outfits/outfitHat.ts'
import { drawOutfitPixel } from '#game/art/outfits/pixelOutfit.ts'
import { OUTFIT_RECIPES } from '#game/art/outfits/recipes.ts'
import { drawOutfitBody } from '#game/art/outfits/vectorOutfit.ts'
import { drawRelicOrbit } from '#game/art/relics/relicOrbit.ts'
import { drawTrail, drawTrailParticle } from '#game/art/trails/drawTrail.ts'
import { isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { type SkinDef, setCurrentSkin, skinCatalog } from '#game/model/catalog/skins.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { setFacingAngle } from '#game/model/sets/facing.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { drawAccessory } from '#game/world/hero/drawAccessory.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import type { Backdrop, DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * Things that the hero can wear, one per row. Each is shown on its own, worn (from five sides), and in flight, in both
 * graphic styles. A row is the id of an outfit, accessory, trail or fur. The row `hero` shows him wearing nothing, and
 * `relics` shows him with all relics.
 */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : [...defaultRows],
  columns: [true, false].flatMap((pixel) => [
    {
      ...cell,
      title: `${styleOf(pixel)} alone`,
      background: '#8a8a94',
      draw: (ctx, id) => drawAlone(ctx, id, pixel),
    },
    ...wornFromAllSides(pixel, putOn),
    ...wornInFlight(pixel, putOn),
  ]),
})
export default describe

const defaultRows = [
  'hero',
  'r_imperial',
  'celestial',
  'jetpack',
  'trail_royalcoins',
  'fur_jade',
  'fur_prism',
  'fur_nebula',
  'relics',
]

const cell = { width: 72, height: 88, origin: [36, 72], scale: 2 } as const

const sides: readonly (readonly [title: string, angle: number, background: Backdrop])[] = [
  ['front', 0, 'day'],
  ['45°', Math.PI / 4, 'night'],
  ['90°', Math.PI / 2, 'space'],
  ['135°', (3 * Math.PI) / 4, 'day'],
  ['back', Math.PI, 'night'],
]

/** Cancels the factor by which the game enlarges the hero, so that each pixel of his pixel art is two pixels wide. */
const pixelUnit = 1 / 1.32

/** Dresses the hero for a row. Returns what he wears besides his outfit and fur. */
type DressFor = (row: string) => Worn
interface Worn {
  accessory?: string | null
  trail?: string | null
  relics?: readonly string[]
}

export function wornFromAllSides(pixel: boolean, dressFor: DressFor): SheetColumn[] {
  return sides.map(([title, angle, sky]) => worn(pixel, dressFor, title, sky, angle, 1.3))
}

export function wornInFlight(pixel: boolean, dressFor: DressFor): SheetColumn[] {
  return [
    worn(pixel, dressFor, 'rising', 'day', 0, 0.35, -600),
    worn(pixel, dressFor, 'falling', 'night', 0, 0.8, 400),
  ]
}

function worn(
  pixel: boolean,
  dressFor: DressFor,
  title: string,
  background: Backdrop,
  angle: number,
  time: number,
  vy = 0,
): SheetColumn {
  return {
    ...cell,
    title: `${styleOf(pixel)} ${title}`,
    background,
    draw(ctx, row) {
      if (pixel) ctx.scale(pixelUnit, pixelUnit)
      setFxMode(pixel ? 'pixel' : 'off')
      setCurrentFur(null)
      const { accessory = null, trail, relics = [] } = dressFor(row)
      if (trail) drawTrail(ctx, trail, trailPoints(time), time, 0)
      setFacingAngle(angle)
      drawRelicOrbit(ctx, 0, -18, relics, pixel, time, true)
      const drawHero = pixel ? drawHeroPixel : drawHeroVector
      drawHero(ctx, 0, 0, vy, 0, time, false, false, accessory)
      drawRelicOrbit(ctx, 0, -18, relics, pixel, time, false)
      setFacingAngle(0)
    },
  }
}

function putOn(id: string): Worn {
  const isDressed = dress(id)
  if (isTrailId(id)) return { trail: id }
  if (id === 'relics') return { relics: relicTable.map((relic) => relic.id) }
  return { accessory: isDressed ? null : id }
}

export function styleOf(pixel: boolean): string {
  return pixel ? 'pixel' : 'vector'
}

/** Puts on an outfit or fur. Returns false if the id is that of an accessory or a trail. */
function dress(id: string): boolean {
  if (OUTFIT_RECIPES.has(id) && !skinCatalog.some((skin) => skin.id === id)) {
    // The catalog lacks outfits that players can't get any more, so add them.
    const skin: Partial<SkinDef> = { id, outfit: id }
    ;(skinCatalog as SkinDef[]).push(skin as SkinDef)
  }
  setCurrentSkin(id)
  setCurrentFur(id)
  return OUTFIT_RECIPES.has(id) || isFurId(id) || id === 'hero' || id === 'relics'
}

function trailPoints(time: number) {
  return Array.from({ length: 40 }, (_, n) => {
    const age = 0.032 * (40 - n)
    return { x: 9 * Math.sin(5 * age), y: 4 + 12 * age, t: time - age, n }
  })
}

export function drawAlone(ctx: CanvasRenderingContext2D, id: string, pixel: boolean) {
  const time = 1.3
  dress(id)
  if (isFurId(id)) drawFur(ctx)
  else if (isTrailId(id)) drawParticles(ctx, id, time, pixel)
  else if (OUTFIT_RECIPES.has(id)) {
    drawOutfitCape(ctx, id, time, pixel, false)
    if (pixel) for (const part of ['coat', 'front']) drawOutfitPixel(ctx, id, part, time, 0)
    else {
      drawOutfitBody(ctx, id, (_y, _rx, _ry, _slide, isFront, paint) => isFront && paint(), time)
    }
    drawOutfitHatCached(ctx, id, time, 0, pixel)
  } else {
    drawAccessory(ctx, id, 'back', time, -300, pixel)
    drawAccessory(ctx, id, 'front', time, -300, pixel)
  }
}

function drawFur(ctx: CanvasRenderingContext2D) {
  const fur = currentFurPalette()
  const texture = fur?.fx && furPatternTexture(fur.fx, patternColours(fur), 1.3, 0)
  if (texture) ctx.drawImage(texture, -34, -60, 68, 100)
}

/** Draws a trail's particles: six of them side by side, at four ages from top to bottom. */
function drawParticles(ctx: CanvasRenderingContext2D, id: string, time: number, pixel: boolean) {
  for (let serial = 0; serial < 6; serial++) {
    for (const [row, age] of [0.05, 0.3, 0.6, 0.8].entries()) {
      const size = 3.4 * (0.8 + 0.7 * age)
      drawTrailParticle(ctx, id, -29 + 11.5 * serial, -52 + 18 * row, size, serial, time, age, pixel)
    }
  }
}
