interface PixelCellsProps {
  /** Twelve rows of twelve letters. */
  bitmap: readonly string[]
  /** Returns a letter's colour, or undefined to leave its cells empty. */
  colourOf: (letter: string) => string | undefined
  size: number
  /** The side length of a cell. Above 1, neighbouring cells overlap, so that no gap shows between them. */
  cellSide?: number
  className: string
}

/** A picture of twelve by twelve cells with sharp edges. */
export function PixelCells({ bitmap, colourOf, size, cellSide = 1, className }: PixelCellsProps) {
  // One path per colour: with one element per cell, a few icons would add hundreds of elements to a panel.
  const cells = new Map<string, string>()
  for (const [y, row] of bitmap.entries()) {
    for (const [x, letter] of [...row].entries()) {
      const colour = colourOf(letter)
      if (!colour) continue
      cells.set(colour, `${cells.get(colour) ?? ''}M${x} ${y}h${cellSide}v${cellSide}h-${cellSide}z`)
    }
  }
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 12 12"
      width={size}
      height={size}
      shapeRendering="crispEdges"
      className={className}
    >
      {[...cells].map(([colour, squares]) => (
        <path key={colour} d={squares} fill={colour} />
      ))}
    </svg>
  )
}
