/*
 * Describes a sheet with four columns for each style, pixel first. For each row, `lookOf` turns
 * the id into what the avatar wears, and the column from `avatar` draws that look on a canvas of
 * its own, then copies it into the cell. The dressing function is a parameter, so `avatar` also
 * works for rows with another meaning.
 */
import '#game/art/sets/allSets.ts'
import { isTrailId, itemCategory } from '#game/model/catalog/itemIds.ts'
import { skinIds } from '#game/model/catalog/skins.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { type AvatarLook, avatarCanvasSize, drawAvatar } from '#game/world/hero/drawAvatar.ts'
import type { Backdrop, DescribeSheet, SheetColumn } from './sheet.ts'

/**
 * Avatars in both styles: at 40 pixels in front of each sky, and at 100 pixels. Takes the same rows as the hero's
 * sheet.
 */
const describe: DescribeSheet = (rows) => ({
  rows: rows.length > 0 ? rows : ['hero', 'celestial', 'r_imperial', 'jetpack', 'trail_royalcoins', 'relics'],
  columns: [true, false].flatMap((pixel) => [
    ...(['day', 'night', 'space'] as const).map((sky) => avatar(pixel, 40, sky, lookOf)),
    avatar(pixel, 100, 'day', lookOf),
  ]),
})
export default describe

type Dressed = Pick<AvatarLook, 'skin' | 'fur' | 'accessory' | 'trail' | 'relics'>

export function avatar(
  pixel: boolean,
  size: number,
  background: Backdrop,
  dressFor: (row: string) => Dressed,
): SheetColumn {
  return {
    title: `${pixel ? 'pixel' : 'vector'} ${size}`,
    width: size,
    height: size,
    origin: [0, 0],
    scale: 1,
    background,
    draw(ctx, id) {
      const look = { ...dressFor(id), size, pixel, framed: false }
      const canvas = document.createElement('canvas')
      canvas.width = canvas.height = avatarCanvasSize(look)
      drawAvatar(canvas.getContext('2d')!, look, 1.4)
      // The canvas has the size that `avatarCanvasSize` returns, so this may scale it to `size`.
      // Pixel art is scaled without smoothing, to keep its edges hard.
      ctx.imageSmoothingEnabled = !pixel
      ctx.drawImage(canvas, 0, 0, size, size)
    },
  }
}

/**
 * Passes the id on as skin and fur whatever its kind, but fills the other fields only for matching
 * ids. The row `relics`, for example, gets no accessory but every id in `relicTable`.
 */
function lookOf(id: string): Dressed {
  const isAccessory =
    itemCategory(id) === 'accessories' && !skinIds.has(id) && id !== 'hero' && id !== 'relics'
  return {
    skin: id,
    fur: id,
    accessory: isAccessory ? id : null,
    trail: isTrailId(id) ? id : null,
    relics: id === 'relics' ? relicTable.map((relic) => relic.id) : [],
  }
}
