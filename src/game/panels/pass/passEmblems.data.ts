/*
 * Holds the rectangles that make up each theme's emblem, for the pixel art style of PassThemeIcon.
 * They are painted in the order of the list, so details come after the areas they lie on.
 */
import type { PassThemeId } from '#game/model/pass/themes.data.ts'

/**
 * The position is that of the top left corner, measured from the centre with y pointing down. For
 * example, [7, -13, 4, 4] covers x from 7 to 11 and y from -13 to -9.
 */
type ColouredRect = readonly [x: number, y: number, width: number, height: number, colour: string]

/** The emblems of the themes in pixel art, centred in a square of 32 units. */
export const passEmblems: Readonly<Record<PassThemeId, readonly ColouredRect[]>> = {
  ocean: [
    [-10, 0, 20, 5, '#167f9d'],
    [-8, -5, 16, 5, '#68e0d2'],
    [-5, -10, 10, 5, '#d5fff1'],
    [-2, -5, 4, 7, '#fff4d0'],
    [7, -13, 4, 4, '#d5fff1'],
  ],
  fairy: [
    [-2, -13, 4, 20, '#fff0a8'],
    [-10, -3, 20, 4, '#ff9bd5'],
    [-7, -8, 14, 14, '#d5b2ff'],
    [-2, -8, 4, 14, '#fff0fa'],
    [-7, -3, 14, 4, '#fff0fa'],
  ],
  dino: [
    [-6, 2, 12, 7, '#65a953'],
    [-10, -8, 5, 10, '#b9dd62'],
    [-2, -12, 5, 12, '#b9dd62'],
    [6, -8, 5, 10, '#b9dd62'],
    [-4, 4, 8, 3, '#397a48'],
  ],
  rainforest: [
    [-3, -13, 6, 25, '#f3c847'],
    [-9, -8, 7, 17, '#218bd0'],
    [3, -5, 7, 14, '#e95a46'],
    [-1, -11, 2, 23, '#fff0b0'],
    [-7, 7, 14, 4, '#36a66a'],
  ],
}
