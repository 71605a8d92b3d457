interface PixelCellsProps {
  /** Twelve rows of twelve letters. */
  bitmap: readonly string[]
  /** A letter without a colour leaves its cell empty. */
  colourOf: (letter: string) => string | undefined
  size: number
  /** Above 1, neighbours overlap and no gap can show between them. */
  cellSide?: number
  className: string
}

/** A picture of twelve by twelve cells with sharp edges. */
export function PixelCells({ bitmap, colourOf, size, cellSide = 1, className }: PixelCellsProps) {
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 12 12"
      width={size}
      height={size}
      shapeRendering="crispEdges"
      className={className}
    >
      {bitmap.flatMap((row, y) =>
        [...row].map((letter, x) => {
          const colour = colourOf(letter)
          return (
            colour && <rect key={`${x} ${y}`} x={x} y={y} width={cellSide} height={cellSide} fill={colour} />
          )
        }),
      )}
    </svg>
  )
}
