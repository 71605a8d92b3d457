/**
 * The colours of a drawing. L, M and D are the light, middle and dark colour of the card's category; the others are the
 * same for all cards.
 */
export type Ink = 'L' | 'M' | 'D' | 'W' | 'K' | 'O' | 'Y' | 'g' | `#${string}`

/** One path of a drawing. */
export interface Stroke {
  /**
   * SVG path data in the 48-unit square. It may hold several closed shapes, as `ghostEyes` does.
   */
  d: string
  /**
   * The colour of the area. The `fill` helper sets it, and an outline can be added through `more`.
   */
  fill?: Ink
  /**
   * The colour of the line along the path. The `line` helper sets it together with `width`.
   */
  line?: Ink
  /** The line's width. */
  width?: number
  /**
   * A fraction from 0 to 1, such as 0.45 for the shaded half of the shield.
   */
  opacity?: number
  /**
   * The lengths of dashes and gaps, such as `4 3` for the ghost of `phase`.
   */
  dash?: string
  /** Whether the path is mirrored from left to right. */
  mirrored?: boolean
}

/**
 * `more` is spread last, so it can add an outline or replace the values before it. For example, `{
 * line: 'L', width: 2 }` gives a filled arrow an outline in its own colour.
 */
const fill = (ink: Ink, d: string, more?: Partial<Stroke>): Stroke => ({ d, fill: ink, ...more })
/**
 * Takes the width before the path, unlike `fill`, which has no width of its own. It sets no
 * `fill`, so the path is meant as a bare line.
 */
const line = (ink: Ink, width: number, d: string, more?: Partial<Stroke>): Stroke => ({
  d,
  line: ink,
  width,
  ...more,
})
/** Returns the strokes as given, each followed by its mirror image. */
const onBothSides = (...strokes: Stroke[]): Stroke[] =>
  strokes.flatMap((stroke) => [stroke, { ...stroke, mirrored: true }])

/**
 * Builds an ellipse around (x, y) from two half arcs, starting at its leftmost point. One arc
 * cannot do it, because an arc that ends where it starts draws nothing. `disc(24, 14, 10)` starts
 * at (14, 14), goes 20 to the right and 20 back. The path is closed, so further shapes can be
 * appended to the string.
 */
const disc = (x: number, y: number, rx: number, ry = rx): string =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0Z`

/**
 * Builds a rounded rectangle clockwise from its top edge; (x, y) is the top left corner. `r` may
 * be at most half of the shorter side, or the straight edges would run backwards. `box(6, 6, 36,
 * 36, 9)` starts at (15, 6) with an edge of 36 - 18 = 18. `box(9, 29, 30, 9, 4.5)` is right at the
 * limit: its vertical edges have length 0, which leaves round ends.
 */
const box = (x: number, y: number, width: number, height: number, r: number): string =>
  `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - height}a${r} ${r} 0 0 1 ${r} ${-r}Z`

/** Returns the path of a star. `depth` is the radius of its inner corners, as a fraction of `radius`. */
function star(x: number, y: number, radius: number, points = 5, depth = 0.46): string {
  // A star has an inner corner after each point, so five points need ten corners.
  const corners = Array.from({ length: 2 * points }, (_, corner) => {
    // Even corners are the points, odd ones lie between them. With a radius of 10.5 and the
    // default depth, the inner corners are 10.5 × 0.46 = 4.83 from the centre.
    const reach = corner % 2 ? radius * depth : radius
    // Two corners make up one point, so a step is half of a point's share of the circle: 36
    // degrees for five points.
    const angle = (Math.PI * corner) / points
    // Sine for x and minus cosine for y put corner 0 at the top and go clockwise, as y grows
    // downwards. For `star(24, 23.5, 10.5)`, corner 0 is `24.00 13.00` and corner 1 is `26.84
    // 19.59`.
    return `${(x + reach * Math.sin(angle)).toFixed(2)} ${(y - reach * Math.cos(angle)).toFixed(2)}`
  })
  // `Z` draws the last edge, from the final inner corner back to the top.
  return `M${corners.join('L')}Z`
}

/**
 * Used by `shield` and `bastion`. The shaded half in `shield` repeats the right side of this path,
 * so a change to the outline has to be made there too.
 */
const shield =
  'M24 4c5 3.4 10.4 5 17 5.2v13c0 10-6 17.2-17 21.8C13 39.4 7 32.2 7 22.2v-13C13.6 9 19 7.4 24 4Z'
/**
 * The body for both `phase` and `cloak`. It is symmetric around x = 24, from 8 to 40.
 */
const ghost = 'M8 43V22C8 11 15 4 24 4s16 7 16 18v21l-5.3-4.5L29.3 43 24 38.5 18.7 43l-5.4-4.5Z'
/**
 * Two closed ellipses in one string, so a single stroke paints both eyes. They sit 6 units to
 * either side of the ghost's middle.
 */
const ghostEyes = disc(18, 22, 2.8, 3.6) + disc(30, 22, 2.8, 3.6)
/**
 * Only the right wing, starting at x = 26. Its users pass it through `onBothSides` to get the left
 * one. In `wings`, a disc drawn afterwards covers the place where the wings begin.
 */
const wing =
  'M26 30c0-12 7-20 19-22 .4 5.4-1 9.4-4 12 1.2.3 2.2.3 3.2 0-.8 4.6-3.2 7.6-7 9 .8.5 1.6.7 2.4.7C36 34.5 29.5 35.5 26 30Z'
/**
 * A carrot centred on `x`, with leaves up to y - 7 and a root from y - 2 to y + 20. The leaves
 * come first, so the root covers their lower ends. The root is 11 wide, so the centres 11, 24 and
 * 37 in `feast` leave gaps of 2, and with y = 14 the tips end at 34, above the line at 40.
 */
const carrotAt = (x: number, y: number): Stroke[] => [
  line('g', 3, `M${x} ${y}V${y - 7}M${x} ${y - 1}l-3.5-4.5M${x} ${y - 1}l3.5-4.5`),
  fill('O', `M${x - 5.5} ${y + 2}c0-3 2.5-4 5.5-4s5.5 1 5.5 4c0 6-3 14-5.5 18-2.5-4-5.5-12-5.5-18Z`),
]

/** The cards' pictures in a square of 48 units, drawn from back to front. */
export const cardDrawings: ReadonlyMap<string, readonly Stroke[]> = new Map([
  // Mobility
  [
    'spring',
    [
      line('K', 5, 'M11 43h26'),
      line('M', 3.8, 'M14 38.5 34 35 14 31.5 34 28 14 24.5 34 21 24 17'),
      fill('L', 'M24 3.5 35 16H13Z', { line: 'L', width: 2 }),
    ],
  ],
  [
    'legs',
    [
      line('W', 3, 'M6 15h8M4 23.5h10M7 32h7'),
      fill('M', 'M21 5h12v20.5l9 4.7c1.8 1 3 2.8 3 4.8v4H21Z'),
      line('D', 5, 'M22.5 41h21'),
    ],
  ],
  [
    'feet',
    [
      line('W', 3.6, 'M8 14h32M14.5 7.5 8 14l6.5 6.5M33.5 7.5 40 14l-6.5 6.5'),
      fill('M', box(3, 27, 42, 14, 5)),
      line('L', 4, 'M8 30.5h32'),
    ],
  ],
  [
    'wings',
    [
      ...onBothSides(
        fill('L', wing, { line: 'M', width: 2.4 }),
        line('W', 2.2, 'M29.5 28c2-6 5.5-10.5 10.5-13.5M31 31c2.5-2 5-4.5 7-7'),
      ),
      fill('D', disc(24, 31, 4.8)),
    ],
  ],
  [
    'gravity',
    [
      fill('D', box(8, 34, 32, 10, 4)),
      line('M', 9, 'M24 17v15'),
      fill('L', 'M24 3.5 38 19H10Z', { line: 'L', width: 2 }),
      fill('Y', disc(24, 39, 2.8)),
    ],
  ],
  [
    'phase',
    [
      fill('L', ghost, { line: 'M', width: 2.6, dash: '4 3', opacity: 0.55 }),
      fill('K', ghostEyes),
      line('W', 2.6, 'M42 7v8M38 11h8M5.5 29v7M2 32.5h7'),
    ],
  ],
  [
    'charge',
    [fill('Y', 'M27.5 3 11 22h9.5l-3 14L36 16H26Z', { line: 'O', width: 2.6 }), line('M', 5.5, 'M9 43h30')],
  ],
  [
    'seismic',
    [
      line('Y', 2.6, disc(24, 36, 21, 8), { dash: '5 4' }),
      line('Y', 3.2, disc(24, 36, 12, 4.5)),
      line('M', 8, 'M24 22v11'),
      fill('L', disc(24, 14, 10), { line: 'M', width: 3 }),
    ],
  ],
  [
    'slingshot',
    [
      line('K', 5, 'M15 44h18'),
      line('D', 7.5, 'M24 29v12'),
      line('M', 5.5, 'M10 6v9c0 8 5.5 13 14 13s14-5 14-13V6'),
      fill('W', disc(24, 14, 6)),
    ],
  ],

  // Defense
  [
    'shield',
    [
      fill('M', shield),
      fill('D', 'M24 4c5 3.4 10.4 5 17 5.2v13c0 10-6 17.2-17 21.8Z', { opacity: 0.45 }),
      line('W', 3, 'M13 22v-7.5c2.3-.3 4.3-.8 6-1.5'),
    ],
  ],
  ['emp', [line('M', 4, disc(24, 24, 19)), fill('Y', 'M27.5 8.5 14 26h8l-2.5 14L34 21.5h-8.5Z')]],
  [
    'damper',
    [
      line('D', 5, 'M12 36.5h24M17 43.5h14'),
      line('K', 6, 'M24 26v6'),
      fill('M', disc(24, 16, 19, 11)),
      line('L', 3.2, 'M12.5 13.5c1.8-2.3 4.5-3.8 8-4.3'),
    ],
  ],
  [
    'blaster',
    [
      line('Y', 4.5, 'M33 20h7'),
      fill('D', 'M11 25h11l-3 16.5c-.2 1-1 1.5-2 1.5h-6c-1.4 0-2.3-1-2-2.3Z'),
      fill('M', box(5, 12, 30, 16, 5)),
      line('L', 3.4, 'M11 17.5h17'),
      fill('W', disc(43.5, 20, 2.8)),
    ],
  ],
  [
    'cloak',
    [
      fill('L', ghost, { line: 'M', width: 2.6, opacity: 0.85 }),
      fill('K', ghostEyes),
      line('W', 3, 'M14 15.5c1-3 3-5.2 6-6.3'),
    ],
  ],
  [
    'thorns',
    [
      ...onBothSides(fill('W', 'M27 8 35.5 1.5 36 12ZM37 16l10 5.5-10 5ZM35 30l7.5 8.5L29 37Z')),
      fill(
        'M',
        'M24 7c4 2.8 8.2 4 13.5 4.2v11c0 8.5-4.7 14.2-13.5 18-8.8-3.8-13.5-9.5-13.5-18v-11C15.8 11 20 9.8 24 7Z',
      ),
      line('L', 3, 'M15.5 22.5v-6.8c1.8-.2 3.4-.6 4.8-1.2'),
    ],
  ],
  [
    'jammer',
    [
      ...onBothSides(line('L', 3.4, 'M34.5 14.5c3.4 5 3.4 10.5 0 15.5M40 9c6 8.5 6 18 0 26.5')),
      fill('M', box(17, 9, 14, 26, 4)),
      line('D', 5, 'M11 42h26'),
    ],
  ],
  ['bastion', [fill('M', shield, { line: 'Y', width: 3.2 }), fill('Y', star(24, 23.5, 10.5))]],
  [
    'vortex',
    [
      fill('D', disc(24, 24, 21)),
      line('L', 3.4, 'M24 19.5a4.5 4.5 0 0 1 0 9a8 8 0 0 1 0-16a11.5 11.5 0 0 1 0 23a15 15 0 0 1 0-30'),
      fill('W', disc(24, 24, 2.8)),
    ],
  ],

  // Loot
  ['magnet', [line('M', 10, 'M11 13v10a13 13 0 0 0 26 0V13'), fill('W', 'M6 5h10v9H6ZM32 5h10v9H32Z')]],
  [
    'harvest',
    [
      line('g', 4.2, 'M29 19 31 6M29 19 42 17M29 19 40 8'),
      fill('O', 'M5 43c1-10 6.5-20 15.5-25.5 6.5-4 14 3.5 10 10C25 36.5 15 42 5 43Z'),
      fill('Y', disc(11, 11, 5.8)),
    ],
  ],
  [
    'dice',
    [
      fill('W', box(6, 6, 36, 36, 9), { line: 'M', width: 3 }),
      fill('K', disc(15.5, 15.5, 3.4) + disc(24, 24, 3.4) + disc(32.5, 32.5, 3.4)),
    ],
  ],
  [
    'gemfinder',
    [
      line('K', 7, 'M32 32 42 42'),
      fill('L', disc(20, 20, 15), { line: 'D', width: 4 }),
      fill('Y', 'M15.5 12.5h9l4 5.5L20 29.5 11.5 18Z'),
    ],
  ],
  ['feast', [...[11, 24, 37].flatMap((x) => carrotAt(x, 14)), line('M', 6, 'M6 40h36')]],
  [
    'bag',
    [
      line('g', 3, 'M24 7V3M24 6c-1.5-2.5-4-3.5-6.5-3M24 6c1.5-2.5 4-3.5 6.5-3'),
      fill('L', 'M18 16 14.5 8h19L30 16Z'),
      fill('M', 'M17 16h14c8 6 12 12.5 12 18.5C43 42 36.5 45 24 45S5 42 5 34.5C5 28.5 9 22 17 16Z'),
      line('D', 4.2, 'M16.5 16.5h15'),
      line('O', 4.5, 'm16.5 27.5 7.5 8 7.5-8'),
    ],
  ],
  [
    'chest',
    [
      line('#e8264f', 3, 'M13 9 10 4M35 9l3-5'),
      fill('#14b86a', disc(24, 5.5, 3)),
      fill('L', 'M5 26v-3c0-6.5 4.5-11 11-11h16c6.5 0 11 4.5 11 11v3Z'),
      fill('M', 'M5 26h38v14.5c0 1.9-1.1 3-3 3H8c-1.9 0-3-1.1-3-3Z'),
      line('D', 3.6, 'M6 26h36'),
      fill('Y', box(19.5, 21.5, 9, 11, 2.5)),
    ],
  ],
  [
    'siphon',
    [
      line('M', 5, 'M6 43.5h36'),
      line('g', 3.4, 'M15 12V4M15 11l-5-5.5M15 11l5-5.5'),
      fill('O', 'M7 15c0-3.5 3.5-5 8-5s8 1.5 8 5c0 8-4.5 17-8 23-3.5-6-8-15-8-23Z'),
      fill('Y', 'M38.5 6 27 22.5h6.5L31 37l13-18h-7.5Z'),
    ],
  ],
  [
    'alchemy',
    [
      fill('L', 'M18.5 6h11v12.5l11 20c1.7 3.2-.3 6-4 6h-25c-3.7 0-5.7-2.8-4-6l11-20Z'),
      fill('Y', 'M15 27.5h18l5.5 10.3c1.1 2.1-.1 3.9-2.5 3.9H12c-2.4 0-3.6-1.8-2.5-3.9Z'),
      fill('W', 'm24 28.5 4.5 5.5-4.5 5.5-4.5-5.5Z'),
      line('K', 4.8, 'M16.5 5.5h15'),
    ],
  ],

  // Cosmic chaos
  [
    'stars',
    [
      fill('L', star(21, 21.5, 18), { line: 'M', width: 2.8 }),
      fill('W', disc(38.5, 36, 3.6) + disc(44, 27.5, 2.2)),
    ],
  ],
  [
    'rocket',
    [
      fill('O', 'M18 37h12l-6 10.5Z'),
      fill('D', 'M15 23 6 34v7.5l10-6ZM33 23l9 11v7.5l-10-6Z'),
      fill('L', 'M24 2c7.5 6 10.5 13 10.5 21 0 6-1.5 10.5-4 15h-13c-2.5-4.5-4-9-4-15C13.5 15 16.5 8 24 2Z'),
      fill('K', disc(24, 19.5, 4.8)),
    ],
  ],
  [
    'time',
    [
      fill(
        'L',
        'M12 7h24c0 8.5-4 12.5-8.5 17 4.5 4.5 8.5 8.5 8.5 17H12c0-8.5 4-12.5 8.5-17C16 19.5 12 15.5 12 7Z',
      ),
      fill('Y', 'M15 40c1-6 4.5-8.5 9-10 4.5 1.5 8 4 9 10Z'),
      line('K', 5.2, 'M10 6h28M10 42h28'),
    ],
  ],
  [
    'grimoire',
    [
      fill('M', box(7, 3, 34, 42, 5)),
      fill('L', box(12, 7, 25, 28, 2.5)),
      fill('Y', star(24.5, 21.5, 10)),
      line('W', 3.6, 'M13.5 40h22'),
    ],
  ],
  [
    'supernova',
    [
      fill('L', star(24, 24, 22, 7, 0.55)),
      fill('Y', disc(24, 24, 8.5)),
      line('W', 2.6, 'M19.5 23c.4-2.4 1.8-3.8 4.2-4.2'),
    ],
  ],
  [
    'vault',
    [
      fill('D', box(5, 16, 38, 29, 5)),
      fill('M', box(10, 21, 28, 19, 3)),
      line('Y', 3, `${disc(24, 30.5, 5)}M24 22.5v3M24 35.5v3M16 30.5h3M29 30.5h3`),
      fill('#8fe3ff', 'M20 2.5h8l4 4.5-8 8-8-8Z', { line: 'W', width: 1.8 }),
    ],
  ],
  [
    'anomaly',
    [
      line('L', 2.6, box(3.5, 23, 41, 21, 8), { dash: '3 3' }),
      fill('M', box(9, 29, 30, 9, 4.5)),
      line('L', 2.8, disc(24, 12, 9.5)),
      fill('Y', disc(24, 12, 5.5)),
    ],
  ],
  [
    'pact',
    [
      fill('D', disc(24, 19, 17)),
      fill('L', disc(24, 19, 12.5)),
      fill('Y', star(24, 19.5, 10), { line: 'D', width: 1.2 }),
      line('M', 3.6, 'M11 40h26M17 45.5h14'),
    ],
  ],
  [
    'angel',
    [
      ...onBothSides(fill('L', wing, { line: 'M', width: 2.6 })),
      line('Y', 3.4, disc(24, 8.5, 9, 4)),
      line('Y', 4.5, 'M12 43h24'),
    ],
  ],
])
