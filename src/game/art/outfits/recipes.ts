import { isHatAccessory } from '#game/model/catalog/hatAccessories.ts'
import { HOLIDAY_SETS } from '#game/model/sets/holidays.ts'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { outfitRecipes } from './recipes.data.ts'

type Row = (typeof outfitRecipes)[number]

type BodyStyle = Row[1] | 'holiday' | 'zodiac'
type HatStyle = Row[2]
export type Motif = Exclude<NonNullable<Row[5]>, ''>

export interface OutfitRecipe {
  body: BodyStyle
  hat: HatStyle
  /** The coat's main (`c`), light (`l`) and dark colour (`d`). */
  c: string
  l: string
  d: string
  /** The accent colours `a` and `b`. */
  a: string
  b: string
  /** The hat's main (`h`), light (`hl`) and dark colour (`hd`). */
  h: string
  hl: string
  hd: string
  /** Whether the hero's ears stay visible. */
  ears: boolean
  /** A small picture on the chest. */
  motif?: Motif
}

/** The recipes of all outfits, by id, except those created by operators. */
export const OUTFIT_RECIPES: ReadonlyMap<string, OutfitRecipe> = new Map([
  ...outfitRecipes.map(readRow),
  ...HOLIDAY_SETS.map((set) => [set.pieces.skin, recipeOfSet('holiday', set)] as const),
  ...ZODIAC_SETS.map((set) => [set.pieces.skin, recipeOfSet('zodiac', set)] as const),
])

function readRow([id, body, hat, colours, ears, motif]: Row): [string, OutfitRecipe] {
  const [c, l, d, a, b, h, hl, hd] = colours.split(' ') as Eight
  const recipe = { body, hat, c, l, d, a, b, h, hl, hd, ears: ears === 'ears' }
  return [id, motif ? { ...recipe, motif } : recipe]
}

type Eight = [string, string, string, string, string, string, string, string]

function recipeOfSet(
  body: 'holiday' | 'zodiac',
  { c, lc, d, a, b }: (typeof HOLIDAY_SETS | typeof ZODIAC_SETS)[number],
): OutfitRecipe {
  return { body, hat: 'none', c, l: lc, d, a, b, h: c, hl: lc, hd: d, ears: true }
}

/** Returns whether the outfit's hat covers the ears. False if an accessory replaces the hat. */
export function outfitHidesEars(outfitId: string, accessoryId: string | null | undefined): boolean {
  const recipe = OUTFIT_RECIPES.get(outfitId)
  return recipe !== undefined && !recipe.ears && !isHatAccessory(accessoryId)
}
