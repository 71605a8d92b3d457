/*
 * Draws a card's rows of letters onto a 14 by 14 canvas, one cell per letter, and again whenever
 * the card changes. A shifted shadow goes down first and the coloured cells cover it.
 */
import { useLayoutEffect, useRef } from 'react'
import { type CardDef, cardCategories, cardIconPalette } from '#game/model/cards/cards.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'

const cellsAcross = 12
/** Includes an extra cell on every side, for the shadow. */
const side = cellsAcross + 2

interface CardIconProps {
  card: CardDef
  /** In CSS pixels. */
  size?: number
}

/** A card's picture in pixel art. */
export function CardPixelIcon({ card, size = 56 }: CardIconProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  useLayoutEffect(() => {
    const context = canvas.current!.getContext('2d')
    if (context) drawCardPixels(context, card)
  }, [card])
  return <PictureCanvas ref={canvas} size={size} side={side} pixel />
}

function drawCardPixels(context: CanvasRenderingContext2D, { cat, icon }: CardDef): void {
  // The category's colours come last, so they win over shared ones with the same letter.
  const palette = new Map(Object.entries({ ...cardIconPalette, ...cardCategories[cat] }))
  const fill = (shift: number, colourOf: (letter: string) => unknown) => {
    icon.forEach((row, y) => {
      for (const [x, letter] of [...row.slice(0, cellsAcross)].entries()) {
        const colour = letter === '.' ? null : colourOf(letter)
        if (typeof colour !== 'string') continue
        context.fillStyle = colour
        context.fillRect(x + shift, y + shift, 1, 1)
      }
    })
  }
  // The shadow is translucent and would get darker if drawn over an earlier one.
  context.clearRect(0, 0, side, side)
  fill(2, () => 'rgba(10,6,30,0.35)')
  // The picture fills cells 1 to 12 and its shadow 2 to 13, which leaves a free edge all round.
  fill(1, (letter) => palette.get(letter))
}
