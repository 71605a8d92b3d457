/**
 * Positions and sizes of everything on a shared picture, in pixels. For texts, `x` is the middle and `y` the baseline.
 */
export interface ShareLayout {
  width: number
  height: number
  horizon: number
  /** The random seed for the positions of the stars. */
  seed: number
  /**
   * `ring` is 4 more than `radius` in both layouts. A stroke of `ringWidth` centred on it spans
   * 120 to 128 in the vertical picture, so it begins right at the disc's edge.
   */
  medallion: { x: number; y: number; radius: number; ring: number; ringWidth: number }
  brand: Line
  maker: Line
  title: Line
  /**
   * `gradient` holds two heights in the picture, not offsets from the text. Both layouts end it 10
   * below the baseline (860 for 850, 220 for 210), so it must move along with `y`.
   */
  climb: Line & { gradient: readonly [from: number, to: number] }
  score: Line
  tiles: {
    x: number
    y: number
    height: number
    radius: number
    outline: number
    /**
     * Measured from the top of the picture, like `value.y` and `label.y`: 1088 is 48 below the
     * tiles' top at 1040. Moving the tiles means changing these too.
     */
    icon: { y: number; size: number }
    value: { y: number }
    /**
     * Left out together with `label` in the tile sizes, as in the horizontal layout, whose tiles
     * are only 110 high.
     */
    label?: { y: number }
    /** Tile sizes. There are five tiles if the run has a position in the ranking, otherwise four. */
    four: TileSizes
    /**
     * Keeps the longer row inside the picture: 5 × 175 + 4 × 16 = 939 pixels, nearly the same as 4
     * × 220 + 3 × 20 = 940 for four tiles.
     */
    five: TileSizes
  }
  /**
   * Here `x` and `y` are the top left corner, unlike in the texts: 90 + 900 / 2 = 540, the `x` of
   * the three lines inside.
   */
  card: { x: number; y: number; width: number; height: number; radius: number }
  dare: Line
  play: Line
  address: Line
}

interface Line {
  x: number
  y: number
  size: number
}

interface TileSizes {
  width: number
  gap: number
  value: number
  label?: number
}

export const shareLayouts = {
  vertical: {
    width: 1080,
    height: 1920,
    horizon: 1440,
    seed: 7,
    medallion: { x: 540, y: 400, radius: 120, ring: 124, ringWidth: 8 },
    brand: { x: 540, y: 170, size: 64 },
    maker: { x: 540, y: 222, size: 34 },
    title: { x: 540, y: 640, size: 52 },
    climb: { x: 540, y: 850, size: 210, gradient: [680, 860] },
    score: { x: 540, y: 960, size: 72 },
    tiles: {
      x: 540,
      y: 1040,
      height: 220,
      radius: 32,
      outline: 3,
      icon: { y: 1088, size: 54 },
      value: { y: 1176 },
      label: { y: 1226 },
      four: { width: 220, gap: 20, value: 52, label: 26 },
      five: { width: 175, gap: 16, value: 46, label: 22 },
    },
    card: { x: 90, y: 1560, width: 900, height: 250, radius: 48 },
    dare: { x: 540, y: 1655, size: 60 },
    play: { x: 540, y: 1720, size: 38 },
    address: { x: 540, y: 1780, size: 46 },
  },
  horizontal: {
    width: 1200,
    height: 630,
    horizon: 470,
    seed: 11,
    medallion: { x: 210, y: 180, radius: 95, ring: 99, ringWidth: 6 },
    brand: { x: 210, y: 340, size: 44 },
    maker: { x: 210, y: 372, size: 24 },
    title: { x: 790, y: 90, size: 34 },
    climb: { x: 790, y: 210, size: 120, gradient: [100, 220] },
    score: { x: 790, y: 272, size: 44 },
    tiles: {
      x: 790,
      y: 305,
      height: 110,
      radius: 22,
      outline: 2,
      icon: { y: 339, size: 34 },
      value: { y: 393 },
      four: { width: 146, gap: 12, value: 30 },
      five: { width: 128, gap: 12, value: 30 },
    },
    card: { x: 450, y: 450, width: 680, height: 140, radius: 32 },
    dare: { x: 790, y: 505, size: 40 },
    play: { x: 790, y: 545, size: 24 },
    address: { x: 790, y: 578, size: 30 },
  },
} satisfies Record<string, ShareLayout>
